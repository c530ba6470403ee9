#include "game/debug/players/Diary.h"

#include "engine/app/Trace.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/AdEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

constexpr double Minute = 60, Hour = 60 * Minute;
constexpr double Breather = 15;  // seconds that don't feel like waiting
constexpr int Cleaning = 1;      // the first step of progress, which brings no furniture

// What opens with progress and is there to be played with. Offers for money and videos are no news.
using Row = HotelGlobalConfig;
constexpr std::pair<const char*, int Row::*> Features[] = {
    {"the bag", &Row::InventoryUnlockLevel},
    {"the shop", &Row::ShopUnlockLevel},
    {"the calendar", &Row::DailyBonusUnlockLevel},
    {"the flash sale", &Row::FlashSaleUnlockLevel},
    {"parcels", &Row::OnlineRewardsUnlockLevel},
    {"the daily order", &Row::DailyTaskUnlockLevel},
    {"the collection", &Row::GalleryUnlockLevel},
    {"the world map", &Row::OpenMapButton},
    {"the piggy bank", &Row::PigbankUnloclLevel},
    {"outfits", &Row::OpenFashionButton},
    {"VIP guests", &Row::LockVip},
    {"great orders", &Row::EpicTaskUnlockLevel},
    {"splitting", &Row::SplitUnlockLevel},
};

double Now() { return GameClock().RealTime(); }
int Progress() { return StorageManager::Instance().GetStorage<StorageHome>().unlockNodeCount; }
std::string Minutes(double seconds) { return Format("{0:D3}:{1:D2}", int(seconds) / 60, int(seconds) % 60); }

bool IsProducer(const MergeCell& cell) {
  return cell.Is(MergeItemStatus::open) && MergeConfigManager::IsCanProductItem(cell.row) &&
         !MergeConfigManager::IsOneDeathProductItem(cell.row);
}

// How much of what the orders ask for is there already, in things of the lowest level.
int Supplies() {
  const auto worth = [](const MergeItem& row) { return 1 << (row.Level - 1); };  // two make one of the next level
  std::map<int, int> owned, wanted;                                              // by line
  for (const MergeCell& cell : MergeManager::Instance().Cells()) owned[cell.row->In_ine] += worth(*cell.row);
  for (const auto& [id, count] : TaskManager::Instance().GetDemandCounts()) {
    if (const MergeItem* row = MergeConfigManager::GetItemConfig(id)) wanted[row->In_ine] += count * worth(*row);
  }
  int supplies = 0;
  for (const auto& [line, amount] : wanted) supplies += std::min(owned[line], amount);
  return supplies;
}

}  // namespace

Diary::Diary() : fromTheStart_(Now() < Minute), lastChange_(Now()) {
  Trace::Told().Add(this, [this](std::string_view kind, std::string_view what) {
    if (kind == "open" && known_.emplace(what).second) Note(Format("first sight of {0}", what));
    if (kind != "scene" || what != "RavadIvod") return;
    firstLevel_ = firstLevel_.value_or(Now());
    News(Format("the levels of hotel {0}", ClientMgr::Instance().CurMapId()));
  });
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::HotelLevelEnd, this, &Diary::OnLevelEnd);
  events.AddEventListener(Events::WatchIntervalAd, this, [this] {
    firstInterstitial_ = firstInterstitial_.value_or(Now());
    Note("an interstitial");
  });
}

void Diary::Note(const std::string& what) {
  text_ += Format("\n  {0}  {1:F1} h  {2}", Minutes(Now()), away_ / Hour, what);
}

void Diary::News(const std::string& what) {
  if (!known_.insert(what).second) return;
  Note("new: " + what);
  if (lastNews_ < Hour) longestWithoutNews_ = std::max(longestWithoutNews_, std::min(Now(), Hour) - lastNews_);
  lastNews_ = Now();
}

void Diary::OnLevelEnd(bool won) {
  const HotelLevelCollection& level = *ClientMgr::Instance().LevelCollection;
  Note(Format("level {0} {1}: {2} of {3}", level.HotelLevelConfig->LevelId, won ? "won" : "lost", level.GetCurrent(),
              level.CompleteTarget));
  if (won) lastChange_ = Now();
}

void Diary::Look() {
  if (board_.empty() && Progress() > 0) fromTheStart_ = false;
  if (std::exchange(progress_, Progress()) != Progress()) {
    Note(Format("progress {0}, with {1} energy and {2} coins", progress_, HotelEnergyModel::Instance().EnergyNumber(),
                HotelCoinModel::Instance().CoinNumber()));
    if (progress_ > Cleaning) firstFurniture_ = firstFurniture_.value_or(Now());
    lastChange_ = Now();
  }
  for (const auto& [name, gate] : Features) {
    if (progress_ >= HotelConfigManager::Instance().Global().*gate) News(name);
  }
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    if (!map.IsActivityMap && progress_ >= map.idleUnlockLevel)
      News(Format("the takings of hotel {0} on the map", map.MapId));
  }
  if (const Room* room = RoomManager::Instance().CurrentInRoom()) News(Format("room {0}", room->Id()));

  std::vector<int> board;
  for (const MergeCell& cell : MergeManager::Instance().Cells()) {
    board.push_back(cell.Id());
    if (IsProducer(cell)) News(Format("the producers of line {0}", cell.row->In_ine));
  }
  if (std::exchange(board_, board) != board) idle_ = 0;

  // Things may move about on a board for ever. Steps forward are an order that is filled, or more for those to come.
  const int filled = TaskManager::Instance().GetFinishTaskCount(), supplies = Supplies();
  if (std::exchange(filled_, filled) != filled) supplies_ = 0;
  if (supplies <= supplies_) return;
  supplies_ = supplies;
  lastChange_ = Now();
}

void Diary::Idled(double seconds) {
  if (longestIdle_ == 0) Note("has nothing to do for the first time");
  longestIdle_ = std::max(longestIdle_, idle_ += seconds);
}

bool Diary::InFirstHour() const { return fromTheStart_ && Now() < Hour; }
double Diary::SinceLastChange() const { return Now() - lastChange_; }

// What hasn't come yet counts with the time that it has taken so far.
std::vector<Diary::Measure> Diary::Measures() const {
  if (!fromTheStart_) return {};
  return {
      {"until the first furniture", firstFurniture_.value_or(Now()), 5 * Minute},
      {"until the first level", firstLevel_.value_or(Now()), 10 * Minute},
      {"with nothing to do, at most, in the first hour", longestIdle_, Breather},
      {"with nothing new, at most, in the first hour", std::max(longestWithoutNews_, std::min(Now(), Hour) - lastNews_),
       10 * Minute},
  };
}

std::string Diary::Text() const {
  std::string text = "played, and away:" + text_;
  for (const Measure& measure : Measures()) text += Format("\n  {0} {1}", Minutes(measure.seconds), measure.what);
  return text;
}

std::string Diary::BrokenPromises() const {
  std::string broken;
  for (const auto& [what, seconds, limit] : Measures()) {
    if (seconds > limit) broken += Format("\n  {0} {1}; the limit is {2}", Minutes(seconds), what, Minutes(limit));
  }
  if (fromTheStart_ && firstInterstitial_.value_or(Hour) < Hour) broken += "\n  an interstitial in the first hour";
  return broken;
}

}  // namespace larkmoor
