#include "game/shop/weekly_card/PrivilegeCardModel.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/StoreTables.h"
#include "game/core/AppConst.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/ProductKind.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/Dialogs.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

StoragePrivilegeCard& Data() { return HotelSave().privilegeCard; }
const auto& Rows() { return PrivilegeCardConfigManager::Instance().PrivilegeCardBaseList; }

Moment FridayEveningAfter(Moment time) {
  constexpr int Week = 7, FirstFriday = 1;  // 1970 began on a Thursday
  constexpr std::chrono::hours Evening(19);
  const int day = LocalDays::Of(time), friday = day + (Week - (day - FirstFriday) % Week) % Week;
  const Moment evening = LocalDays::At(friday, Evening);
  return evening >= time ? evening : LocalDays::At(friday + Week, Evening);
}

bool IsCard(const HotelShopConfig& row) { return Rows().Find(&PrivilegeCardBase::ShopID, row.Id); }

bool Bind(const HotelShopConfig& row, ShopOrder& order) {
  const PrivilegeCardBase* offer = PrivilegeCardModel::Instance().Offer();
  if (!offer || offer->ShopID != row.Id) return false;
  order.SetGoods(ItemData::Zip(Rows()[0].ItemIdWeekly, Rows()[0].ItemCountWeekly));
  return true;
}

bool Grant(const ShopOrder& order) {
  if (!PrivilegeCardModel::Instance().BuyWeeklyPrivilege()) return false;
  CommonUtils::OpenCommonConfirmWindow({.DescString = "WeeklyCard_purchaseSuccess"});
  LarkmoorBiManager::SendGameEvent(GameEventWeekVipBuy, {{"parm", order.source}});
  return true;
}

}  // namespace

int64_t PrivilegeCardModel::WeeklyCardGetLeftTime() const {
  if (Data().weeklyCardBuyTime == 0u || Rows().empty()) return 0;
  const seconds length = days(Rows()[0].WeeklyCardDuration * (1 + Data().continuousBuyCount));
  const auto left = Data().weeklyCardBuyTime.When() + length - ServerNow();
  return std::clamp(std::chrono::ceil<seconds>(left), seconds(0), length).count();
}

const PrivilegeCardBase* PrivilegeCardModel::Offer() const {
  const int type = Data().weeklyCardBuyCount < 1 ? eProductType::WeeklyCard1 : eProductType::WeeklyCard2;
  for (const PrivilegeCardBase& card : Rows()) {
    const HotelShopConfig* row = RavadIvodConfigManager::Instance().ShopList.Find(card.ShopID);
    if (row && row->ProductType == type) return &card;
  }
  return nullptr;
}

bool PrivilegeCardModel::BuyWeeklyPrivilege() {
  if (Rows().empty()) return false;
  if (WeeklyCardIsActive()) {
    ++Data().continuousBuyCount;
  } else {
    ++Data().weeklyCardBuyCount;
    Data().continuousBuyCount = 0;
    Data().weeklyCardBuyTime = ServerNow();
  }
  return true;
}

bool PrivilegeCardModel::ShouldAutoPopWeeklyCardView() const {
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::WeeklyCardUnlockLevel) || WeeklyCardIsActive())
    return false;
  const auto& last = Data().weeklyCardPopTime;
  return last == 0u || DeviceNow() >= FridayEveningAfter(last.When() + seconds(1) - milliseconds(1));
}

bool PrivilegeCardModel::IsRemoveInterAds() const { return Data().isRemoveInterAds; }

REGISTER(EnergyBonus, [] { return PrivilegeCardModel::Instance().WeeklyCardIsActive() ? Rows()[0].LifeLimit : 0; });

REGISTER(ProductKind, .type = eProductType::WeeklyCard1, .claims = IsCard, .bind = Bind, .grant = Grant,
         .source = &AppConst::tempBuyWeeklyCardType, .reason = BiEventLarkmoor::ItemChangeReason::BuyWeeklycard);
REGISTER(ProductKind, .type = eProductType::WeeklyCard2, .claims = IsCard, .bind = Bind, .grant = Grant,
         .source = &AppConst::tempBuyWeeklyCardType, .reason = BiEventLarkmoor::ItemChangeReason::BuyWeeklycard);

REGISTER(DebugCfg, DebugTab::Common, "周卡跨天", "age weekly card", "days", [](DebugCall& call) {
  const days age(call.Int(1));
  if (Data().weeklyCardBuyTime == 0) call.Refuse("none was bought");
  Data().weeklyCardBuyTime = Data().weeklyCardBuyTime.When() - age;
});

}  // namespace larkmoor
