#include <memory>

#include "game/config/WorldTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/downloads/CkRestaurantDownloadController.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

// A level, in the hotel of the current map, which takes the home's place. Its argument is the list of boosters, a
// std::vector<int>. Once the hotel can be seen the view closes in on it, and then the level starts.
class SceneFsmRavadIvod : public FsmState {
 public:
  void Enter(const OpenArgs& args) override {
    ClientMgr& hotel = ClientMgr::Instance();
    if (!hotel.PrepareMap()) {
      Log::Warning(Format("map {0} has no scene to play in", hotel.CurMapId()));
      if (!LevelResVisiter::HasMapScene(hotel.CurMapId()))
        CkRestaurantDownloadController::ShowLackRes(hotel.CurMapId());
      return SceneFsm::Instance().GoOnTo(SceneType::Home, {true});
    }
    HotelMapBaseController& scene = *hotel.MapBaseController;
    scene.ConstructCache();
    scene.TryChangeBg();
    UIManager::Instance().OpenMap<HotelMapBaseController>(scene.WindowName(), UIWindowType::Fixed);
    scene.SetToOutView();
    AudioManager::Instance().PlayMusic(hotel.CurMap().MapMusic, true);
    home_ = World::Current().FindActive("HomeMain");
    if (home_) home_->SetActive(false);
    visit_ = std::make_unique<Visit>(args.Get<std::vector<int>>(0));
  }

  void Exit() override {
    if (!std::exchange(visit_, nullptr)) return;
    if (home_) home_->SetActive(true);
    ClientMgr& hotel = ClientMgr::Instance();
    if (std::exchange(hotel.IsInTheGame, false)) {  // something else than its end has led away
      LevelEvents::Quit();
      hotel.ClearLevel();
    }
    if (hotel.RavadIvodUIController) hotel.RavadIvodUIController->CloseWindowWithinUIMgr();
    if (hotel.MapBaseController) {
      hotel.MapBaseController->OutHotelView();
      hotel.MapBaseController->CloseWindowWithinUIMgr(false);
    }
    AudioManager::Instance().StopAllMusic();  // the next scene begins its own
  }

 private:
  // Whatever it waits for ends with it.
  class Visit : public Referable {
   public:
    explicit Visit(std::vector<int> boosters) : boosters_(std::move(boosters)) {
      EventDispatcher::Instance().AddEventListener(Events::OnTransSceneEffectEnd, this, &Visit::OnTransSceneEnd);
      EventDispatcher::Instance().AddEventListener(Events::OnTransSceneEnd, this, &Visit::OnTransSceneEnd);
    }

   private:
    void OnTransSceneEnd(SceneType scene) {
      if (scene != SceneType::RavadIvod || std::exchange(seen_, true)) return;
      ClientMgr::Instance().MapBaseController->InHotelView({this, &Visit::Start});
    }
    void Start() {
      ClientMgr& hotel = ClientMgr::Instance();
      hotel.IsInTheGame = false;  // whatever was played before
      if (!hotel.LevelCollection->Start(boosters_)) hotel.QuitLevel();
    }

    const std::vector<int> boosters_;
    bool seen_ = false;
  };

  std::unique_ptr<Visit> visit_;
  Ref<SceneObject> home_;
};
REGISTER(SceneState, SceneType::RavadIvod, MakeState<SceneFsmRavadIvod>);

}  // namespace
}  // namespace larkmoor
