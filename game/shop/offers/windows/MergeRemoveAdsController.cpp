#include "game/shop/offers/windows/MergeRemoveAdsController.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

constexpr int SoldAs = eProductType::PermanentCard_RemoveInter;
constexpr float SecondsBeforeClosing = 3.5f;

const HotelShopConfig* Row() {
  return RavadIvodConfigManager::Instance().ShopList.Find(&HotelShopConfig::ProductType, SoldAs);
}

}  // namespace

REGISTER_WINDOW(MergeRemoveAdsController, Offers::NoAdverts.path);

bool MergeRemoveAdsController::GetOpenStatus() {
  return !HotelSave().privilegeCard.isRemoveInterAds && Row() &&
         UnlockManager::IsOpen(UnlockManager::MergeUnlockType::InterADUNlockLevel);
}

Ref<UIWindow> MergeRemoveAdsController::AutoShowRemoveAds() {
  StoragePrivilegeCard& card = HotelSave().privilegeCard;
  if (card.isRemoveInterAds || DayOf(card.autoShowTime.When()) == DayOf(ServerNow())) return {};
  card.autoShowTime = ServerNow();
  IsShowingInter = false;
  return Offers::Open(Offers::NoAdverts, "auto");
}

std::optional<OfferView> MergeRemoveAdsController::Present(const OpenArgs&) {
  if (!Row()) return {};
  LarkmoorBiManager::SendGameEvent(GameEventAdsBlockerShow);
  AllowClosing(false);
  After(SecondsBeforeClosing, [this] { AllowClosing(true); });
  const auto failed = [this](const HotelShopConfig&, const std::string&) {
    if (closesEasily_) Finish();
  };
  StoreModel::Instance().AddOnIPARewardFailedCallback({this, failed}, SoldAs);
  return OfferView{.shopId = Row()->Id,
                   .title = Localized("RemoveAd_productName"),
                   .words = Localized("offer_no_adverts_des"),
                   .picture = "offers/no_adverts"};
}

// A button that would do nothing isn't shown.
void MergeRemoveAdsController::AllowClosing(bool allowed) {
  closesEasily_ = allowed;
  GetItem("Root/BGGroup/CloseButton")->SetActive(allowed);
}

void MergeRemoveAdsController::OnBought() {
  CloseWindowWithinUIMgr();
  CommonUtils::OpenCommonConfirmWindow({.DescString = "RemoveAd_purchaseSuccess"});
}

}  // namespace larkmoor
