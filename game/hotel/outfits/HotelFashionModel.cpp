/*
 * Keeps the outfits in the hotel save: a record for each one ever given, with the moment it ends,
 * and the one that each of the two wears. Outfits come in through AddFashion, called by the item
 * kind registered below, so that a purchase and a reward take the same way. Expiry has no step of
 * its own: TimeLeft takes an outfit off when it finds its time over, and the repeated TimeCheck
 * calls it for that effect. Whoever asks about ownership or the figure's template passes through
 * TimeLeft too.
 */
#include "game/hotel/outfits/HotelFashionModel.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/config/TableCheck.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/TimeText.h"
#include "game/hotel/outfits/FashionTables.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

// Stands in the timestamp in place of an end; AddFashion and TimeLeft know it by its being below
// 0.
constexpr Moment ForGood(seconds(-1));
constexpr int FirstOutfitItem = 700, LastOutfitItem = 799;

StorageFashion& Data() { return HotelSave().fashionData; }

StorageFashionItem* GetItemData(int id) {
  return Data().fashions.Find([id](const StorageFashionItem& item) { return item.id == id; });
}

// 0 if nothing special is worn, and for staff who have no outfits.
int WornBy(EmployeeType staff) {
  if (staff == EmployeeType::WAITER) return Data().avatar0;
  return staff == EmployeeType::RECEPTIONIST ? int(Data().avatar1) : 0;
}

}  // namespace

void HotelFashionModel::OnWake() {
  Repeat("time", 1, 1, [this] { TimeCheck(); });
}

void HotelFashionModel::AddFashion(int id, int duration) {
  StorageFashionItem* outfit = GetItemData(id);
  if (!outfit) {
    outfit = &Data().fashions.Add();
    outfit->id = id;
  }
  // What is owned for good can't be cut short by a later gift for a while, nor is it marked as new
  // again.
  if (outfit->timestamp < 0) return;
  // Counts from now and replaces what was left: with 600 seconds to go, a gift of 3600 ends in
  // 3600 seconds, not 4200.
  outfit->timestamp = duration < 1 ? ForGood : DeviceNow() + seconds(duration);
  outfit->isNew = true;
}

bool HotelFashionModel::IsForSale(int id) {
  const HotelFashionConfig* row = GetConfig(id);
  // An outfit whose time has run out is no longer owned, so the wardrobe sells it again.
  return row && FashionOrigin(row->Origin) == FashionOrigin::Wardrobe && ItemOf(id) && !IsOwned(id);
}

BalanceAnswer HotelFashionModel::Buy(int id) {
  // Also makes sure that there is an item, which the next lines rely on.
  if (!IsForSale(id)) return BalanceAnswer::Unknown;
  constexpr auto Reason = BiEventBellcrest::ItemChangeReason::ShopSale;
  const HotelItemConfig& item = *ItemOf(id);
  HotelItemModel& items = HotelItemModel::Instance();
  const BalanceAnswer paid = items.CostItem(ResourceId::Diamond, item.CostDiamond, Reason);
  // Adding the item leads to AddFashion through its item kind, so nothing else has to be written
  // here.
  return paid ? items.AddItem(item.Id, 1, Reason) : paid;
}

void HotelFashionModel::TakeOn(EmployeeType staff, int id) {
  if (staff == EmployeeType::WAITER) Data().avatar0 = id;
  if (staff == EmployeeType::RECEPTIONIST) Data().avatar1 = id;
  // Sent after the save is changed, as listeners read it back to dress the figure. It goes out for
  // other staff as well, although nothing was stored for them.
  GameEventDispatcher::Instance().Dispatch(FashionEventConst::TakeOn, staff, id);
}

std::string HotelFashionModel::GetSpineName(EmployeeType staff) {
  TimeLeft(WornBy(staff));  // it may have run out while the game was closed
  // WornBy is asked again because the line above may just have set it to 0.
  if (const HotelFashionConfig* row = GetConfig(WornBy(staff))) return row->Spine;
  return staff == EmployeeType::WAITER ? "waiter" : staff == EmployeeType::RECEPTIONIST ? "receptionist" : "";
}

bool HotelFashionModel::IsOwned(int id) {
  StorageFashionItem* outfit = GetItemData(id);
  // TimeLeft returns 0 for an outfit owned for good, so that case has to be tested apart.
  return outfit && (outfit->timestamp.When() == ForGood || TimeLeft(*outfit) > 0);
}

bool HotelFashionModel::IsOn(int id) const {
  const HotelFashionConfig* row = GetConfig(id);
  return row && WornBy(EmployeeType(row->CanEquip)) == id;
}

int64_t HotelFashionModel::TimeLeft(int id) {
  StorageFashionItem* outfit = GetItemData(id);
  return outfit ? TimeLeft(*outfit) : 0;
}

int64_t HotelFashionModel::TimeLeft(StorageFashionItem& outfit) {
  // Covers those owned for good, whose timestamp is -1.
  if (outfit.timestamp <= 0) return 0;
  const int64_t left = SecondsUntil(outfit.timestamp.When(), DeviceNow());
  if (left > 0) return left;
  outfit.isNew = false;
  // The record stays with its old end, so this runs at each later check too; IsOn keeps the event
  // from being sent again. TakeOn stores the 0 before it tells anybody, so a listener that asks
  // for the figure doesn't come back here for the same outfit.
  if (IsOn(outfit.id)) TakeOn(EmployeeType(GetConfig(outfit.id)->CanEquip), 0);
  return 0;
}

std::string HotelFashionModel::TimeLeftString(int id) {
  const int64_t left = TimeLeft(id);
  // The formatter takes milliseconds.
  return left > 0 ? CommonUtils::FormatLongToTimeStr(left * 1000) : "";
}

void HotelFashionModel::TimeCheck() {
  for (StorageFashionItem& outfit : Data().fashions) TimeLeft(outfit);
}

const HotelFashionConfig* HotelFashionModel::GetConfig(int id) {
  return FashionConfigManager::Instance().FashionConfigList.Find(id);
}

std::vector<const HotelFashionConfig*> HotelFashionModel::GetConfigs(EmployeeType staff) {
  return FashionConfigManager::Instance().FashionConfigList.FindAll(&HotelFashionConfig::CanEquip, int(staff));
}

const HotelItemConfig* HotelFashionModel::ItemOf(int id) {
  for (const HotelItemConfig& item : RavadIvodConfigManager::Instance().ItemsList) {
    // An item 705 of type 120 brings outfit 120. Both conditions count, and the first match wins.
    if (item.Type == id && item.Id >= FirstOutfitItem && item.Id <= LastOutfitItem) return &item;
  }
  return nullptr;
}

int HotelFashionModel::UnseenCount() const {
  int count = 0;
  for (const StorageFashionItem& outfit : Data().fashions) count += outfit.isNew ? 1 : 0;
  return count;
}

void HotelFashionModel::RedClear() {
  for (StorageFashionItem& outfit : Data().fashions) outfit.isNew = false;
}

REGISTER(ItemKind, eBoosterType::Fashion, [](const HotelItemConfig& item, int, const ItemChangeReasonArgs&) {
  HotelFashionModel::Instance().AddFashion(item.Type, item.Duration);
  return true;
});

REGISTER(DebugCfg, DebugTab::Hotel, "获得时装", "give outfit", "outfit, seconds", [](DebugCall& call) {
  if (!HotelFashionModel::GetConfig(call.Int(1))) call.Refuse("there is no such outfit");
  // Without the second argument the duration is 0, which gives the outfit for good.
  HotelFashionModel::Instance().AddFashion(call.Int(1), call.Int(2, 0));
  call.CloseMenu();
});

CHECK_TABLES(Outfits) {
  Each(FashionConfigManager::Instance().FashionConfigList, [&](const HotelFashionConfig& outfit) {
    Text(outfit.Name);
    Text(outfit.Hint);
    Picture(outfit.Icon);
    Figure(outfit.Spine);
    Window("Character/" + outfit.Spine);
    Need(outfit.CanEquip == 0 || outfit.CanEquip == 1, "only the waiter and the receptionist have outfits");
    const HotelItemConfig* item = HotelFashionModel::ItemOf(outfit.Id);
    Need(item, "no item brings it");
    // A reward may cost nothing, but the wardrobe shows and charges the item's price.
    Need(!item || FashionOrigin(outfit.Origin) != FashionOrigin::Wardrobe || item->CostDiamond > 0, "it has no price");
    // The item carries the outfit's id as its type, so an id that already stands for another kind
    // would be taken for that.
    Need(outfit.Id > 100 && HotelItemModel::Type2Booster(outfit.Id) == eBoosterType::None,
         "its id is the type of another kind of item");
  });
}

}  // namespace larkmoor
