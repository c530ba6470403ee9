#include "game/wallet/HotelItemModel.h"

#include <algorithm>

#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/core/events/WalletEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/BalanceRules.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelExperenceModel.h"
#include "game/wallet/ItemFragmentSubSystem.h"
#include "game/wallet/MagicWandModel.h"
#include "game/wallet/StarModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

constexpr int AnyCoin = 200;
constexpr bool IsOutfit(int id) { return id >= 700 && id < 800; }

using Reason = const ItemChangeReasonArgs&;

// The balance that an item stands for.
struct Balance {
  int (*number)();
  void (*set)(int count);
  BalanceAnswer (*add)(int id, int count, Reason, Announce);
  BalanceAnswer (*cost)(int count, Reason, Announce);
};

HotelDiamondModel& Diamonds() { return HotelDiamondModel::Instance(); }
HotelCoinModel& Coins() { return HotelCoinModel::Instance(); }
HotelEnergyModel& Energy() { return HotelEnergyModel::Instance(); }
HotelExperenceModel& Experience() { return HotelExperenceModel::Instance(); }
StarModel& Stars() { return StarModel::Instance(); }
MagicWandModel& Wands() { return MagicWandModel::Instance(); }

BalanceAnswer AddCoins(int id, int count, Reason reason, Announce announce) {
  const HotelWorldConfig* world = HotelConfigManager::Instance().HotelWorldConfigs.Find(&HotelWorldConfig::CoinId, id);
  return world ? Coins().AddCoinByWorldId(world->WorldId, count, reason, announce)
               : Coins().AddCoin(count, reason, announce);
}

constexpr Balance DiamondBalance{
    [] { return Diamonds().DiamondNumber(); },
    [](int count) { Diamonds().SetDiamondNumber(count); },
    [](int, int count, Reason reason, Announce announce) { return Diamonds().AddDiamond(count, reason, announce); },
    [](int count, Reason reason, Announce announce) { return Diamonds().CostDiamond(count, reason, announce); },
};
constexpr Balance CoinBalance{
    [] { return Coins().CoinNumber(); },
    [](int count) { Coins().SetCoin(count); },
    AddCoins,
    [](int count, Reason reason, Announce) { return Coins().CostCoin(count, reason); },
};
constexpr Balance EnergyBalance{
    [] { return Energy().EnergyNumber(); },
    [](int count) { Energy().SetEnergy(count); },
    [](int, int count, Reason reason, Announce) { return Energy().AddEnergy(count, reason); },
    [](int count, Reason reason, Announce) { return Energy().CostEnergy(count, reason); },
};
constexpr Balance StarBalance{
    // not all stars fly, so their counters hear at once
    [] { return Stars().StarNumber(); },
    [](int count) { Stars().SetStarNumber(count); },
    [](int, int count, Reason reason, Announce) { return Stars().AddStar(count, reason); },
    [](int count, Reason reason, Announce announce) { return Stars().CostStar(count, reason, announce); },
};
constexpr Balance ExperienceBalance{
    [] { return Experience().GetExp(); }, [](int count) { Experience().SetExp(count); },
    [](int, int count, Reason reason, Announce) { return Experience().AddExp(count, reason); },
    [](int, Reason, Announce) -> BalanceAnswer { return BalanceAnswer::Unknown; },  // buys nothing
};
constexpr Balance WandBalance{
    [] { return Wands().MagicWandNumber(); },
    [](int count) { Wands().SetMagicWandNumber(count); },
    [](int, int count, Reason reason, Announce announce) { return Wands().AddMagicWand(count, reason, announce); },
    [](int count, Reason reason, Announce announce) { return Wands().CostMagicWand(count, reason, announce); },
};

// None for those that are simply counted.
const Balance* BalanceOf(int id) {
  switch (HotelItemModel::Instance().GetItemTypeById(id)) {
    case eBoosterType::Diamond:
      return &DiamondBalance;
    case eBoosterType::Coin:
      return &CoinBalance;
    case eBoosterType::Energy:
      return &EnergyBalance;
    case eBoosterType::Exp:
      return id == ResourceId::Experience ? &ExperienceBalance : &StarBalance;
    default:
      return id == ResourceId::MagicWand ? &WandBalance : nullptr;
  }
}

void ChangeCount(int id, int change, Reason reason, std::string_view name = "BOOST") {
  auto& items = HotelSave().itemData;
  items.Set(id, Changed(items.Get(id), change));
  LarkmoorBiManager::SendItemChangeEvent(name, change, items.Get(id), reason);
}

void Own(int id, Reason reason) {
  if (HotelSave().itemData.Get(id) < 1) ChangeCount(id, 1, reason);
}

int64_t WorkingTime(const HotelItemConfig& item, int count) {
  constexpr int64_t Century = int64_t(100) * 365 * 24 * 60 * 60;
  return std::min(int64_t(item.Duration) * count, Century) * 1000;
}

const ItemKind* FeatureOf(eBoosterType kind) {
  const auto& kinds = Registered<ItemKind>();
  const auto found = std::ranges::find(kinds, kind, &ItemKind::kind);
  return found == kinds.end() ? nullptr : &*found;
}

BalanceAnswer HandOver(eBoosterType kind, const HotelItemConfig* item, int count, Reason reason) {
  const ItemKind* feature = FeatureOf(kind);
  return item && feature && feature->grant(*item, count, reason) ? BalanceAnswer::Done : BalanceAnswer::Unknown;
}

BalanceAnswer Grant(int id, int count, Reason reason, Announce announce) {
  if (const Balance* balance = BalanceOf(id)) return balance->add(id, count, reason, announce);
  HotelItemModel& items = HotelItemModel::Instance();
  const HotelItemConfig* item = items.GetItemConfigByID(id);
  const eBoosterType kind = items.GetItemTypeById(id);
  switch (kind) {
    case eBoosterType::EnergyInfinite:
      return Energy().SetEnergyUnlimitedTime(WorkingTime(*item, count), reason);
    case eBoosterType::InfinityFlyShoes:
      items.AddInfinityBoosterTime(kind, WorkingTime(*item, count));
      return BalanceAnswer::Done;
    case eBoosterType::MergeDouble:
      return HandOver(kind, item, count, reason);
    case eBoosterType::Furniture:
      Own(id, reason);
      EventDispatcher::DispatchEvent(Events::OnRewardRoomItem, item->SubId);
      return BalanceAnswer::Done;
    case eBoosterType::DecoEffect:
      Own(id, reason);
      EventDispatcher::DispatchEvent(Events::OnRewardDecoEffect, id);
      return BalanceAnswer::Done;
    case eBoosterType::ExhibitionItem:
      Own(id, reason);
      return BalanceAnswer::Done;
    case eBoosterType::Portrait:
      Own(id, reason);
      return HandOver(kind, item, count, reason);
    case eBoosterType::ItemFragments: {
      const ItemData fragments = ItemFragmentSubSystem::Instance().Random({id, count});
      if (fragments.count < 1) return BalanceAnswer::Unknown;
      ChangeCount(fragments.id, fragments.count, reason);
      return BalanceAnswer::Done;
    }
    case eBoosterType::ExhibitionCoin:
      ChangeCount(id, count, reason, "Exhibition");
      EventDispatcher::DispatchEvent(Events::OnUpdateCurrency);
      return BalanceAnswer::Done;
    default:
      break;
  }
  if (IsOutfit(id)) return HandOver(eBoosterType::Fashion, item, count, reason);
  if (FeatureOf(kind)) return HandOver(kind, item, count, reason);
  ChangeCount(id, count, reason);
  return BalanceAnswer::Done;
}

}  // namespace

void HotelItemModel::OnWake() {
  Repeat("boosters", 1, 1, [this] { RemoveEndedBoosters(); });
}

int HotelItemModel::ItemNumber(int id) const {
  const Balance* balance = BalanceOf(id);
  return balance ? balance->number() : HotelSave().itemData.Get(id);
}

void HotelItemModel::SetItemNumber(int id, int count) {
  const Balance* balance = BalanceOf(id);
  if (balance) {
    balance->set(count);
  } else {
    HotelSave().itemData.Set(id, std::max(count, 0));
  }
}

bool HotelItemModel::HasForGood(int id) const {
  if (IsOutfit(id)) {
    const HotelItemConfig* item = GetItemConfigByID(id);
    const auto* outfit = HotelSave().fashionData.fashions.Find(
        [item](const StorageFashionItem& each) { return item && each.id == item->Type; });
    return outfit && outfit->timestamp < 0;
  }
  switch (GetItemTypeById(id)) {
    case eBoosterType::Furniture:
    case eBoosterType::DecoEffect:
    case eBoosterType::ExhibitionItem:
      return ItemNumber(id) > 0;
    case eBoosterType::Portrait:  // most are earned by playing
      return HotelSave().gameProfileData.unlockIconMap.Has(GetItemConfigByID(id)->SubId);
    default:
      return false;
  }
}

bool HotelItemModel::AffordItem(int id, int count) const {
  const bool free = BalanceOf(id) == &EnergyBalance && Energy().IsEnergyUnlimited();
  return count >= 0 && (free || ItemNumber(id) >= count);
}

int HotelItemModel::BalanceIdOf(int id) const {
  switch (GetItemTypeById(id)) {
    case eBoosterType::Diamond:
      return ResourceId::Diamond;
    case eBoosterType::Coin:
      return ResourceId::Coin;
    case eBoosterType::Energy:
      return ResourceId::Energy;
    case eBoosterType::EnergyInfinite:
      return ResourceId::infinity_energy;
    case eBoosterType::Exp:
      return id == ResourceId::Experience ? id : ResourceId::Star;
    default:
      return id;
  }
}

BalanceAnswer HotelItemModel::AddItem(int id, int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const BalanceAnswer answer = MayAdd(count) ? Grant(id, count, reason, announce) : BalanceAnswer::NoAmount;
  if (answer && announce == Announce::Now) {
    EventDispatcher::DispatchEvent(Events::CHANGE_ITEM, id, ItemNumber(id), count);
  }
  return answer;
}

BalanceAnswer HotelItemModel::CostItem(int id, int count, const ItemChangeReasonArgs& reason, Announce announce) {
  const Balance* balance = BalanceOf(id);
  const BalanceAnswer answer = balance ? balance->cost(count, reason, announce) : MayCost(count, ItemNumber(id));
  if (!answer) return answer;
  if (!balance) ChangeCount(id, -count, reason);
  if (announce == Announce::Now) {
    EventDispatcher::DispatchEvent(Events::CHANGE_ITEM, id, ItemNumber(id), -count);
  }
  EventDispatcher::DispatchEvent(Events::CHANGE_ITEM_USE, id);
  return answer;
}

int64_t HotelItemModel::GetInfinityBoosterTime(eBoosterType kind) const {
  return std::max<int64_t>(0, HotelSave().infinityBoosts.Get(int(kind)) - APIManager::Instance().GetServerTime());
}

int64_t HotelItemModel::AddInfinityBoosterTime(eBoosterType kind, int64_t more) {
  const int64_t end = APIManager::Instance().GetServerTime() + GetInfinityBoosterTime(kind) + more;
  HotelSave().infinityBoosts.Set(int(kind), end);
  return end;
}

void HotelItemModel::RemoveEndedBoosters() {
  auto& ends = HotelSave().infinityBoosts;
  for (const auto [kind, end] : ends) {
    if (end <= APIManager::Instance().GetServerTime()) ends.Remove(kind);
  }
}

eBoosterType HotelItemModel::ConvertNormalToInfinity(eBoosterType kind) {
  switch (kind) {
    case eBoosterType::MoveSpeedAddition:
      return eBoosterType::InfinityFlyShoes;
    case eBoosterType::WorkTimeAddition:
      return eBoosterType::InfinitySandglass;
    case eBoosterType::CoinAddition:
      return eBoosterType::InfinityDoublecoins;
    default:
      return eBoosterType::None;
  }
}

const HotelItemConfig* HotelItemModel::GetItemConfigByID(int id) const {
  return HotelConfigManager::Instance().GetData_ItemsConfig(id);
}

eBoosterType HotelItemModel::GetItemTypeById(int id) const {
  const HotelItemConfig* item = GetItemConfigByID(id);
  return item ? Type2Booster(item->Type) : eBoosterType::None;
}

eBoosterType HotelItemModel::Type2Booster(int type) {
  switch (type) {
    case 1:
      return eBoosterType::Diamond;
    case 2:
      return eBoosterType::Coin;
    case 3:
      return eBoosterType::Energy;
    case 4:
      return eBoosterType::EnergyInfinite;
    case 5:
    case 99:
      return eBoosterType::Exp;
    case 6:
      return eBoosterType::ActivityToken;
    case 10:
      return eBoosterType::MoveSpeedAddition;
    case 11:
      return eBoosterType::WorkTimeAddition;
    case 12:
      return eBoosterType::CoinAddition;
    case 13:
      return eBoosterType::ResetPatient;
    case 14:
      return eBoosterType::FinishNow;
    case 15:
      return eBoosterType::InfinityFlyShoes;
    case 16:
      return eBoosterType::ExhibitionCoin;
    case HotelItemConfig::ShowroomPiece:
      return eBoosterType::ExhibitionItem;
    case 20:
      return eBoosterType::Fashion;
    case 21:
      return eBoosterType::ItemFragments;
    case 102:
      return eBoosterType::Furniture;
    case 103:
      return eBoosterType::DecoEffect;
    case 104:
      return eBoosterType::Portrait;
    case 200:
      return eBoosterType::MergeDouble;
    case 500:
      return eBoosterType::EasterEgg;
    case 501:
      return eBoosterType::PlumbingStar;
    case 502:
      return eBoosterType::BattlePassCoin;
    default:
      return eBoosterType::None;
  }
}

bool HotelItemModel::IsUnlock(int id) const {
  const HotelItemConfig* item = GetItemConfigByID(id);
  return item && StorageManager::Instance().GetStorage<StorageHome>().unlockNodeCount >= item->UnlockLevel;
}

SpritePtr HotelItemModel::GetItemSprite(int id) const {
  if (id == AnyCoin) {
    const int world = WalletHooks::LatestWorld();
    const HotelWorldConfig* row = HotelConfigManager::Instance().HotelWorldConfigs.Find(world);
    if (row) id = row->CoinId;
  }
  const HotelItemConfig* item = GetItemConfigByID(id);
  if (!item) Log::Warning("there is no item " + std::to_string(id));
  return item ? ConfigSprite(item->Picture()) : nullptr;
}

std::string HotelItemModel::ParseRewardNumText(const HotelItemConfig* item, int count) {
  if (!item) return {};
  const bool lasts = Type2Booster(item->Type) == eBoosterType::EnergyInfinite;
  return lasts ? CommonUtils::GetInfinityEnergyNumText(count) : Format("x{0}", count);
}

}  // namespace larkmoor
