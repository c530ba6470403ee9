#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/config/HotelConfigManager.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/supplies/StoreSuggestion.h"
#include "game/merge/windows/MergePopup.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/shop/store/Shelves.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/TipBoxController.h"

namespace larkmoor {

// The way from the board to the store. A dot says that something is free there; now and then a bubble shows an offer
// that would help with the orders.
class BoardStoreButton : public Component {
 public:
  RECORD(BoardStoreButton)

  void OnWake() override { Get<Button>()->onClick.Set(this, &BoardStoreButton::OnClickTaskBtn); }

  void OnEnable() override {
    OnPopCloseClick();
    Start(Watch());
  }

 private:
  Routine Watch() {
    for (;;) {
      const bool known = UnlockManager::IsOpen(UnlockManager::MergeUnlockType::ShopGuideLevel);
      StoreModel& store = StoreModel::Instance();
      dot_->SetActive(Shelves::IsFullShop() && (store.IsCanBuyPiggyStoreItem() || store.IsCanBuyEnergyBoxStoreItem()));
      co_await Seconds{1};
      if (known && MergeManager::Instance().boardType() == BoardType::defaultBoard && --pause_ <= 0) Suggest();
    }
  }

  void Suggest() {
    const auto orders = MergeTaskTipsController::Instance();
    if (!orders || orders->FreeHeight() < bubble_->Size().y) return;  // it would cover one
    const StoreSuggestion found = StoreSuggestion::Find();
    if (found.page == StoreSuggestion::None) return;
    page_ = found.page;
    item_->sprite = MergeConfigManager::GetItemSprite(found.itemId);
    bubble_->SetActive(true);
    LarkmoorBiManager::SendGameEvent(GameEventFloatingShow, {{"source", "rv_shop"}});
    const HotelGlobalConfig& global = HotelConfigManager::Instance().Global();
    pause_ = global.TaskNeedsBubbleCDTime;
    Repeat("bubble", global.TaskNeedsBubbleLiveTime, 0, [this] { OnPopCloseClick(); });
  }

  void OnPopCloseClick() {
    Cancel("bubble");
    page_ = StoreSuggestion::None;
    bubble_->SetActive(false);
  }

  void OnClickTaskBtn() {
    if (page_ != StoreSuggestion::None)
      LarkmoorBiManager::SendGameEvent(GameEventFloatingClick, {{"source", "rv_shop"}});
    if (!OpenStoreAt(page_, "icon")) TipBoxController::ShowTip("UI_info_text18", &Object());
  }

  TransformBind<SceneObject> dot_{this, "redPoint"};
  TransformBind<SceneObject> bubble_{this, "Tip"};
  TransformBind<Image> item_{this, "Tip/Item"};
  StoreSuggestion::Page page_ = StoreSuggestion::None;
  int pause_ = 0;  // seconds until the next search
};
REGISTER_COMPONENT(BoardStoreButton);

}  // namespace larkmoor
