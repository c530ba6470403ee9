#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <numeric>
#include <random>
#include <set>
#include <utility>

#include "engine/assets/GameContent.h"
#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ItemData.h"
#include "game/config/RoomTables.h"
#include "game/config/TaskConfigManager.h"
#include "game/core/HotelConst.h"
#include "game/sdk/core/TableManager.h"

// Plays the orders as a new player would, to see whether they can be done and are any fun: what do they cost, and how
// long does one wait for the next success?

using namespace larkmoor;

namespace {

const MergeItem& ItemOf(int id) {
  const MergeItem* item = GameConfigManager::Instance().MergeItemList.Find(id);
  if (!item) FAIL("there is no item " << id);
  return *item;
}

bool Produces(const MergeItem& item) { return item.Output_amount > 0 && item.Onelife == 0; }

// Those that orders lead through; a season's room has none.
std::vector<TableRoom> Rooms() {
  auto rooms = TableManager::GetTable<TableRoom>();
  std::erase_if(rooms, [](const TableRoom& room) { return room.IsActivityRoom || room.IsExhibitionRoom; });
  return rooms;
}

const TableRoom_Node& NodeOf(int id) {
  static const auto nodes = TableManager::GetTable<TableRoom_Node>();
  const auto node = std::ranges::find(nodes, id, &TableRoom_Node::id);
  if (node == nodes.end()) FAIL("there is no node " << id);
  return *node;
}

// The orders that an order opens.
std::vector<const Task*> After(const Task& done) {
  const auto& tasks = TaskConfigManager::Instance().TaskList;
  if (done.PreTasksStr.size() > 1) return {tasks.Find(done.PreTasksStr[1])};
  if (done.Design_point < 0) return {tasks.Find(done.Task_id + 1)};
  std::vector<const Task*> next;
  for (int id : NodeOf(done.Taskgroup_id).Node_Next) {
    for (const Task* task : tasks.FindAll(&Task::Taskgroup_id, id)) {
      if (task->Order == 1) next.push_back(task);
    }
  }
  return next;
}

std::vector<const Task*> FirstOf(int room) {
  std::vector<const Task*> first;
  for (const Task* task : TaskConfigManager::Instance().TaskList.FindAll(&Task::Group, room)) {
    if (!task->PreTasksStr.empty()) first.push_back(task);
  }
  return first;
}

class Player {
 public:
  explicit Player(unsigned seed) : chance_(seed) {
    for (const BoardGrid& cell : GameConfigManager::Instance().BoardGridList)
      cells_.push_back({cell.ItemId, cell.State});
    for (Cell& cell : cells_) Charge(cell);
    energy = HotelConfigManager::Instance().Global().MaxUserEnergy;
  }

  double time = 0, energy = 0;
  int spent = 0, finished = 0, level = 1, experience = 0;
  std::vector<double> successes;  // when an order, a level or a producer was reached
  std::vector<double> progress;   // when a room was cleaned or a place decorated
  std::vector<double> news;       // when a producer was built, or a level showed something new
  double firstStarPrice = -1;     // when a place first asked for stars

  void Play(int room) {
    tasks_ = FirstOf(room);
    decorated_ = 0;
    while (!tasks_.empty() || !forStars_.empty()) {
      const double before = time;
      if (Finish() || Use() || Place() || Merge(false) || Tap()) continue;
      if (PlayLevels() || Merge(true) || Sell()) continue;
      Wait(60);
      REQUIRE_MESSAGE(time - before > 0, "nothing can be done");
      REQUIRE_MESSAGE(time < 20 * 86400, "stuck in room " << room);
    }
    for (const TableRoom_Reward& chest : TableManager::GetTable<TableRoom_Reward>()) {
      if (chest.ID == room) Reward(chest.RewardID, chest.RewardCount);
    }
  }

 private:
  struct Cell {
    int id = -1, state = 1, charges = 0, quickRecharges = 0;
    double recharged = 0;
    bool Open() const { return id > 0 && state == 1; }
  };

  void Wait(double seconds) {
    const HotelGlobalConfig& global = HotelConfigManager::Instance().Global();
    time += seconds;
    if (energy < global.MaxUserEnergy) energy += seconds / global.EnergyRefillTime * global.EnergyRefillAmount;
    for (Cell& cell : cells_) {
      if (!cell.Open() || !Produces(ItemOf(cell.id))) continue;
      const MergeItem& item = ItemOf(cell.id);
      if (cell.charges >= item.Max_output_amount) cell.recharged = time;
      const bool quick = cell.charges == 0 && cell.quickRecharges < item.ShortCount;
      if (time - cell.recharged < (quick ? float(item.ShortCd) : item.Cd_time) * 60) continue;
      cell.quickRecharges += quick;
      cell.charges = std::min(cell.charges + item.Output_amount, item.Max_output_amount);
      cell.recharged = time;
    }
  }

  void Charge(Cell& cell) {
    if (cell.id > 0 && Produces(ItemOf(cell.id))) cell.charges = ItemOf(cell.id).Original_count, cell.recharged = time;
  }

  int Count(int id) const {
    return int(
        std::count_if(cells_.begin(), cells_.end(), [&](const Cell& cell) { return cell.Open() && cell.id == id; }));
  }
  int Free() const {
    return int(std::count_if(cells_.begin(), cells_.end(), [](const Cell& cell) { return cell.id < 0; }));
  }
  int Wanted(int id) const {
    int count = 0;
    for (const Task* task : tasks_) {
      for (size_t i = 0; i < task->DemandsStr.size(); ++i)
        count += task->DemandsStr[i] == id ? task->Deamands_amount[i] : 0;
    }
    return count;
  }
  // The highest level of the item's line that an order still lacks.
  int LackingLevel(int line) const {
    int highest = 0;
    for (const Task* task : tasks_) {
      for (int id : task->DemandsStr) {
        if (ItemOf(id).In_ine == line && Count(id) < Wanted(id)) highest = std::max(highest, ItemOf(id).Level);
      }
    }
    return highest;
  }

  void Take(int id, int count) {
    for (Cell& cell : cells_) {
      if (count > 0 && cell.Open() && cell.id == id) cell = {}, --count;
    }
  }
  void Reward(const std::vector<int>& ids, const std::vector<int>& amounts) {
    for (size_t i = 0; i < ids.size(); ++i) {
      if (ids[i] >= 10000) rewards_.insert(rewards_.end(), size_t(amounts[i]), ids[i]);
    }
  }

  bool Finish() {
    for (const Task* task : tasks_) {
      bool ready = true;
      for (size_t i = 0; i < task->DemandsStr.size(); ++i)
        ready &= Count(task->DemandsStr[i]) >= task->Deamands_amount[i];
      if (!ready) continue;
      for (size_t i = 0; i < task->DemandsStr.size(); ++i) Take(task->DemandsStr[i], task->Deamands_amount[i]);
      Reward(task->Reward, task->Reward_amount);
      Learn(task->Xp);
      std::erase(tasks_, task);
      for (const Task* next : After(*task)) tasks_.push_back(next);
      ++finished;
      Wait(8);
      if (!task->PreTasksStr.empty()) progress.push_back(time);
      if (task->Design_point > 0) Decorate(task->Design_point);
      successes.push_back(time);
      return true;
    }
    return false;
  }

  void Decorate(int id) {
    constexpr double choosing = 40;
    const TableRoom_Node& node = NodeOf(id);
    Wait(choosing);
    progress.push_back(time);
    ++decorated_;
    for (const DecoReward& gift : GameConfigManager::Instance().DecoRewardList) {
      if (gift.Room_id == node.Nod_Room_ID && gift.Progress == decorated_) Reward(gift.Reward, gift.Reward_amount);
    }
    for (int next : node.Node_Next) {
      if (!TaskConfigManager::Instance().TaskList.FindAll(&Task::Design_point, next).empty()) continue;
      forStars_.push_back(next);
      if (firstStarPrice < 0) firstStarPrice = time;
    }
  }

  // When the board has nothing to do. A level pays one star.
  bool PlayLevels() {
    constexpr double levelSeconds = 140;
    if (forStars_.empty()) return false;
    const int id = forStars_.front();
    forStars_.erase(forStars_.begin());
    for (int stars = ItemData::Parse(NodeOf(id).Unlock_Cost).count; stars > 0; --stars) {
      const auto& shown = HotelConfigManager::Instance().CurMapCfg().HotelTimelineConfigs;
      if (!shown.FindAll(&HotelTimelineConfig::LevelId, nextLevel_++).empty()) news.push_back(time);
      --energy;
      Wait(levelSeconds);
      successes.push_back(time);
    }
    Decorate(id);
    return true;
  }

  void Learn(int more) {
    experience += more;
    for (const Level* now; (now = GameConfigManager::Instance().LevelList.Find(level)) && experience >= now->Xp;) {
      experience -= now->Xp;
      ++level;
      Reward(now->Reward, now->Amount);
      successes.push_back(time);
    }
  }

  // Biscuits, tips and letters are used up at once.
  bool Use() {
    for (Cell& cell : cells_) {
      if (!cell.Open() || ItemOf(cell.id).Type < 5 || ItemOf(cell.id).Type > 8) continue;
      const MergeItem& item = ItemOf(cell.id);
      cell = {};
      if (item.Type == 5) energy += item.Value;
      if (item.Type == 8) Learn(item.Value);
      Wait(1);
      return true;
    }
    return false;
  }

  bool Place() {
    for (int id : rewards_) {
      if (ItemOf(id).Type == 2 || Free() < 2) continue;  // parcels can wait
      Cell& cell = *std::find_if(cells_.begin(), cells_.end(), [](const Cell& c) { return c.id < 0; });
      cell = {id, 1};
      Charge(cell);
      rewards_.erase(std::find(rewards_.begin(), rewards_.end(), id));
      Wait(1);
      return true;
    }
    return false;
  }

  // What is useful; if there is no room left, all that goes.
  bool Merge(bool anything) {
    for (bool web : {true, false}) {
      for (size_t to = 0; to < cells_.size(); ++to) {
        const Cell target = cells_[to];
        if (target.id < 0 || target.state != (web ? 0 : 1) || ItemOf(target.id).Next_level < 0) continue;
        const MergeItem& item = ItemOf(target.id);
        if (Count(item.Id) - Wanted(item.Id) < (web ? 1 : 2)) continue;
        if (!web && !anything && !Produces(ItemOf(item.Next_level)) && item.Re_line > 0 &&
            item.Level >= LackingLevel(item.In_ine))
          continue;
        for (size_t from = 0; from < cells_.size(); ++from) {
          if (from == to || !cells_[from].Open() || cells_[from].id != item.Id) continue;
          cells_[from] = {};
          cells_[to] = {item.Next_level, 1};
          Charge(cells_[to]);
          OpenAround(int(to));
          Wait(1.5);
          if (item.Level == 3 && Produces(ItemOf(item.Next_level))) {
            successes.push_back(time);
            if (!produced_.contains(item.In_ine)) news.push_back(time);
          }
          return true;
        }
      }
    }
    return false;
  }
  void OpenAround(int at) {
    for (int cell = 0; cell < int(cells_.size()); ++cell) {
      if (std::abs(cell / 10 - at / 10) <= 1 && std::abs(cell % 10 - at % 10) <= 1 && cells_[size_t(cell)].state < 0)
        cells_[size_t(cell)].state = 0;
    }
  }

  bool Tap() {
    if (energy < 1 || Free() < 1) return false;
    for (Cell& cell : cells_) {
      if (!cell.Open() || !Produces(ItemOf(cell.id)) || cell.charges < 1) continue;
      const MergeItem& producer = ItemOf(cell.id);
      const bool useful = std::any_of(producer.Output.begin(), producer.Output.end(),
                                      [&](int id) { return LackingLevel(ItemOf(id).In_ine) > 0; });
      if (!useful) continue;
      const auto& queue = GameConfigManager::Instance().MergeLineList.Find(producer.In_ine)->PresetDropQueue;
      const size_t turn = produced_[producer.In_ine]++;
      std::discrete_distribution<size_t> draw(producer.Power.begin(), producer.Power.end());
      const int made = turn < queue.size() ? queue[turn] : producer.Output[draw(chance_)];
      if (--cell.charges == 0) cell.recharged = time;
      *std::find_if(cells_.begin(), cells_.end(), [](const Cell& c) { return c.id < 0; }) = {made, 1};
      --energy;
      ++spent;
      Wait(1);
      return true;
    }
    return false;
  }

  bool Sell() {
    if (Free() > 0) return false;
    Cell* worst = nullptr;
    for (Cell& cell : cells_) {
      if (!cell.Open() || Produces(ItemOf(cell.id)) || Count(cell.id) <= Wanted(cell.id)) continue;
      if (!worst || ItemOf(cell.id).Level < ItemOf(worst->id).Level) worst = &cell;
    }
    if (!worst) return false;
    *worst = {};
    return true;
  }

  std::vector<Cell> cells_;
  std::vector<int> rewards_;
  std::vector<const Task*> tasks_;
  std::vector<int> forStars_;  // open places that no order leads to
  int decorated_ = 0;          // in this room
  int nextLevel_ = HotelConst::MinLevelId;
  std::map<int, size_t> produced_;
  std::mt19937 chance_;
};

// Adds up what is owned, line by line: two of a level are worth one of the next.
class Stock {
 public:
  void Add(int id, int count = 1) { worth_[ItemOf(id).In_ine] += count << (ItemOf(id).Level - 1); }

  bool CanMake(int id) const {
    const MergeItem& wanted = ItemOf(id);
    if (Worth(wanted.In_ine) >= 1 << (wanted.Level - 1)) return true;
    const auto& items = GameConfigManager::Instance().MergeItemList;
    return std::any_of(items.begin(), items.end(), [&](const MergeItem& item) {
      return Produces(item) && Worth(item.In_ine) >= 1 << (item.Level - 1) &&
             std::any_of(item.Output.begin(), item.Output.end(), [&](int made) {
               return ItemOf(made).In_ine == wanted.In_ine && ItemOf(made).Level <= wanted.Level;
             });
    });
  }

 private:
  int Worth(int line) const { return worth_.contains(line) ? worth_.at(line) : 0; }
  std::map<int, int> worth_;
};

// With no more than what the orders before it have brought.
void CheckFrom(const Task& task, Stock stock, std::set<int>& reached) {
  reached.insert(task.Task_id);
  for (int id : task.DemandsStr)
    CHECK_MESSAGE(stock.CanMake(id), "order " << task.Task_id << " asks for " << id << ", which can't be made yet");
  for (size_t i = 0; i < task.Reward.size(); ++i) {
    if (task.Reward[i] >= 10000) stock.Add(task.Reward[i], task.Reward_amount[i]);
  }
  for (const Task* next : After(task)) {
    REQUIRE_MESSAGE(next, "nothing follows order " << task.Task_id);
    CheckFrom(*next, stock, reached);
  }
}

// Those of events have no orders.

}  // namespace

TEST_CASE("every order can be reached, and made from the producers owned by then") {
  engine::OpenGameContent();
  Stock stock;
  for (const BoardGrid& cell : GameConfigManager::Instance().BoardGridList) {
    if (cell.ItemId > 0 && cell.State == 1) stock.Add(cell.ItemId);
  }
  std::set<int> reached;
  for (const TableRoom& room : Rooms()) {
    for (const Task* task : FirstOf(room.id)) CheckFrom(*task, stock, reached);
    // What a room has brought is there in the next.
    for (const Task* task : TaskConfigManager::Instance().TaskList.FindAll(&Task::Group, room.id)) {
      for (size_t i = 0; i < task->Reward.size(); ++i) {
        if (task->Reward[i] >= 10000) stock.Add(task->Reward[i], task->Reward_amount[i]);
      }
    }
  }
  CHECK(reached.size() == TaskConfigManager::Instance().TaskList.size());
}

TEST_CASE("a new player is busy and successful for a quarter of an hour, and gets through all rooms") {
  engine::OpenGameContent();
  for (unsigned seed = 1; seed <= 10; ++seed) {
    CAPTURE(seed);
    Player player(seed);
    player.Play(1);
    const int first = player.spent;
    double longest = 0, last = 0;
    int early = 0;
    for (double success : player.successes) {
      if (success > 15 * 60) break;
      longest = std::max(longest, success - std::exchange(last, success));
      ++early;
    }
    CHECK(early >= 15);
    CHECK(longest < 4 * 60);
    CHECK(player.firstStarPrice > 0);
    CHECK(player.firstStarPrice < 15 * 60);
    std::string costs = std::to_string(first);
    for (const TableRoom& room : Rooms()) {
      if (room.id == 1) continue;
      const int before = player.spent;
      player.Play(room.id);
      costs += ", " + std::to_string(player.spent - before);
    }
    MESSAGE("energy for the rooms: ", costs, "; ", early, " successes at first, at most ", int(longest), " s apart; ",
            int(player.time / 3600), " h in all");
  }
}

TEST_CASE("every place can be reached, and something new opens every ten minutes of the first hour") {
  engine::OpenGameContent();
  const HotelGlobalConfig& row = HotelConfigManager::Instance().Global();
  const std::set<int> gates = {row.InventoryUnlockLevel,
                               row.OpenUpgradeButton,
                               row.ShopUnlockLevel,
                               row.DailyBonusUnlockLevel,
                               row.LockLike,
                               row.LockSmile,
                               row.LockRoomType,
                               row.LockVip,
                               row.GalleryUnlockLevel,
                               row.OnlineRewardsUnlockLevel,
                               row.DailyTaskUnlockLevel,
                               row.EpicTaskUnlockLevel,
                               row.FlashSaleUnlockLevel,
                               row.PigbankUnloclLevel,
                               row.SplitUnlockLevel,
                               row.AdsTaskUnlockLevel,
                               row.OpenMapButton,
                               row.OpenFashionButton,
                               row.WeeklyCardUnlockLevel};
  const auto rooms = Rooms();
  for (unsigned seed = 1; seed <= 10; ++seed) {
    CAPTURE(seed);
    Player player(seed);
    for (const TableRoom& room : rooms) player.Play(room.id);
    const size_t places = std::transform_reduce(rooms.begin(), rooms.end(), size_t{}, std::plus(),
                                                [](const TableRoom& room) { return room.SumNodeCount; });
    REQUIRE(player.progress.size() == rooms.size() + places);
    REQUIRE(*gates.rbegin() <= int(player.progress.size()));
    std::set<double> news(player.news.begin(), player.news.end());
    for (int gate : gates) news.insert(player.progress.at(size_t(gate - 1)));
    double last = 0;
    for (double opens : news) {
      if (last >= 50 * 60) break;
      CAPTURE(last);
      CHECK(opens - std::exchange(last, opens) <= 10 * 60);
    }
    CHECK(last >= 50 * 60);
  }
}
