#include "engine/ui/Button.h"
#include "game/flow/SceneFsm.h"
#include "game/merge/board/MergeManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The screen of the merge board. Not open yet: the orders, the bar of the selected cell, the bag and the store.
class MergeMainController : public UIWindow {
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }

  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    GetItem<Button>("Root/BackBtn")->onClick.Set(this, [] {
      MergeManager::Instance().RefreshBoard(BoardType::defaultBoard);
      SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Home);
    });
    GetItem<Button>("Root/RewardBtn")->onClick.Set(this, [] { MergeManager::Instance().rewards.Place(); });
  }
};
REGISTER_WINDOW(MergeMainController, UINameConst::MergeMain);

}  // namespace larkmoor
