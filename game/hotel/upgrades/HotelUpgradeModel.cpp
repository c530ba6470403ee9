/*
 * Joins the table rows of one map, grouped by facility and sorted by level, with the saved entries
 * of the same ids. Init has to run first, as it fills the rows and registers the tick and the
 * level event. StartUpgrade pays and saves the start; the tick calls SpeedUp when the time is up,
 * which raises the level and queues the id in LstUpgradeOK, the list that the delivery window
 * shows and clears. Won levels unlock facilities, and a changed situation can lead to a new
 * recommendation.
 */
#include "game/hotel/upgrades/HotelUpgradeModel.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/TickManager.h"
#include "game/core/events/HotelEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"

namespace larkmoor {
namespace {

constexpr double RightOfWay = 1;  // seconds in which whatever else the home has to show may begin first

// The facility that makes an item, and where in its lists the item stands.
struct Maker {
  const ToolsAreaConfig* tool = nullptr;
  size_t place = 0;

  // Counts only if the list has one entry for each output; otherwise 0, which stands for no id.
  // With Output {11, 12} and ItemNeed {21, 22}, item 12 gives 22; with ItemNeed {21} it gives 0.
  int From(std::vector<int> ToolsAreaConfig::*list) const {
    return tool && (tool->*list).size() == tool->Output.size() ? (tool->*list)[place] : 0;
  }
};

Maker MakerOf(int itemId) {
  for (const ToolsAreaConfig& tool : HotelConfigManager::Instance().CurMapCfg().ToolsAreaConfigs) {
    const auto found = std::find(tool.Output.begin(), tool.Output.end(), itemId);
    // From gives 0 where there is nothing, so 0 must not match an output here.
    if (itemId > 0 && found != tool.Output.end()) return {&tool, size_t(found - tool.Output.begin())};
  }
  return {};
}

}  // namespace

void HotelUpgradeModel::Init(int mapId) {
  mapId_ = mapId;
  busyAt_ = GameClock().Time();
  // Without a save the rows stay empty, which makes the lookups give up before they touch the
  // save, and no tick is registered.
  if (!Saved()) return Log::Error(Format("there is no map {0} to upgrade", mapId));
  for (const HotelUpgradeConfig& row : HotelConfigManager::Instance().GetMapConfigSet(mapId)->HotelUpgradeConfigs) {
    // These point into the configuration, which has to stay in place as long as the model uses
    // them.
    rows_[row.ItemId].push_back(&row);
    if (row.ShowPriority > 0 && row.RecommendPriority > 0) recommendable_.push_back(&row);
  }
  // Sorted before the first use: the unlock condition is read from the front row, and GetConfig
  // takes a level as a position.
  for (auto& [id, rows] : rows_)
    std::sort(rows.begin(), rows.end(), [](auto* a, auto* b) { return a->Level < b->Level; });
  std::stable_sort(recommendable_.begin(), recommendable_.end(),
                   [](auto* a, auto* b) { return a->RecommendPriority < b->RecommendPriority; });
  // Unlocking comes before recommending, which skips locked facilities. No unlock events are sent
  // here, unlike after a won level.
  UnlockWhatIsDue();
  UpdateRecommendation();
  EventDispatcher::Instance().AddEventListener(Events::HOTEL_LEVEL_PASS, this, &HotelUpgradeModel::OnLevelPass);
  TickManager::Instance().AddTick({this, [this](float) { Tick(); }});
}

Ref<StorageMap> HotelUpgradeModel::Saved() const { return HotelMapModel::Instance().GetStorageByMapID(mapId_); }

// --- Facilities and their rows

std::optional<HotelUpgradeItem> HotelUpgradeModel::GetUpgradeItemByID(int id) const {
  const Rows* rows = GetUpgradeLstByID(id);
  auto* saved =
      rows ? Saved()->upgrades.Find([&](const StorageMapUpgradeItem& item) { return item.id == id; }) : nullptr;
  return saved ? std::optional(HotelUpgradeItem(*saved, *rows)) : std::nullopt;
}

bool HotelUpgradeModel::IsMaxLevel(int id) const {
  const auto item = GetUpgradeItemByID(id);
  return item && item->IsMax();
}

int HotelUpgradeModel::LevelOf(int id) const {
  const auto item = GetUpgradeItemByID(id);
  return item ? item->Level() : 0;
}

std::vector<HotelUpgradeItem> HotelUpgradeModel::GetAllUpgrading() const {
  std::vector<HotelUpgradeItem> items;
  if (rows_.empty()) return items;
  for (StorageMapUpgradeItem& saved : Saved()->upgrades) {
    if (const Rows* rows = saved.lasttime != 0 ? GetUpgradeLstByID(saved.id) : nullptr)
      items.emplace_back(saved, *rows);
  }
  return items;
}

const HotelUpgradeModel::Rows* HotelUpgradeModel::GetUpgradeLstByID(int id) const {
  const auto found = rows_.find(id);
  return found == rows_.end() ? nullptr : &found->second;
}

const HotelUpgradeConfig* HotelUpgradeModel::GetConfig(int id, int level) const {
  const Rows* rows = GetUpgradeLstByID(id);
  // Rows are picked by position, so the table's levels must run from 0 without gaps. With 4 rows,
  // level 4 gives the row at 3 and level -1 the one at 0.
  return rows ? (*rows)[size_t(std::clamp(level, 0, int(rows->size()) - 1))] : nullptr;
}

const HotelUpgradeConfig* HotelUpgradeModel::GetNextConfigByID(int id) const { return GetConfig(id, LevelOf(id) + 1); }

const HotelUpgradeConfig* HotelUpgradeModel::GetMaxConfig(int id) const {
  const Rows* rows = GetUpgradeLstByID(id);
  return rows ? rows->back() : nullptr;
}

// --- Things and services

// A thing is as good as what makes it. Nobody makes a service: it is as good as its own facility.
int HotelUpgradeModel::GetItemLevelByID(int itemId) const {
  const Maker maker = MakerOf(itemId);
  return LevelOf(maker.tool ? maker.From(&ToolsAreaConfig::RelateID) : itemId);
}

std::vector<int> HotelUpgradeModel::GetItemPrice(int itemId) const {
  const int ingredientId = MakerOf(itemId).From(&ToolsAreaConfig::ItemNeed);
  const HotelUpgradeConfig* item = GetConfig(itemId, GetItemLevelByID(itemId));
  const HotelUpgradeConfig* ingredient = GetConfig(ingredientId, GetItemLevelByID(ingredientId));
  if (!item || (ingredientId && !ingredient)) {
    Log::Error(Format("item {0} has no price: it or its ingredient lacks a row", itemId));
    return {0, 0, 0};
  }
  std::vector<int> price = item->Cost;
  // Costs add up place by place as far as both lists go: {10, 8, 6} with an ingredient of {3, 2}
  // becomes {13, 10, 6}.
  for (size_t i = 0; ingredient && i < std::min(price.size(), ingredient->Cost.size()); ++i)
    price[i] += ingredient->Cost[i];
  return price;
}

int HotelUpgradeModel::GetLoveValue(int id, int level) const {
  const HotelUpgradeConfig* row = GetConfig(id, level);
  return row ? row->LoveBonus : 0;
}

float HotelUpgradeModel::GetTimeCost(int itemId) const {
  const HotelUpgradeConfig* row = GetConfig(itemId, GetItemLevelByID(itemId));
  return row ? row->TimeCost : 0;
}

// Its row has an entry "LEVEL#picture" for each level of the ingredient.
std::string HotelUpgradeModel::GetCombineImage(int itemId) const {
  const HotelUpgradeConfig* row = GetConfig(itemId, GetItemLevelByID(itemId));
  if (!row) return {};
  // The # belongs to the search, or level 1 would also match an entry for level 12. With an
  // ingredient at level 2, the entry "2#bun" yields "bun".
  const std::string start = Format("{0}#", GetItemLevelByID(MakerOf(itemId).From(&ToolsAreaConfig::ItemNeed)));
  for (const std::string& entry : row->CombineImage) {
    if (entry.starts_with(start)) return entry.substr(start.size());
  }
  return {};
}

// --- Upgrading

bool HotelUpgradeModel::StartUpgrade(int id) {
  const auto item = GetUpgradeItemByID(id);
  if (!item || !item->CanUpgrade()) return false;
  // The row of the present level holds the price of the next. CanUpgrade has compared both
  // currencies with it before either is charged.
  const HotelUpgradeConfig& price = item->Config();
  constexpr auto Reason = BiEventBellcrest::ItemChangeReason::Upgrade;
  if (price.Coins > 0 && !HotelCoinModel::Instance().CostCoin(price.Coins, Reason)) return false;
  if (price.Diamond > 0 && !HotelDiamondModel::Instance().CostDiamond(price.Diamond, Reason)) return false;
  item->saved_->lasttime = ServerNow();
  item->saved_->isPlayAnim = false;
  EventDispatcher::DispatchEvent(Events::HOTEL_UPGRADE_START, id);
  // Done after the start is saved, so that the new choice passes over this facility while its
  // delivery is under way.
  if (id == GetRecommendID()) {
    Saved()->filterRecommendUpgradeID.Add(recommended_->Id);
    UpdateRecommendation();
  }
  return true;
}

bool HotelUpgradeModel::SpeedUp(int id) {
  const auto item = GetUpgradeItemByID(id);
  if (!item || !item->IsUpgrading()) return false;
  // The save is settled before the event goes out, so a listener sees the new level and no
  // delivery under way.
  item->saved_->level = std::min(item->Level() + 1, item->MaxLevel());
  item->saved_->lasttime = 0;
  LstUpgradeOK.push_back(id);
  if (!recommended_) UpdateRecommendation();  // all that is worth it may have been on its way
  ClientMgr::Instance().AnyUpgradeToDisplay = true;
  EventDispatcher::DispatchEvent(Events::HOTELCOMPONENT_UPGRADE, id);
  return true;
}

int HotelUpgradeModel::SpeedUpPrice(int id) const {
  const auto item = GetUpgradeItemByID(id);
  return item ? HotelUtils::GetDiamondByTime(item->SecondsLeft()) : 0;
}

bool HotelUpgradeModel::BuySpeedUp(int id) {
  const int price = SpeedUpPrice(id);
  // A price of 0 refuses, and SpeedUp runs only once the diamonds are paid.
  return price > 0 && HotelDiamondModel::Instance().CostDiamond(price, BiEventBellcrest::ItemChangeReason::Speedup) &&
         SpeedUp(id);
}

bool HotelUpgradeModel::AfterWatchVideo(int id) {
  const auto item = GetUpgradeItemByID(id);
  if (!item || !item->IsUpgrading()) return false;
  // The start moves back and the duration stays: begun at 1000, with a video worth 300 s, it
  // counts as begun at 700. If no time is left then, a tick outside a level delivers.
  item->saved_->lasttime = item->saved_->lasttime.When() - seconds(AdLogicManager::Instance().AdDeliveryTime());
  item->saved_->watchRvTimes = item->saved_->watchRvTimes + 1;
  return true;
}

void HotelUpgradeModel::Tick() {
  // Keeps up with the clock while there is nothing to tell or no room for it. If that was last so
  // at 20.0, the window opens in the first tick past 21.0; an interruption starts the second
  // again.
  if (!MayAnnounce()) busyAt_ = GameClock().Time();
  if (ClientMgr::Instance().IsInTheGame) return;
  for (const HotelUpgradeItem& item : GetAllUpgrading()) {
    if (item.SecondsLeft() <= 0) SpeedUp(item.Id());
  }
  if (GameClock().Time() - busyAt_ > RightOfWay) CheckAndOpen();
}

// --- Telling the player

// The upgrade window shows by itself what has come. Whoever buys several things there is told of all at once,
// afterwards.
bool HotelUpgradeModel::MayAnnounce() const {
  if (LstUpgradeOK.empty() || !CanShowArrive) return false;
  const HotelWorldGuideManager& guide = HotelWorldGuideManager::Instance();
  // Without a guide, a quiet home is enough. A running guide allows it only at its two upgrade
  // steps, at home, with no delivery window there yet and no windows open beyond those named.
  if (!guide.IsRunning()) return RoomManager::Instance().IsQuiet();
  const UIManager& windows = UIManager::Instance();
  const bool taught = guide.CurrentStep() == HotelWorldGuideStepEnum::Upgrade1 ||
                      guide.CurrentStep() == HotelWorldGuideStepEnum::Upgrade2;
  return taught && SceneFsm::IsInHome() && !windows.GetUIWindow(UINameConst::DeliveryUI) &&
         windows.OnlyThisUIOpen({"VexloUI/MainUI/UIMainGroup", "Home/UIDecorationMain",
                                 "VexloUI/Common/UICurrencyGroup", "VexloUI/UpgradeUp/HotelUpgrade"});
}

bool HotelUpgradeModel::CheckAndOpen() {
  if (LstUpgradeOK.empty()) return false;
  OpenUI();
  return true;
}

void HotelUpgradeModel::OpenUI() { UIManager::Instance().OpenWindow(UINameConst::DeliveryUI); }

// --- Unlocking

std::vector<int> HotelUpgradeModel::UnlockWhatIsDue() {
  std::vector<int> unlocked;
  for (const auto& [id, rows] : rows_) {
    if (IsUnlock(id) || !HotelUtils::IsArrivedLevel(rows.front()->UnlockLevelId)) continue;
    // The entry itself is the unlock: IsUnlock succeeds as soon as there is one for an id that has
    // rows.
    Saved()->upgrades.Add().id = id;
    unlocked.push_back(id);
  }
  return unlocked;
}

void HotelUpgradeModel::OnLevelPass() {
  const std::vector<int> unlocked = UnlockWhatIsDue();
  // Sent after all the entries are added, so a listener finds the new facilities unlocked
  // together.
  for (const int id : unlocked) EventDispatcher::DispatchEvent(Events::HOTEL_COMPONENT_UNLOCK, id);
  for (StorageMapUpgradeItem& saved : Saved()->upgrades) saved.watchRvTimes = 0;
  if (!unlocked.empty()) UpdateRecommendation();
}

// --- What to upgrade next

int HotelUpgradeModel::GetRecommendID() const { return recommended_ ? recommended_->ItemId : -1; }

// A row that has been followed, or whose facility can't get any better, is never recommended again.
void HotelUpgradeModel::UpdateRecommendation() {
  auto& done = Saved()->filterRecommendUpgradeID;
  recommended_ = nullptr;
  for (const HotelUpgradeConfig* row : recommendable_) {
    const auto item = GetUpgradeItemByID(row->ItemId);
    // Locked facilities and those under way are passed over without a mark, so a later call can
    // still choose them. Only one at its top level is marked in the save, further down.
    if (done.Has(row->Id) || !item || item->IsUpgrading()) continue;
    if (!item->IsMax()) {
      recommended_ = row;
      return;
    }
    done.Add(row->Id);
  }
}

// The table names the quiet levels among those that are written out; of the others, every third one recommends.
void HotelUpgradeModel::CheckUpgradeRecommendUpgradeID() {
  const HotelConfigManager& tables = HotelConfigManager::Instance();
  const int level = ClientMgr::Instance().CurLevelId;
  // Of the loop levels, index 4 recommends, since 4 % 3 is 1, while 5 and 6 are quiet.
  const bool quiet = tables.IsLoopLevel(level) ? CommonUtils::GetLevelIndex(level) % 3 != 1
                                               : std::ranges::count(tables.Global().HideUpgradeLevel, level) > 0;
  const auto item = GetUpgradeItemByID(GetRecommendID());
  NeedRecommend = item && item->CanUpgrade() && !quiet;
}

}  // namespace larkmoor
