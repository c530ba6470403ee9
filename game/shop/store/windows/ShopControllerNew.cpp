#include "game/shop/store/windows/ShopControllerNew.h"

#include <cmath>

#include "game/config/remote/PiggyBankABTestModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/PreloadSubSystem.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/store/windows/ShopCell.h"
#include "game/shop/store/windows/UIStoreController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

// Both here, in this order: who opens the path without naming a class gets the first.
REGISTER_WINDOW(ShopControllerNew, UINameConst::ShopUI);
REGISTER_WINDOW(UIStoreController, UINameConst::ShopUI);

REGISTER(
    HudEntry, .name = "Shop", .side = HudSide::Right, .order = -1, .icon = "icons/shop", .label = "store_title",
    .shown = [] { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::shop); },
    .badge =
        [] { return Shelves::IsFullShop() ? StoreModel::CanClaimFree() + StoreModel::IsCanBuyPiggyStoreItem() : 0; },
    .tap =
        [] {
          constexpr int DealsPage = 1;
          const int page = StoreModel::CanClaimFree() || StoreModel::IsCanBuyPiggyStoreItem() ? DealsPage : 0;
          UIManager::Instance().OpenWindow(UINameConst::ShopUI, {page});
          LarkmoorBiManager::SendGameEvent(GameEventShopOpen, {{"enter", "hud"}, {"page", page}});
        });

Ref<ShopControllerNew> ShopControllerNew::Instance() {
  return UIManager::Instance().GetUIWindow<ShopControllerNew>(UINameConst::ShopUI);
}

void ShopControllerNew::InitPool() {
  const std::string ui = "UI/";
  PreloadSubSystem::Instance().PreloadAsset(
      {ui + UINameConst::ShopUI, ui + ShopCell::SmallPath, ui + ShopCell::BigPath});
}

void ShopControllerNew::PrivateAwake() {
  PiggyBankABTestModel::Instance().CheckUserGroup();
  Stock(Shelves::Main());
  for (int i = 0; i < Tabs; ++i) {
    BindClick(Tab(i), {this, [this, i] { MoveToIndex(i); }});
    Tab(i)->SetActive(i == Tabs - 1 || Shelves::IsFullShop());
  }
  Reveal();
}

void ShopControllerNew::OnOpenWindow(const OpenArgs& args) {
  if (args.Count() > 0) MoveToIndex(args.Get<int>(0));
}

void ShopControllerNew::MoveToIndex(int page) {
  if (page < 0 || page > Tabs) return;
  const int tab = Shelves::IsFullShop() ? std::min(page, Tabs - 1) : Tabs - 1;
  ScrollToShelf(size_t(tab), 0.5f);
  Highlight(tab);
  cameToRestAt_.reset();
}

void ShopControllerNew::OnUpdate() {
  ShopWindow::OnUpdate();
  if (IsScrolling()) return;
  if (!cameToRestAt_) cameToRestAt_ = ScrollPosition();
  if (currentIndex_ >= 0 && std::abs(ScrollPosition() - *cameToRestAt_) < 0.005f) return;
  cameToRestAt_ = ScrollPosition();
  Highlight(std::min(int(ShelfInView()), Tabs - 1));
}

Ref<SceneObject> ShopControllerNew::Tab(int index) const {
  return GetItem("Shop/TitleGroup/Title" + std::to_string(index + 1));
}

void ShopControllerNew::Highlight(int tab) {
  currentIndex_ = tab;
  for (int i = 0; i < Tabs; ++i) Tab(i)->Find("On")->SetActive(i == tab);
}

Ref<ShopCell> ShopControllerNew::FindPiggyItem() const { return FindCell(std::to_string(StoreModel::PiggyDealId())); }

Ref<SceneObject> ShopControllerNew::FindFlashItemRefreshTrans() const {
  const Ref<ShopCell> cell = FindCell("Restock");
  return cell ? &cell->Object() : nullptr;
}

}  // namespace larkmoor
