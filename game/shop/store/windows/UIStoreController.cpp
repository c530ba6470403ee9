#include "game/shop/store/windows/UIStoreController.h"

#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/ShopEvents.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

Ref<UIStoreController> UIStoreController::Open() {
  return UIManager::Instance().OpenWindow<UIStoreController>(UINameConst::ShopUI);
}

void UIStoreController::PrivateAwake() {
  std::vector<Shelf> shelves = Shelves::Compact([this] { return expanded_; });
  shelves.back().places.push_back({"More", false, [this] { return More(); }});
  Stock(shelves);
}

void UIStoreController::OnOpenWindow(const OpenArgs&) {
  UIMainGroupController::HideOtherUIForPopPanel(false);
  expanded_ = false;
  Refresh();
  Reveal();
  StoreModel::Instance().SendActivityBI();
}

void UIStoreController::OnCloseWindow(bool) {
  EventDispatcher::DispatchEvent(Events::OnCloseShopController);
  const ClientMgr& client = ClientMgr::Instance();
  if (client.LevelCollection && client.LevelCollection->IsPause && !client.IsBuyingChance && !client.IsBuyingItem)
    client.LevelCollection->Resume();
}

Ware UIStoreController::More() {
  if (expanded_) return {};
  return {.state = Ware::ForSale,
          .price = {.text = Localized("store_more")},
          .title = Localized("button_gemshop"),
          .note = StoreModel::Instance().GetDiscountOne() ? Localized("store_sale_title") : "",
          .picture = "store/gems6",
          .deliver = [this](Vec2) { Expand(); }};
}

void UIStoreController::Expand() {
  expanded_ = true;
  Refresh();
  Reveal();
  ScrollToEnd(1.2f);
}

}  // namespace larkmoor
