// The packs for the board.
#include "game/config/GameConfigManager.h"
#include "game/config/ItemTables.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/offers/windows/OfferWindow.h"

namespace larkmoor {
namespace {

class MergeStarterPackController : public SlidingOfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    auto view = OfferView::OfBundle(StartPack::ShopId, MergePackageUnitType::startPack);
    if (!view) return {};
    view->secondsLeft = StartPack::SecondsLeft;
    view->StopClockAt(args.Get<int>(0));
    LarkmoorBiManager::SendGameEvent(GameEventStartPackShow);
    return view;
  }
};
REGISTER_WINDOW(MergeStarterPackController, Offers::StarterPack.path, OfferWindow::SampleSeconds);

// Shows the pack on offer, unless it is opened with a row of the shop.
class MergeSpecialPackController : public OfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    SpecialPackModel& packs = SpecialPackModel::Instance();
    if (args.Count() == 0 && !packs.GetOpenStatus()) return {};
    const int shopId = args.Count() > 0 ? args.Get<int>(0) : packs.GetCurrentOpenBundle()->ShopItemId;
    auto view = OfferView::OfBundle(shopId, MergePackageUnitType::specialPack);
    if (!view) return {};
    view->secondsLeft = SpecialPackModel::SecondsLeft;
    view->StopClockAt(args.Get<int>(1));
    LarkmoorBiManager::SendGameEvent(GameEventSpecialPackShow);
    return view;
  }
};
REGISTER_WINDOW(MergeSpecialPackController, Offers::SpecialPack.path, 311, OfferWindow::SampleSeconds);

// Is opened with a bundle, which begins now if it may; whether it closes easily; and what follows it.
class MergePurchaseController : public SlidingOfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    bundleId_ = args.Get<int>(0);
    closesEasily_ = args.Get<bool>(1, true);
    whenFinished_ = args.Get<Callback<>>(2);
    const BuildingBundle* row = BuildBundleManager::Row(bundleId_);
    const MergeItem* building = row ? GameConfigManager::Instance().MergeItemList.Find(row->BuildId) : nullptr;
    if (!building) return {};
    BuildBundleManager::Instance().TriggerBundle(bundleId_);
    Report(GameEventBuildingBundlePop);

    OfferView view = *OfferView::OfRow(row->ShopItemId);
    view.words = Localized(row->Name, Localized(building->Name_key));
    view.picture = building->Image;
    view.goods = ItemData::Zip(row->BundleItemList, row->BundleItemCountList);
    view.cards = MergePackageUnitType::buildBundle;
    view.secondsLeft = [id = bundleId_] { return BuildBundleManager::Instance().GetLeftTime(id); };
    view.StopClockAt(args.Get<int>(3));
    return view;
  }

  void Buy() override {
    OfferWindow::Buy();
    Report(GameEventBuildingBundleClickBuy);
  }

  void Report(auto event) const {
    LarkmoorBiManager::SendGameEvent(event, {{"parm", *Offers::Building.source}, {"id", bundleId_}});
  }

  int bundleId_ = 0;
};
REGISTER_WINDOW(MergePurchaseController, Offers::Building.path, 101, true, Callback<>(), OfferWindow::SampleSeconds);

// Is opened with what follows if it isn't bought.
class MergeEnergyPackController : public OfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    whenFinished_ = args.Get<Callback<>>(0);
    return OfferView::OfBundle(Offers::EnergyPackId, MergePackageUnitType::energyPack);
  }

  // It comes up under a finger that is still tapping a producer.
  void OnClickBgMask() override {}

  void OnBought() override {
    whenFinished_ = {};
    Finish();
  }
};
REGISTER_WINDOW(MergeEnergyPackController, "Merge/MergePurchaseEnergyPack");

}  // namespace
}  // namespace larkmoor
