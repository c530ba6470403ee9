#include "game/flow/SceneFsm.h"
#include "game/hotel/PlayerSave.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/account/AccountManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Logs the player in by itself and goes home, whatever the answer is: the save on this device is enough to play.
class LoginController : public UIWindow {
 public:
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnOpenWindow(const OpenArgs&) override {
    if (SceneFsm::Instance().GetCurrSceneType() != SceneType::Login) return;  // somebody just wants to see it
    Start(LogIn());
  }

 private:
  Routine LogIn() {
    constexpr double Patience = 30;  // seconds
    const double end = GameClock().RealTime() + Patience;
    AccountManager::Instance().Login({this, [this](bool) { answered_ = true; }});
    co_await NextFrame{};
    PlayerSave::SetUpNewPlayer();
    PlayerSave::RemoveDoubledMaps();
    co_await Until{[this, end] { return answered_ || GameClock().RealTime() > end; }};
    ClientMgr::Instance().BeforeEnterHome();
  }

  bool answered_ = false;
};
REGISTER_WINDOW(LoginController, "RovudED/Login");

}  // namespace larkmoor
