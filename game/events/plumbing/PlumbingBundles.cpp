// What is sold for the board of the plumbing days.
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ItemTables.h"
#include "game/core/TimeText.h"
#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/shop/offers/windows/OfferWindow.h"
#include "game/shop/store/ProductKind.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Window[] = "Merge/MergePurchasePlumbingBundle";

using MergePlumbing::SellItem;

MergePlumbingModel& Event() { return MergePlumbingModel::Instance(); }
const auto& Offers() { return MergePlumbingConfigManager::Instance().SellItemList; }
const SellItem* OfferOf(int shopId) { return Offers().Find(&SellItem::ShopId, shopId); }

int64_t SecondsLeft() { return Event().GetActivityLeftTime() / Activity::Second; }
std::string TimeLeft() { return Event().GetActivityLeftTimeString(); }

void Report(GameEventType event, int shopId) {
  LarkmoorBiManager::SendGameEvent(event, {{"type", "plumbing"}, {"id", shopId}});
}

// What is paid for after the end waits for the next run, where it is of use.
bool Grant(const ShopOrder& order) {
  if (!Event().IsActivityOpened()) return false;
  Report(GameEventBuildingBundleBuy, order.shopId);
  return true;
}

REGISTER(
    ProductKind, .type = eProductType::BoardBundle,
    .claims = [](const HotelShopConfig& row) { return bool(OfferOf(row.Id)); },
    .bind =
        [](const HotelShopConfig&, ShopOrder& order) {
          order.board = int(RewardBoard::Plumbing);
          return Event().IsActivityOpened();
        },
    .grant = Grant, .reason = BiEventLarkmoor::ItemChangeReason::Plumbing);

// Is opened with the row of the shop.
class MergePlumbingBundleInfoController : public OfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    auto view = OfferView::OfBundle(args.Get<int>(0), MergePackageUnitType::plumbingBunddle);
    if (!view) return {};
    shopId_ = view->shopId;
    view->secondsLeft = SecondsLeft;
    view->StopClockAt(args.Get<int>(1));
    Report(GameEventBuildingBundlePop, shopId_);
    return view;
  }
  void Buy() override {
    OfferWindow::Buy();
    Report(GameEventBuildingBundleClickBuy, shopId_);
  }

  int shopId_ = 0;
};
REGISTER_WINDOW(MergePlumbingBundleInfoController, Window, 361, OfferWindow::SampleSeconds);

}  // namespace

// The column of offers beside the board.
class MergePlumbingBudleController : public Component {
 public:
  RECORD(MergePlumbingBudleController)

  void OnEnable() override {
    Object().DestroyChildren();
    for (const SellItem& offer : Offers()) {
      const auto button = Build("MergePlumbing/BundleButton", &Object());
      button->SetName("Offer" + std::to_string(offer.ShopId));
      button->Find<Image>("Root/Icon")->sprite = Rewards::Icon(offer.SellId);
      button->Get<Button>()->onClick.Set([id = offer.ShopId] { UIManager::Instance().OpenWindow(Window, {id}); });
    }
    Repeat("time", 0, 1, [this] { ShowTime(); });
  }

 private:
  void ShowTime() {
    for (const auto& button : Object().Children()) {
      button->Find("Root/Timer")->SetActive(SecondsLeft() > 0);
      button->Find<Text>("Root/Timer/Text")->SetText(TimeLeft());
    }
  }
};
REGISTER_COMPONENT(MergePlumbingBudleController);

}  // namespace larkmoor
