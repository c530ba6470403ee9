/*
 * Keeps the tip on a button up to date along two paths. Three shop events redraw it at once
 * through ShowTip. The Wave routine, started whenever the component is enabled, brings the model
 * up to date, redraws and shakes the tip, and then sleeps for the configured interval. A press
 * opens the shop and reports itself to analytics.
 */
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/ads/DailyRVModel.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TransformBind.h"
#include "game/core/events/AdEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

// Opens the daily video shop from the merge board. It shows the next gift, and waves with it now and then.
class UIDailyRvBoardButtonController : public Component {
 public:
  RECORD(UIDailyRvBoardButtonController)

  void OnWake() override {
    Get<Button>()->onClick.Set([] {
      UIManager::Instance().OpenWindow(DailyRVModel::Window);
      LarkmoorBiManager::SendGameEvent(GameEventRvrewardIconCount);
    });
    for (const auto& event : {Events::RV_SHOP_REFRESH_ICON, Events::RV_SHOP_DATA_CHANGE, Events::M3_RV_SHOP_REFRESH})
      EventDispatcher::Instance().AddEventListener(event, this, &UIDailyRvBoardButtonController::ShowTip);
  }

  void OnEnable() override { Start(Wave()); }

 private:
  Routine Wave() {
    for (;;) {
      DailyRVModel::Instance().UpdateRVShopState();
      ShowTip();
      PunchRotation(tip_, 20, 1);
      // The lower bound of one second keeps an interval of 0 from leaving the endless loop without
      // a real pause.
      co_await Seconds{double(std::max(1, HotelConfigManager::Instance().Global().AdsTaskIntervalTime))};
    }
  }

  void ShowTip() {
    tip_->SetActive(!DailyRVModel::Instance().IsRewardOver());
    icon_->sprite = DailyRVModel::Instance().GetCurrentRewardIcon();
  }

  TransformBind<SceneObject> tip_{this, "Tip"};
  TransformBind<Image> icon_{this, "Tip/Item"};
};
REGISTER_COMPONENT(UIDailyRvBoardButtonController);

}  // namespace larkmoor
