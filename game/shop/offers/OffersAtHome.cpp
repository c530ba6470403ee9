// The offers on the home screen: their buttons, and those that open by themselves when the player arrives.
#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ItemTables.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/offers/windows/MergeRemoveAdsController.h"
#include "game/shop/store/DiscountModel.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor {
namespace {

// --- Buttons

void ShowIcon(SceneObject& button, SpritePtr icon) { button.Find<Image>("Root/Icon")->sprite = std::move(icon); }

void ShowRow(SceneObject& button, int shopId) {
  const HotelShopConfig* row = StoreModel::GetShopConfigById(shopId);
  if (!row) return;
  ShowIcon(button, ConfigSprite(row->Image));
  button.Find<Text>("Root/Label")->SetTerm(row->Name);
}

REGISTER(
    HudEntry, .name = "StarterPack", .side = HudSide::Right, .order = 10, .icon = "offers/key",
    .label = "offer_starter", .shown = StartPack::GetOpenStatus, .secondsLeft = StartPack::SecondsLeft,
    .tap = [] { Offers::Open(Offers::StarterPack, "icon"); }, .look = Offers::HudLook);

REGISTER(
    HudEntry, .name = "SpecialPack", .side = HudSide::Right, .order = 20,
    .shown = [] { return SpecialPackModel::Instance().GetOpenStatus(); }, .secondsLeft = SpecialPackModel::SecondsLeft,
    .tap = [] { Offers::Open(Offers::SpecialPack, "icon"); }, .look = Offers::HudLook,
    .refresh =
        [](SceneObject& button) {
          if (const auto* pack = SpecialPackModel::GetCurrentSpecialPack()) ShowRow(button, pack->closePackID);
        });

REGISTER(
    HudEntry, .name = "AdsBlocke", .side = HudSide::Menu, .order = 30, .icon = "offers/no_adverts",
    .label = "RemoveAd_productName", .homeOnly = true, .shown = MergeRemoveAdsController::GetOpenStatus,
    .tap = [] { Offers::Open(Offers::NoAdverts, "icon"); }, .look = Offers::HudLook);

int BundleAt(size_t slot) {
  const std::vector<int> ids = BuildBundleManager::Instance().GetInDurationBundles();
  return slot < ids.size() ? ids[slot] : 0;
}

template <size_t Slot>
HudEntry BundleButton(std::string_view name) {
  return {.name = name,
          .side = HudSide::Right,
          .order = 60 + Slot,
          .label = "UI_hud_bundle",
          .shown = [] { return BundleAt(Slot) != 0; },
          .secondsLeft = [] { return BuildBundleManager::Instance().GetLeftTime(BundleAt(Slot)); },
          .tap = [] { Offers::Open(Offers::Building, "icon", {BundleAt(Slot)}); },
          .look = Offers::HudLook,
          .refresh =
              [](SceneObject& button) {
                if (const auto* row = BuildBundleManager::Row(BundleAt(Slot)))
                  ShowIcon(button, Rewards::Icon(row->BuildId));
              }};
}
REGISTER(HudEntry, BundleButton<0>("buildBundleButton0"));
REGISTER(HudEntry, BundleButton<1>("buildBundleButton1"));
REGISTER(HudEntry, BundleButton<2>("buildBundleButton2"));

const std::vector<HotelSpecialOffer>& HotelOffers() { return HotelSpecialOfferModel::Instance().All(); }

template <size_t Slot>
HudEntry HotelButton(std::string_view name) {
  return {.name = name,
          .side = HudSide::Right,
          .type = ButtonType::Bundle,
          .order = Slot,
          .shown = [] { return Slot < HotelOffers().size() && HotelOffers()[Slot].IsWorking(); },
          .secondsLeft = [] { return HotelOffers()[Slot].SecondsLeft(); },
          .tap = [] { HotelOffers()[Slot].ShowUI(); },
          .look = Offers::HudLook,
          .refresh = [](SceneObject& button) { ShowRow(button, HotelOffers()[Slot].Cfg()->ShopItemId); }};
}
REGISTER(HudEntry, HotelButton<0>("HotelOffer0"));
REGISTER(HudEntry, HotelButton<1>("HotelOffer1"));
REGISTER(HudEntry, HotelButton<2>("HotelOffer2"));
REGISTER(HudEntry, HotelButton<3>("HotelOffer3"));
REGISTER(HudEntry, HotelButton<4>("HotelOffer4"));
REGISTER(HudEntry, HotelButton<5>("HotelOffer5"));
REGISTER(HudEntry, HotelButton<6>("HotelOffer6"));
REGISTER(HudEntry, HotelButton<7>("HotelOffer7"));

// --- Checks. A show counts only once its window has opened.

Ref<UIWindow> OpenOnceADay(const Offers::Door& door, Saved<int32_t>& count, ServerMoment<uint64_t, seconds>& last) {
  if (count > 0 && DayOf(last.When()) == DayOf(ServerNow())) return {};
  const auto window = Offers::Open(door, "auto");
  if (window) {
    count = 1;
    last = ServerNow();
  }
  return window;
}

Ref<UIWindow> PopSpecialPack() {
  if (!SpecialPackModel::Instance().GetOpenStatus()) return {};
  StorageHotel& save = HotelSave();
  return OpenOnceADay(Offers::SpecialPack, save.todayShowSpecialPackCount, save.todayShowSpecialPackTime);
}

Ref<UIWindow> PopStartPack() {
  if (!StartPack::GetOpenStatus()) return {};
  StorageStartPack& save = HotelSave().startPack;
  return OpenOnceADay(Offers::StarterPack, save.todayShowStartPackCount, save.todayShowStartPackTime);
}

Ref<UIWindow> PopBuildBundle() {
  BuildBundleManager& bundles = BuildBundleManager::Instance();
  const int bundleId = bundles.GetOneTodayNotPopBundle();
  if (bundleId == 0) return {};
  const auto window = Offers::Open(Offers::Building, "auto", {bundleId});
  if (window) bundles.SetAutoShowTime(bundleId);
  return window;
}

Ref<UIWindow> PopRemoveAds() {
  return MergeRemoveAdsController::IsShowingInter ? MergeRemoveAdsController::AutoShowRemoveAds() : nullptr;
}

template <Ref<UIWindow> (*Pop)()>
Routine Check() {
  return WorldCheckModel::Show(Offers::MayOpenByItself() ? Pop() : nullptr);
}

// The hotel's offers that wait, one after the other; also past one that shows nothing.
Routine CheckSpecialPack() {
  HotelSpecialOfferModel& offers = HotelSpecialOfferModel::Instance();
  while (Offers::MayOpenByItself() && !offers.WillOpenList.empty()) {
    co_await WorldCheckModel::Show(offers.PopUI());
    co_await Until{[] { return !WorldCheckModel::IsStopCheck(); }};
  }
}

REGISTER(HomeCheck, "WorldCheckModel.CheckSpecialPackNew", Check<PopSpecialPack>);
REGISTER(HomeCheck, "WorldCheckModel.CheckStartPack", Check<PopStartPack>);
REGISTER(HomeCheck, "WorldCheckModel.CheckBuildBundlePop", Check<PopBuildBundle>);
REGISTER(HomeCheck, "WorldCheckModel.CheckRemoveAdsdPop", Check<PopRemoveAds>);
REGISTER(HomeCheck, "WorldCheckModel.CheckSpecialPack", CheckSpecialPack);
REGISTER(HomeCheck, "WorldCheckModel.CheckShowDiscount",
         [] { return WorldCheckModel::ShownIf(DiscountModel::Instance().TryShow()); });

}  // namespace
}  // namespace larkmoor
