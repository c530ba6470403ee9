/*
 * Keeps the piggy bank's run in the hotel save and moves it through the banks of the player's
 * group. Merges, filled orders and decorations raise a bank's accumulated total; ShowPending later
 * brings the shown amount up to it. Once shown and pending diamonds reach RewardDown the bank can
 * be bought: Bind writes the amount into the order, and OnBought moves the run on to the next
 * bank. GetConfig and Data give null when there is no bank, and the other methods lean on that.
 */
#include "game/events/piggy_bank/PiggyBankActivityModel.h"

#include <algorithm>

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/remote/PiggyBankConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/core/events/RewardEvents.h"
#include "game/home/rooms/Decorating.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageActivityPiggyBank.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using Bank = PiggyBankActivityModel::Bank;

const PiggyBankConfigManager& Tables() { return PiggyBankConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityPiggyBank; }
PiggyBankActivityModel& Piggy() { return PiggyBankActivityModel::Instance(); }

// The banks that the player's group is offered, in their order.
std::vector<int> Chain() {
  // Without a group or its list the chain is empty. Otherwise a bank must reach the larger of the
  // two ids: with 2 and 3, banks 3, 4 and 5 are offered. Sorting matters, as MoveOn takes the
  // first one that fits.
  const auto* group = Tables().Group();
  const auto* list = group ? Tables().PiggyListList.Find(group->PiggyId) : nullptr;
  std::vector<int> ids;
  for (const Bank& bank : Tables().ActivityConfigList) {
    if (list && bank.Id >= std::max(list->PiggyConfigId, group->PiggyId)) ids.push_back(bank.Id);
  }
  std::ranges::sort(ids);
  return ids;
}

// Only banks that were known when the run began take part in it.
void MoveOn(StorageActivityPiggyBank& run) {
  for (const int id : Chain()) {
    // Moves upwards only. With a chain of 2, 3, 5 and bank 3 at present, 5 is next, provided
    // openState knows it.
    if (id <= CommonUtils::Parse<int>(*run.nowDataId) || !run.openState.Get(std::to_string(id))) continue;
    run.nowDataId = std::to_string(id);
    return;
  }
  // nowDataId keeps the last bank, but from here on GetConfig returns null and the event counts as
  // closed.
  run.isFinishAll = true;
}

int CountOf(PiggyBankActivityModel::Condition done) {
  const auto& counters = MergeManager::Instance().counters;
  if (done == PiggyBankActivityModel::Orders) return counters.GetFinishTaskCount();
  return done == PiggyBankActivityModel::Merges ? counters.GetMergeCount() : counters.GetDecoCount();
}

int RandomDrop(const Bank& bank) {
  const auto& range = bank.RandomDropDiamond;
  // A range that isn't a pair drops nothing. Equal or descending bounds skip the dice and give the
  // first one.
  if (range.size() != 2) return 0;
  return range[0] < range[1] ? int(GameRandom().Int(range[0], range[1])) : range[0];
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_PIGGYBANK", LiveEvent::Of<PiggyBankActivityModel>);

REGISTER(
    ProductKind, .type = eProductType::PiggyBank,
    .bind = [](const HotelShopConfig& row, ShopOrder& order) { return Piggy().Bind(row, order); },
    .grant = [](const ShopOrder& order) { return Piggy().OnBought(order), true; },
    .show =
        [](const ShopOrder&, const std::vector<ItemData>& got) {
          UIManager::Instance().OpenWindow(PiggyBankWindows::Reward, UIWindowType::Fixed,
                                           {got.empty() ? 0 : got[0].count});
        });

void PiggyBankActivityModel::OnWake() {
  const auto dropFor = [this](Condition done) {
    return [this, done] {
      // Called without an amount, which means a random drop.
      if (IsArrivedCondition(done)) AddAccumulateRandomDiamondData();
    };
  };
  GameEventDispatcher& events = GameEventDispatcher::Instance();
  events.AddListener(MergeEvent::MERGED, this, dropFor(Merges));
  events.AddListener(MergeEvent::ORDER_FILLED, this, dropFor(Orders));
  events.AddListener(Decorating::DECORATED, this, dropFor(Decorations));
}

bool PiggyBankActivityModel::IsActivityOpened() const { return CurrentRun::IsActivityOpened() && GetConfig(); }
bool PiggyBankActivityModel::IsActivityInReward() const {
  // CanBeBought must come before the dereference: it is false when there is no data.
  return CurrentRun::IsActivityInReward() && CanBeBought() && !Data()->letGo;
}

StorageActivityPiggyBank& PiggyBankActivityModel::Run() const {
  StorageActivityPiggyBank& run = RecordIn(Runs());
  // True for a run that is still fresh. All banks of the table are noted in openState first,
  // because MoveOn passes over those that aren't there.
  if (run.nowDataId->empty() && !run.isFinishAll) {
    for (const Bank& bank : Tables().ActivityConfigList) run.openState.Set(std::to_string(bank.Id), true);
    MoveOn(run);
  }
  return run;
}

const Bank* PiggyBankActivityModel::GetConfig() const {
  if (!HasRun() || Run().isFinishAll) return nullptr;
  return Tables().ActivityConfigList.Find(CommonUtils::Parse<int>(*Run().nowDataId));
}

// A bank's life begins when it is first looked at while the event is open.
StorageActivityPiggyBankOneData* PiggyBankActivityModel::Data() const {
  const Bank* bank = GetConfig();
  if (!bank) return nullptr;
  auto* data = Run().allPiggyBankData.Find(Run().nowDataId);
  // Once the event is closed, a bank that was never looked at stays null instead of getting a new
  // life.
  if (data || !CurrentRun::IsActivityOpened()) return data;
  data = &Run().allPiggyBankData.GetOrAdd(Run().nowDataId);
  data->endTimestamp = EndOfLife(*bank);
  return data;
}

int64_t PiggyBankActivityModel::EndOfLife(const Bank& bank) const {
  // A bank never outlives the event: with an hour to live and 20 minutes of the event left, it
  // gets 20 minutes.
  return std::min(Activity::Now() + bank.LiveTime * Activity::Second, EndTime());
}

int PiggyBankActivityModel::Diamonds() const { return Data() ? *Data()->diamondData : 0; }
int PiggyBankActivityModel::Pending() const {
  // diamondAccumulateData is the whole total, not the surplus: 26 accumulated and 20 shown leave 6
  // pending.
  return Data() ? std::max(Data()->diamondAccumulateData - Diamonds(), 0) : 0;
}
// Pending diamonds count here, while IsFull looks only at those already shown.
bool PiggyBankActivityModel::CanBeBought() const { return Data() && Diamonds() + Pending() >= GetConfig()->RewardDown; }
bool PiggyBankActivityModel::IsFull() const { return Data() && Diamonds() >= GetConfig()->RewardUp; }

int64_t PiggyBankActivityModel::GetOneDataEndTime() const {
  return Data() ? std::max<int64_t>(std::min<int64_t>(Data()->endTimestamp, EndTime()) - Activity::Now(), 0) : 0;
}

std::string PiggyBankActivityModel::GetCurrentPrice() const {
  const Bank* bank = GetConfig();
  if (!bank) return {};
  const std::string price = StoreModel::Instance().GetPriceText(bank->ShopItemId);
  // The store's price goes first; the table's own text stands in while the store has none.
  return price.empty() ? bank->CurPrice : price;
}

bool PiggyBankActivityModel::IsArrivedCondition(Condition done) const {
  if (!IsActivityOpened()) return false;
  const std::vector<int>& rule = GetConfig()->Condition;  // which action, and after how many of them
  // A rule of {3, 5} drops after the 5th, 10th and 15th merge. The test for more than 0 is needed
  // because 0 % 5 is 0 as well.
  return rule.size() == 2 && rule[0] == done && rule[1] > 0 && CountOf(done) > 0 && CountOf(done) % rule[1] == 0;
}

int PiggyBankActivityModel::AddAccumulateRandomDiamondData(int addNum) {
  if (!Data()) return 0;
  const int before = Diamonds() + Pending();
  // Capped at RewardUp, and the return value is what fitted in: at 95 of 100, a drop of 10 stores
  // 100 and returns 5.
  Data()->diamondAccumulateData =
      std::min(before + (addNum ? addNum : RandomDrop(*GetConfig())), GetConfig()->RewardUp);
  return Data()->diamondAccumulateData - before;
}

void PiggyBankActivityModel::ShowPending() {
  if (Pending() == 0) return;
  // Brings the shown amount level with the total, so Pending is 0 afterwards and a second call
  // does nothing.
  Data()->diamondData += Pending();
  EventDispatcher::DispatchEvent(Events::HOTEL_PIGGYBANK_ADD);
}

int PiggyBankActivityModel::TakeLastShown() {
  if (!Data()) return 0;
  const int last = Data()->lastDiamondData;
  Data()->lastDiamondData = Diamonds();
  return last;
}

// IsExpired guards the dereference at the end: without data the time left is 0, which counts as
// expired.
bool PiggyBankActivityModel::NeedsIntroduction() const { return !IsExpired() && !IsFull() && !Data()->oldManOpenState; }

void PiggyBankActivityModel::GiveFreeDiamond() {
  if (!Data() || Data()->oldManOpenState) return;
  Data()->oldManOpenState = true;
  // An amount of 0 would be taken as a random drop, so a bank without a starting gift must skip
  // the call.
  if (GetConfig()->RewardBegin > 0) AddAccumulateRandomDiamondData(GetConfig()->RewardBegin);
  ShowPending();
}

void PiggyBankActivityModel::RefreshNowPiggyBank() {
  if (!Data()) return;
  if (!IsActivityOpened()) {
    // With the event over there is no new life: letGo makes IsActivityInReward false, and the bank
    // is no longer shown.
    Data()->letGo = true;
    return;
  }
  const Bank& bank = *GetConfig();
  if (bank.IsTimeoutClear)
    Data()->lastDiamondData = Data()->diamondAccumulateData = Data()->diamondData = bank.RewardBegin;
  Data()->endTimestamp = EndOfLife(bank);
}

void PiggyBankActivityModel::SelectNextConfigId() {
  if (HasRun()) MoveOn(Run());
}

bool PiggyBankActivityModel::Bind(const HotelShopConfig& row, ShopOrder& order) const {
  if (!IsShown() || !CanBeBought() || GetConfig()->ShopItemId != row.Id) return false;
  // The order takes the pending diamonds too, so the player gets them even if they were not shown
  // yet.
  order.SetGoods({{ResourceId::Diamond, Diamonds() + Pending()}});
  // Remembers which run the order belongs to, since another may be current when it is granted.
  order.note = StorageKey();
  return true;
}

// The diamonds travel with the order, so they arrive even if the run is long over.
void PiggyBankActivityModel::OnBought(const ShopOrder& order) {
  StorageActivityPiggyBank* run = Runs().Find(order.note);
  const Bank* bank = run ? Tables().ActivityConfigList.Find(CommonUtils::Parse<int>(*run->nowDataId)) : nullptr;
  // Moves on only if the bank in place still sells this item. An order reported again after the
  // move changes nothing, unless the next bank has the same shop item.
  if (bank && bank->ShopItemId == order.shopId) MoveOn(*run);
}

REGISTER(DebugCfg, DebugTab::PiggyBank, "小猪存钱罐\n清空存钱罐活动数据", "clear piggy banks", "",
         [](DebugCall&) { Runs().Clear(); });
REGISTER(DebugCfg, DebugTab::PiggyBank, "小猪存钱罐\n直接选下一只猪", "next piggy bank", "",
         [](DebugCall&) { Piggy().SelectNextConfigId(); });
REGISTER(DebugCfg, DebugTab::PiggyBank, "小猪存钱罐\n增加钻石进度", "feed piggy bank", "diamonds; none: by chance",
         [](DebugCall& call) {
           if (!Piggy().IsActivityOpened()) call.Refuse("it isn't open");
           if (call.Int(1, 0) < 0) call.Refuse("that is no amount");
           // The default of 0 passes through as a random drop, and RewardUp caps any amount.
           Piggy().AddAccumulateRandomDiamondData(call.Int(1, 0));
           Piggy().ShowPending();
         });
REGISTER(DebugCfg, DebugTab::PiggyBank, "小猪存钱罐\nN秒后进入展示期", "end piggy bank", "seconds",
         [](DebugCall& call) {
           const int seconds = call.Int(1);
           // Looks the run up directly, without Run(), so the command starts neither a run nor a
           // bank that isn't there.
           StorageActivityPiggyBank* run = Runs().Find(Piggy().StorageKey());
           StorageActivityPiggyBankOneData* bank = run ? run->allPiggyBankData.Find(run->nowDataId) : nullptr;
           if (!bank) call.Refuse("there is none");
           bank->endTimestamp = Activity::Now() + seconds * Activity::Second;
         });
REGISTER(DebugCfg, DebugTab::PiggyBank, "是否拉到活动数据", "show piggy bank", "", [](DebugCall& call) {
  call.Show(Piggy().IsActivityOpened() ? "小猪存钱罐活动配置拉到了" : "小猪存钱罐活动配置没拉到");
});
REGISTER(DebugCfg, DebugTab::PiggyBank, "查看分组", "show piggy group", "", [](DebugCall& call) {
  // Shows -1 when the player has no group.
  call.Show(Format("groupId:{0}", Tables().Group() ? Tables().Group()->UserGroup : -1));
});

}  // namespace larkmoor
