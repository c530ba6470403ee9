// The offers that open by themselves when the player comes home. A show counts only once its window has opened.
#include "game/core/AppConst.h"
#include "game/events/daily/PrivilegeCardModel.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/MergeRemoveAdsController.h"
#include "game/shop/offers/SpecialPackModel.h"
#include "game/shop/offers/StartPack.h"
#include "game/shop/store/DiscountModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

int64_t Now() { return APIManager::Instance().GetServerTime() / 1000; }
bool IsToday(uint64_t seconds) { return Utils::IsSameDay(int64_t(seconds), Now()); }

// `source` is what the purchase's report will say of how the player came to the offer.
Ref<UIWindow> OpenOffer(std::string_view path, std::string& source, const OpenArgs& args = {}) {
  source = "auto";
  return UIManager::Instance().OpenWindow(path, args);
}

Ref<UIWindow> OpenOnceADay(bool isOn, std::string_view path, std::string& source, Saved<int32_t>& count,
                           Saved<uint64_t>& time) {
  if (!IsToday(time)) {
    count = 0;
    time = 0;
  }
  const auto window = isOn && count < 1 ? OpenOffer(path, source) : nullptr;
  if (window) {
    count = 1;
    time = Now();
  }
  return window;
}

Routine CheckSpecialPackNew() {
  StorageHotel& save = HotelSave();
  return WorldCheckModel::Show(OpenOnceADay(SpecialPackModel::Instance().GetOpenStatus(), "Merge/MergeSpecialPack",
                                            AppConst::tempBuySpecialPackType, save.todayShowSpecialPackCount,
                                            save.todayShowSpecialPackTime));
}

Routine CheckStartPack() {
  StorageStartPack& save = HotelSave().startPack;
  return WorldCheckModel::Show(OpenOnceADay(StartPack::GetOpenStatus(), "Merge/MergeStarterPack",
                                            AppConst::tempBuyStarPackType, save.todayShowStartPackCount,
                                            save.todayShowStartPackTime));
}

Routine CheckBuildBundlePop() {
  BuildBundleManager& bundles = BuildBundleManager::Instance();
  const int bundleId = bundles.GetOneTodayNotPopBundle();
  if (bundleId == 0) co_return;
  const bool autoClose = true;
  const auto window = OpenOffer("Merge/MergePurchaseToolBox", AppConst::tempBuyBuildBundleType, {bundleId, autoClose});
  if (window) bundles.SetAutoShowTime(bundleId);
  co_await WorldCheckModel::Show(window);
}

Routine CheckRemoveAdsdPop() {
  if (!MergeRemoveAdsController::IsShowingInter || IsToday(HotelSave().privilegeCard.autoShowTime) ||
      PrivilegeCardModel::Instance().IsRemoveInterAds())
    co_return;
  const auto window = OpenOffer("Merge/MergeAdsBlocke", AppConst::tempButRemoveAdsType);
  if (!window) co_return;
  HotelSave().privilegeCard.autoShowTime = Now();
  MergeRemoveAdsController::IsShowingInter = false;
  co_await WorldCheckModel::Show(window);
}

// The hotel's offers that wait, one after the other; also past one that shows nothing.
Routine CheckSpecialPack() {
  HotelSpecialOfferModel& offers = HotelSpecialOfferModel::Instance();
  while (!offers.WillOpenList.empty()) {
    offers.PopUI();
    co_await Until{[] { return !WorldCheckModel::IsStopCheck(); }};
  }
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckSpecialPackNew", CheckSpecialPackNew);
REGISTER(HomeCheck, "WorldCheckModel.CheckStartPack", CheckStartPack);
REGISTER(HomeCheck, "WorldCheckModel.CheckBuildBundlePop", CheckBuildBundlePop);
REGISTER(HomeCheck, "WorldCheckModel.CheckRemoveAdsdPop", CheckRemoveAdsdPop);
REGISTER(HomeCheck, "WorldCheckModel.CheckSpecialPack", CheckSpecialPack);
REGISTER(HomeCheck, "WorldCheckModel.CheckShowDiscount",
         [] { return WorldCheckModel::ShownIf(DiscountModel::Instance().TryShow()); });

}  // namespace larkmoor
