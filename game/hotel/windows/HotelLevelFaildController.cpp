#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUnlockModel.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

// How far a lost level got. All its ways lead home, whose checks then open what the player has asked for.
class HotelLevelFaildController : public LevelPopup {
  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &HotelLevelFaildController::GoHome});
    BindWish("Root/ButtonGroup/RetryButton", &GameStaticMemberManager::IsRetryUINow);
    BindWish("Root/ButtonGroup/UpgradeButton", &GameStaticMemberManager::IsFailUpgrade)
        ->SetActive(HotelUnlockModel::IsUpgradeUnlock() && !ClientMgr::Instance().IsInActivityMap());
    const LevelGoals goals = LevelGoals::Now();
    GetItem<GoalRows>("Root/Objectives")->ShowOutcome(goals);
    if (!goals.broken.empty()) GetItem<Text>("Root/Words")->SetTerm(goals.Failure());
    EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_FAILD);
  }

  Ref<SceneObject> BindWish(std::string_view button, bool GameStaticMemberManager::*wish) {
    return BindClick(button, {this, [this, wish] {
                                GameStaticMemberManager::Instance().*wish = true;
                                GoHome();
                              }});
  }

  void GoHome() {
    Leave();
    ClientMgr::Instance().QuitLevel();
    EventDispatcher::DispatchEvent(Events::GAME_END, false);
  }
};
REGISTER_WINDOW(HotelLevelFaildController, UINameConst::LevelFail, [](UIWindow& window) {
  window.GetItem<GoalRows>("Root/Objectives")->ShowOutcome(LevelGoals::Sample());
});

}  // namespace larkmoor
