#include "game/wallet/UserData.h"

#include <algorithm>
#include <map>

#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;

HotelItemModel& Items() { return HotelItemModel::Instance(); }
const HotelItemConfig* RowOf(int id) { return Items().GetItemConfigByID(id); }

// Time, experience and privileges can be read like a balance, but not paid with.
constexpr bool IsSpendable(int id) {
  return id != ResourceId::infinity_energy && id != ResourceId::Experience && id != ResourceId::RemoveAd;
}

// The showroom's spends are reported as such, with the room.
ItemChangeReasonArgs AsReported(const ItemChangeReasonArgs& reason) {
  if (!reason.reported || reason.reason != ItemChangeReason::CollectionRoomToken) return reason;
  return {ItemChangeReason::RoomDecorationCoinUse, reason.extras};
}

}  // namespace

int UserData::LocalId(int id) {
  if (id != ResourceId::Coin) return id;
  const int here = HotelCoinModel::Instance().ConvertWorldId(WalletHooks::CurrentWorld());
  const HotelWorldConfig* world = HotelConfigManager::Instance().HotelWorldConfigs.Find(here);
  return world ? world->CoinId : id;
}

int UserData::GetRes(int id) const {
  if (id == ResourceId::infinity_energy) return int(HotelEnergyModel::Instance().EnergyUnlimitedLeftTime() / 1000);
  if (id == ResourceId::RemoveAd) return HotelSave().privilegeCard.isRemoveInterAds ? 1 : 0;
  return RowOf(id) ? Items().ItemNumber(id) : HotelSave().boostsData.Get(std::to_string(id));
}

void UserData::SetRes(int id, int count) {
  if (id == ResourceId::infinity_energy) return;
  if (id == ResourceId::RemoveAd) {
    HotelSave().privilegeCard.isRemoveInterAds = count > 0;
  } else if (RowOf(id)) {
    Items().SetItemNumber(id, count);
  } else {
    HotelSave().boostsData.Set(std::to_string(id), std::max(count, 0));
  }
}

bool UserData::CanAfford(int id, int count) const {
  if (count <= 0) return count == 0;
  return IsSpendable(id) && (RowOf(id) ? Items().AffordItem(id, count) : GetRes(id) >= count);
}

bool UserData::CanAfford(const std::vector<ItemData>& costs) const {
  std::map<int, int> needed;
  for (const auto [id, count] : costs) {
    if (count < 0) return false;
    int& sum = needed[Items().BalanceIdOf(id)];
    sum = Changed(sum, count);
  }
  return std::ranges::all_of(needed, [&](const auto& cost) { return CanAfford(cost.first, cost.second); });
}

BalanceAnswer UserData::AddRes(int id, int count, const ItemChangeReasonArgs& reason, Announce announce) {
  if (!MayAdd(count)) return BalanceAnswer::NoAmount;
  if (id == ResourceId::infinity_energy) return BalanceAnswer::Unknown;
  if (id != ResourceId::RemoveAd && RowOf(id)) return Items().AddItem(LocalId(id), count, reason, announce);
  SetRes(id, Changed(GetRes(id), count));
  return BalanceAnswer::Done;
}

BalanceAnswer UserData::CosumeRes(int id, int count, const ItemChangeReasonArgs& reason, Announce announce) {
  if (!IsSpendable(id)) return BalanceAnswer::Unknown;
  if (RowOf(id)) return Items().CostItem(id, count, AsReported(reason), announce);
  const BalanceAnswer answer = MayCost(count, GetRes(id));
  if (answer) SetRes(id, GetRes(id) - count);
  return answer;
}

BalanceAnswer UserData::CosumeRes(const ItemData& cost, const ItemChangeReasonArgs& reason) {
  return CosumeRes(std::vector{cost}, reason);
}

BalanceAnswer UserData::CosumeRes(const std::vector<ItemData>& costs, const ItemChangeReasonArgs& reason) {
  if (std::ranges::any_of(costs, [](const ItemData& cost) { return cost.count < 0; })) return BalanceAnswer::NoAmount;
  if (!CanAfford(costs)) return BalanceAnswer::TooLittle;
  for (const auto [id, count] : costs) {
    if (count > 0 && !CosumeRes(id, count, reason))
      Log::Error(Format("{0} of {1} were there, yet not paid", count, id));
  }
  return BalanceAnswer::Done;
}

SpritePtr UserData::GetResourceIcon(int id, ResourceSubType size) {
  const HotelItemConfig* item = RowOf(LocalId(id));
  if (!item) return nullptr;
  return ConfigSprite(size == ResourceSubType::Small      ? item->ImageSmall
                      : size == ResourceSubType::FlyImage ? item->FlyImage
                                                          : item->Picture());
}

std::string UserData::IconInText(int id) {
  const HotelItemConfig* item = RowOf(LocalId(id));
  return item ? "<sprite=" + item->ImageSmall + ">" : "";
}

std::string UserData::ParseRewardNumText(int id, int count) {
  constexpr int Minute = 60, Hour = 60 * Minute;
  if (id != ResourceId::infinity_energy && id != ResourceId::fsinfinity_energy) return std::to_string(count);
  return count % Hour ? std::to_string(count / Minute) + Localized("UI_common_time_m")
                      : std::to_string(count / Hour) + Localized("UI_common_time_h");
}

std::string UserData::GetResourceName(int id) {
  const HotelItemConfig* item = RowOf(id);
  return Localized(item ? item->Name : Format("UI_boost_name_{0}", id));
}

std::string UserData::GetResourceDesc(int id) {
  const HotelItemConfig* item = RowOf(id);
  return Localized(item ? item->Desc : Format("UI_boost_desc_{0}", id));
}

}  // namespace larkmoor
