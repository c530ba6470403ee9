/*
 * Runs a daily list of gifts whose id, position and opening time live in the hotel save.
 * UpdateRVShopState begins a new list once the old one's day is over, and Current steps from the
 * saved position to the first entry that can be taken. Collect settles that entry's price, after
 * which RVShopFinishItem moves the position on and tells the listeners. A purchase is recorded by
 * the store callback from OnWake instead of by Collect.
 */
#include "game/ads/DailyRVModel.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/ads/AdTaskDay.h"
#include "game/ads/CoolingTimeManager.h"
#include "game/config/AdConfigManager.h"
#include "game/config/ItemTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/AdEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using CoolingTimeManager::CDType;

constexpr char PopupPause[] = "MONETIZATION_AD_EVENT_PLACEMENT_R_TV_REWARD";

StorageAdDataNew& List() { return HotelSave().adData; }
const RVshopList* Row() { return AdConfigManager::Instance().Shop(); }

}  // namespace

// So the entry is taken together with its goods, also when those come after a restart.
void DailyRVModel::OnWake() {
  StoreModel::Instance().AddOnGetIPARewardCallback(
      {this,
       [this](const HotelShopConfig& sold, const std::string&) {
         const RVshopResource* entry = Current();
         // For a purchase ConsumeAmount is the shop id of the product, not a quantity, so the sale
         // of another product leaves the list alone.
         if (entry && entry->ConsumeType == RVshopResource::ForPurchase && entry->ConsumeAmount == sold.Id)
           RVShopFinishItem(CurRvShopElementIdx(), List().rVShopOpenTime);
       }},
      eProductType::Any);
}

bool DailyRVModel::GetOpenStatus() const {
  return Row() && Row()->HaveAds && UnlockManager::IsOpen(UnlockManager::MergeUnlockType::AdTask);
}

int DailyRVModel::SecondsLeft() const {
  // The end is the midnight after the opening day, not 24 hours after the opening: a list opened
  // at 22:00 has 3,600 seconds left at 23:00. Without a list, today counts as the opening day.
  const Moment opened = List().curRVShopListID != 0 ? List().rVShopOpenTime.When() : DeviceNow();
  return int(SecondsUntil(LocalDays::At(LocalDays::Of(opened) + 1), DeviceNow()));
}

void DailyRVModel::UpdateRVShopState() {
  if (!GetOpenStatus()) return;
  // Id 0 means that no list has begun; the first is then made at once, without the reset that
  // belongs to the turn of a day.
  if (List().curRVShopListID != 0) {
    if (SecondsLeft() > 0) return;
    AdTaskDay::Reset();
  }
  RefreshRVShopList();
}

void DailyRVModel::RefreshRVShopList() {
  AdConfigManager::Instance().UseCache();
  StorageAdDataNew& list = List();
  list.curRVShopListID = Row() ? Row()->Id : 0;
  list.curRVShopListIndex = 0;
  list.rVShopOpenTime = DeviceNow();
  list.curRVShopGotRecord.Clear();
  list.lastRVShopPopupTime = 0;
  // A pause begun under the old list would otherwise keep CanShowUI from opening the window for
  // the new one.
  CoolingTimeManager::RemoveCooling(CDType::LossTime, PopupPause);
  const auto entries = GetCurRVShopList();
  // An unusable entry is only logged. It keeps its place in the list, and CurRvShopElementIdx
  // steps over it.
  for (size_t i = 0; i < entries.size(); ++i) {
    if (!CanBeTaken(entries[i]))
      Log::Warning(Format("Check unknown rv shop list reward list {0} index {1}", *list.curRVShopListID, i));
  }
  // Sent last, so that listeners find the new id, position and opening time in the save.
  EventDispatcher::DispatchEvent(Events::M3_RV_SHOP_REFRESH);
}

std::vector<const RVshopResource*> DailyRVModel::GetCurRVShopList() const {
  const AdConfigManager& tables = AdConfigManager::Instance();
  // The saved id goes first, so a list in progress keeps its entries even if Row() now gives
  // another row. Row() stands in when the table has no such id.
  const RVshopList* row = tables.RVshopListList.Find(List().curRVShopListID);
  if (!row) row = Row();
  std::vector<const RVshopResource*> entries;
  if (!row) return entries;
  // An id that isn't found stays as null instead of being dropped, because the saved index and
  // record count positions in this list.
  for (const int id : row->List) entries.push_back(tables.RVshopResourceList.Find(id));
  return entries;
}

// The check for an empty RewardID is also what lets GetCurrentRewardIcon call front() on an entry
// from Current.
bool DailyRVModel::CanBeTaken(const RVshopResource* entry) {
  if (!entry || entry->RewardType != RVshopResource::Items || entry->RewardID.empty()) return false;
  const int price = entry->ConsumeType;
  return price == RVshopResource::ForVideo || price == RVshopResource::ForFree || price == RVshopResource::ForPurchase;
}

// With a saved index of 1 and entry 1 unusable this gives 2, and the save keeps its 1. When
// nothing is left the result is at least the list's size, which Current turns into null.
int DailyRVModel::CurRvShopElementIdx() const {
  const auto entries = GetCurRVShopList();
  int index = std::max(0, *List().curRVShopListIndex);
  while (index < std::ssize(entries) && !CanBeTaken(entries[index])) ++index;
  return index;
}

const RVshopResource* DailyRVModel::Current() const {
  const auto entries = GetCurRVShopList();
  const int index = CurRvShopElementIdx();
  return index < std::ssize(entries) ? entries[index] : nullptr;
}

bool DailyRVModel::GetCurrentRewardEnable() const {
  const RVshopResource* entry = Current();
  if (!entry) return false;
  // A purchase gives false here, so ShouldAutoPopAdTask doesn't open the window for an entry that
  // costs money.
  if (entry->ConsumeType != RVshopResource::ForVideo) return entry->ConsumeType == RVshopResource::ForFree;
  return AdLogicManager::Instance().ShouldShowRV(eAdReward::E_AdTaskNew, false);
}

SpritePtr DailyRVModel::GetCurrentRewardIcon() const {
  const RVshopResource* entry = Current();
  return entry ? Rewards::Icon(entry->RewardID.front()) : nullptr;
}

bool DailyRVModel::Collect(Vec2 from, Callback<bool> then) {
  const RVshopResource* entry = Current();
  if (!entry || collecting_ || !GetOpenStatus()) return false;
  // Both are taken at the tap, because a new list may have begun by the time the video or purchase
  // is answered.
  const int index = CurRvShopElementIdx();
  const int64_t listStart = List().rVShopOpenTime;
  const Callback<bool> paid(this, [=, this](bool got) {
    // Cleared before `then` is called, so that `then` may start the next Collect.
    collecting_ = false;
    if (!got) return then(false);
    if (entry->ConsumeType == RVshopResource::ForVideo) LarkmoorBiManager::SendGameEvent(GameEventRvrewardRvCount);
    // Calling RVShopFinishItem here as well would count and record the same purchase twice.
    if (entry->ConsumeType == RVshopResource::ForPurchase) return then(true);  // the store has given its goods
    RVShopFinishItem(index, listStart);
    const Rewards::Items items = ItemData::Zip(entry->RewardID, entry->Amount);
    const RewardOrigin origin = AdTaskDay::Origin(items.empty() ? ItemData{} : items.front());
    Rewards::GiveInChest(items, origin, ChestType::Purple, [then] { then(true); });
  });

  // Nothing to wait for: `paid` runs before Collect returns, and the entry is recorded before its
  // chest opens.
  if (entry->ConsumeType == RVshopResource::ForFree) {
    paid(true);
    return true;
  }
  if (entry->ConsumeType == RVshopResource::ForPurchase) {
    StoreModel::Instance().Purchase(entry->ConsumeAmount, from, paid);
    return collecting_ = true;
  }
  // If no video starts the flag stays false, and the next tap can try again.
  return collecting_ = AdLogicManager::Instance().TryShowRewardedVideo(eAdReward::E_AdTaskNew, paid);
}

// A list that has begun since the tap keeps its first entry.
void DailyRVModel::RVShopFinishItem(int elementIdx, int64_t listStart) {
  LarkmoorBiManager::SendGameEvent(GameEventRvrewardCount);
  // Finishing entry 2 moves the index to 3. If the list was replaced meanwhile, the opening times
  // differ and only the two events go out.
  if (List().rVShopOpenTime == listStart) {
    List().curRVShopGotRecord.Add(elementIdx);
    List().curRVShopListIndex = elementIdx + 1;
  }
  EventDispatcher::DispatchEvent(Events::RV_SHOP_DATA_CHANGE);
}

bool DailyRVModel::ShouldAutoPopAdTask() {
  // Yesterday's list must be replaced before it is judged. AutoPop comes last, so it isn't asked
  // when there is nothing to take.
  UpdateRVShopState();
  return GetOpenStatus() && GetCurrentRewardEnable() && AdTaskDay::AutoPop(Window);
}

bool DailyRVModel::CanShowUI() {
  UpdateRVShopState();
  if (!SceneFsm::IsInHome() || !GetOpenStatus() || IsRewardOver()) return false;
  if (CoolingTimeManager::IsCooling(CDType::LossTime, PopupPause)) return false;
  // The pause begins before the window is opened, so an attempt that opens nothing uses it too.
  // RvshopCD is in seconds: 600 becomes 600,000 milliseconds. GetOpenStatus has already made sure
  // that Row() isn't null.
  CoolingTimeManager::UpdateCoolTime(CDType::LossTime, PopupPause, Utils::TotalMilliseconds(),
                                     Row()->RvshopCD * 1000LL);
  return bool(UIManager::Instance().OpenWindow(Window));
}

}  // namespace larkmoor
