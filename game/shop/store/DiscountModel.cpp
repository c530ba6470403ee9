/*
 * Opens a window that counts down to the end of the running sale and leads to the store. TryShow
 * asks for the unlocked level, a sale and an unset NoShowUI, then sets that flag. The window looks
 * up the sale by itself when it awakes, so nothing is handed over to it.
 */
#include "game/shop/store/DiscountModel.h"

#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/APIManager.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/store/windows/UIStoreController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

bool IsFarEnough() {
  return UnlockManager::IsArriveUnlockNode(HotelConfigManager::Instance().Global().SaleUnlockLevel);
}

class UIDiscountController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/FirstButton", {this, &UIDiscountController::GoToStore});
    HotelBI::SendGameEvent(HotelEventType::GameEventSaleEventPop,
                           {UserGroupModel::Instance().GetAdsPredictUserGroup()});
    // The end is read once. Without a sale it stays 0, and the countdown stands at zero.
    if (const StoreSaleConfig* sale = StoreModel::Instance().GetDiscountOne()) end_ = sale->EndTime;
    ShowTime();
    Repeat("time", 1, 1, [this] { ShowTime(); });
  }

  void ShowTime() {
    // Once the sale is over the difference turns negative; an end of 100 at server time 130 shows
    // 0, not -30.
    time_->SetText(
        CommonUtils::FormatLongToTimeStr(std::max<int64_t>(end_ - APIManager::Instance().GetServerTime(), 0)));
  }

  void GoToStore() {
    CloseWindowWithinUIMgr();
    UIStoreController::Open();
    HotelBI::SendGameEvent(HotelEventType::GameEventSaleGotoshopClick);
  }

  TransformBind<Text> time_{this, "Root/Time/Text"};
  int64_t end_ = 0;
};
REGISTER_WINDOW(UIDiscountController, "VexloUI/DiscountUI/DiscountUI");

}  // namespace

bool DiscountModel::TryShow() {
  if (!IsFarEnough() || !StoreModel::Instance().GetDiscountOne() || NoShowUI) return false;
  // Set before the window opens, so an attempt that opens none counts as well.
  NoShowUI = true;
  return bool(UIManager::Instance().OpenWindowNew<UIDiscountController>());
}

std::string DiscountModel::DEBUG_Info() const {
  return Format("too early: {0}, no sale: {1}, shown before: {2}", !IsFarEnough(),
                !StoreModel::Instance().GetDiscountOne(), NoShowUI);
}

}  // namespace larkmoor
