/*
 * Keeps a timed record of what a player meets, and measures the pace of the game against limits.
 * Some of it arrives by itself through the listeners set in the constructor; the rest is found by
 * Look, which has to be called again and again, or is reported by the caller through WentAway,
 * Finished and Idled. Both ways lead to News, which lets a thing count as new only once. Measures
 * turns the remembered moments into durations, which Text prints and BrokenPromises holds against
 * their limits, together with the faults noted on the way.
 */
#include "game/debug/players/Diary.h"

#include "engine/app/Trace.h"
#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/AdEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/debug/players/Hand.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

constexpr double Minute = 60, Hour = 60 * Minute;
constexpr double ShortestGame = 3 * Hour;
constexpr double Breather = 15;  // seconds that don't feel like waiting
constexpr int Cleaning = 1;      // the first step of progress, which brings no furniture
constexpr int MostOwnWindows = 2;

// The checks of a homecoming up to this one are story and prizes.
constexpr char LastPrize[] = "WorldCheckModel.CheckRecallPrize";

// What is there to be played with, and has no button at home. It is news when the player sees it.
struct Sight {
  const char* what;
  std::string_view window, part;
};
constexpr Sight Sights[] = {
    {"the bag", UINameConst::MergeMain, "Root/BagBtn"},
    {"splitting", UINameConst::MergeMain, "Root/TaskBtn/DecomposBtn"},
    {"great orders", UINameConst::MergeMain, "Root/TaskBtn/EpicMissionBtn"},
    {"the daily order", "Merge/MergeTask", "Root/Strip/Content/MergeDailyTask"},
    {"the calendar", "VexloUI/Daily30Bouns/Day30UI", "Root"},
    {"the feast", UINameConst::UIMainGroup, "Root/Bottom/EventProgress/ProgressGroup"},
};

// Offers for money and videos are no news.
bool IsPlayedWith(const HudEntry& entry) { return entry.side != HudSide::Right || entry.name == "Shop"; }

double Now() { return GameClock().RealTime(); }
int Progress() { return StorageManager::Instance().GetStorage<StorageHome>().unlockNodeCount; }
// Minutes run on past the hour: 3725 seconds become 062:05.
std::string Minutes(double seconds) { return Format("{0:D3}:{1:D2}", int(seconds) / 60, int(seconds) % 60); }

// Those that vanish once emptied are left out, as they are no lasting source.
bool IsProducer(const MergeCell& cell) {
  return cell.Is(MergeItemStatus::open) && MergeConfigManager::IsCanProductItem(cell.row) &&
         !MergeConfigManager::IsOneDeathProductItem(cell.row);
}

// How much of what the orders ask for is there already, in things of the lowest level.
int Supplies() {
  // A thing of level 4 is worth 1 << 3, so 8 of level 1. Levels must begin at 1 for the shift to
  // hold.
  const auto worth = [](const MergeItem& row) { return 1 << (row.Level - 1); };  // two make one of the next level
  std::map<int, int> owned, wanted;                                              // by line
  for (const MergeCell& cell : MergeManager::Instance().Cells()) owned[cell.row->In_ine] += worth(*cell.row);
  for (const auto& [id, count] : TaskManager::Instance().GetDemandCounts()) {
    if (const MergeItem* row = MergeConfigManager::GetItemConfig(id)) wanted[row->In_ine] += count * worth(*row);
  }
  int supplies = 0;
  // Capped line by line, so plenty in one can't hide a lack in another. If 8 are wanted, owning a
  // level 3 and a level 1 counts 5, and owning 12 counts 8.
  for (const auto& [line, amount] : wanted) supplies += std::min(owned[line], amount);
  return supplies;
}

}  // namespace

// A diary that is begun after the first minute can't judge the opening, so fromTheStart_ turns off
// the measures and the faults.
Diary::Diary(double longestWithoutNews)
    : longestLater_(longestWithoutNews), fromTheStart_(Now() < Minute), lastChange_(Now()) {
  Trace::Told().Add(this, [this](std::string_view kind, std::string_view what) {
    // Noted without being news, so an opened window doesn't end a stretch with nothing new.
    if (kind == "open" && known_.emplace(what).second) Note(Format("first sight of {0}", what));
    // Cut at the slash, so that the parts of one lesson are news once.
    if (kind == "lesson") News(Format("the lesson {0}", what.substr(0, what.find('/'))));
    if (kind == "check") OnCheck(what);
    // The key is the first word alone; the same source with another prize isn't noted again.
    if (kind == "reward" && known_.insert(Format("reward {0}", what.substr(0, what.find(' ')))).second)
      Note(Format("first reward for {0}", what));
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
  // Something known must not touch lastNews_, or repetition would pass for novelty.
  if (!known_.insert(what).second) return;
  Note("new: " + what);
  // A gap across the hour counts on both sides. From news at minute 50 to news at minute 75, the
  // first hour gets 10 minutes and the later time the full 25.
  if (lastNews_ < Hour) longestWithoutNews_ = std::max(longestWithoutNews_, std::min(Now(), Hour) - lastNews_);
  if (Now() > Hour) longestWithoutNewsLater_ = std::max(longestWithoutNewsLater_, Now() - lastNews_);
  lastNews_ = Now();
}

// "NAME shown" is told as soon as something has opened by itself. The first of the checks begins a homecoming.
void Diary::OnCheck(std::string_view outcome) {
  const std::string name(outcome.substr(0, outcome.find(' ')));
  const std::vector<std::string>& order = WorldCheckModel::Instance().GetAllCheckFuncName();
  // A new homecoming starts both counts afresh: windows that open by themselves, and buttons
  // introduced together.
  if (name == order.front()) {
    ownWindows_ = 0;
    introduced_.clear();
  }
  // Position in the list decides: LastPrize and what precedes it don't count. A name that isn't in
  // the list is found at its end, and so counts as later.
  if (!outcome.ends_with(" shown") || std::ranges::find(order, name) <= std::ranges::find(order, LastPrize)) return;
  Note(Format("{0} opens by itself", name));
  // Two are allowed, so the third in one homecoming is the first fault.
  if (++ownWindows_ > MostOwnWindows) faults_.push_back(Format("{0} {1} is one too many", Minutes(Now()), name));
}

void Diary::OnLevelEnd(bool won) {
  const HotelLevelCollection& level = *ClientMgr::Instance().LevelCollection;
  Note(Format("level {0} {1}: {2} of {3}", level.HotelLevelConfig->LevelId, won ? "won" : "lost", level.GetCurrent(),
              level.CompleteTarget));
  // A lost level is no step forward, so SinceLastChange goes on growing.
  if (won) lastChange_ = Now();
}

void Diary::Look() {
  // A visit to the board of an event brings nothing further at home, and is no standstill.
  const double sinceLook = Now() - std::exchange(lastLook_, Now());
  // Moving both marks along by the time since the last look freezes their distance from now: 40
  // seconds without change are still 40 after 10 more on such a board.
  if (MergeManager::Instance().boardType() != BoardType::defaultBoard)
    lastChange_ += sinceLook, lastOrder_ += sinceLook;
  // Progress at the first look means that a saved game was loaded, even if the clock has only just
  // started.
  if (board_.empty() && Progress() > 0) fromTheStart_ = false;
  if (std::exchange(progress_, Progress()) != Progress()) {
    Note(Format("progress {0}, with {1} energy and {2} coins", progress_, HotelEnergyModel::Instance().EnergyNumber(),
                HotelCoinModel::Instance().CoinNumber()));
    // Step 1 is the cleaning, so furniture counts from step 2.
    if (progress_ > Cleaning) firstFurniture_ = firstFurniture_.value_or(Now());
    lastChange_ = Now();
  }
  LookAround();
  const Room* room = RoomManager::Instance().CurrentInRoom();
  if (room) News(Format("room {0}", room->Id()));
  // A complete room excuses an empty list of orders, since the lack of them isn't what holds the
  // player up.
  if ((room && room->IsComplete()) || !TaskManager::Instance().GetCurTasks().empty()) lastOrder_ = Now();
  longestWithoutOrder_ = std::max(longestWithoutOrder_, Now() - lastOrder_);

  std::vector<int> board;
  for (const MergeCell& cell : MergeManager::Instance().Cells()) {
    board.push_back(cell.Id());
    if (IsProducer(cell)) News(Format("the producers of line {0}", cell.row->In_ine));
  }
  // Any difference in the row of ids ends the idle stretch, even a thing that was only moved.
  // longestIdle_ keeps the record.
  if (std::exchange(board_, board) != board) idle_ = 0;

  // Things may move about on a board for ever. Steps forward are an order that is filled, or more for those to come.
  const int filled = TaskManager::Instance().GetFinishTaskCount(), supplies = Supplies();
  // Filling an order uses up supplies. Without the reset, a fall from 12 to 5 would hide further
  // steps until 12 was passed again.
  if (std::exchange(filled_, filled) != filled) supplies_ = 0;
  // Only a new high counts, so selling things and making them again is no progress.
  if (supplies <= supplies_) return;
  supplies_ = supplies;
  lastChange_ = Now();
}

void Diary::LookAround() {
  for (const auto& [what, window, part] : Sights) {
    // Asked only until it is known, which spares the search of the screen on later looks.
    if (!known_.contains(what) && Hand::Reaches(Hand::PartOf(window, part))) News(what);
  }
  const auto hud = UIMainGroupController::Instance();
  if (!hud || hud->IsOut()) return;
  for (const HudEntry& entry : Registered<HudEntry>()) {
    const std::string what = Format("the button {0}", entry.name);
    if (known_.contains(what) || !IsPlayedWith(entry) || !Hand::Reaches(hud->GetButton(entry.name))) continue;
    News(what);
    // Such an entry is news, but doesn't count as an introduction.
    if (entry.type == ButtonType::None) continue;
    introduced_.push_back(what);
    // One new button per homecoming is the rule; each further one is a fault that names the first.
    if (introduced_.size() > 1)
      faults_.push_back(Format("{0} {1} comes with {2}", Minutes(Now()), what, introduced_[0]));
  }
}

void Diary::WentAway(int seconds) {
  // Written before away_ grows, so the entry shows the absences up to now without this one.
  Note(Format("goes away, with {0} energy", HotelEnergyModel::Instance().EnergyNumber()));
  const Room* room = RoomManager::Instance().CurrentInOrStrorageRoom();
  const Room* next = RoomManager::Instance().GetRoom(room->Id() + 1);
  // While a playable room follows, running out of things to do is a fault; at the end of the
  // content it is not.
  if (next && !next->IsToBeContinuedRoomLevel())
    faults_.push_back(Format("{0} nothing to do in room {1}", Minutes(Now()), room->Id()));
  away_ += seconds;
}

void Diary::Finished() {
  News("all rooms are finished");
  // To be called once: News drops a repetition, but the fault would be added again.
  if (Now() < ShortestGame) faults_.push_back(Format("{0} is a short game", Minutes(Now())));
}

void Diary::Idled(double seconds) {
  if (longestIdle_ == 0) Note("has nothing to do for the first time");
  // Stretches add up until Look sees the board change: three calls with 6 seconds make 18, which
  // is over the Breather of 15. The clock isn't consulted here, so the caller has to keep to the
  // first hour.
  longestIdle_ = std::max(longestIdle_, idle_ += seconds);
}

bool Diary::InFirstHour() const { return fromTheStart_ && Now() < Hour; }
double Diary::SinceLastChange() const { return Now() - lastChange_; }

// What hasn't come yet counts with the time that it has taken so far.
std::vector<Diary::Measure> Diary::Measures() const {
  if (!fromTheStart_) return {};
  // With no furniture after 7 minutes, the first measure already stands at 7 and breaks its limit
  // of 5. The gap since the last news is cut at the hour; if that news came later the difference
  // is negative, and the maximum ignores it.
  return {
      {"until the first furniture", firstFurniture_.value_or(Now()), 5 * Minute},
      {"until the first level", firstLevel_.value_or(Now()), 10 * Minute},
      {"with nothing to do, at most, in the first hour", longestIdle_, Breather},
      {"with nothing new, at most, in the first hour", std::max(longestWithoutNews_, std::min(Now(), Hour) - lastNews_),
       10 * Minute},
      {"with nothing new, at most, later", longestWithoutNewsLater_, longestLater_},
      {"without an order on the board, at most", longestWithoutOrder_, 15 * Minute},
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
    // Reaching a limit exactly still keeps the promise.
    if (seconds > limit) broken += Format("\n  {0} {1}; the limit is {2}", Minutes(seconds), what, Minutes(limit));
  }
  if (!fromTheStart_) return broken;
  for (const std::string& fault : faults_) broken += "\n  " + fault;
  // If none has been shown, the default of an hour makes the test fail, so there is no complaint.
  if (firstInterstitial_.value_or(Hour) < Hour) broken += "\n  an interstitial in the first hour";
  return broken;
}

}  // namespace larkmoor
