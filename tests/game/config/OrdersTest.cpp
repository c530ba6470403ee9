/*
 * Walks through the game's orders, room by room, and checks that each can be filled with what the
 * player owns by then. A walk starts with the items on the board, adds the rewards of the orders
 * along its path, and asks at each order whether the wanted items can be merged or produced.
 * Orders are followed through their successors and through the places for stars between them.
 * Those met are collected in one set, whose size at the end shows whether any were missed.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/assets/GameContent.h"
#include "game/config/GameConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TaskConfigManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/core/TableManager.h"

using namespace larkmoor;

namespace {

// FAIL ends the test at once, so the pointer is not null when it is used.
const MergeItem& ItemOf(int id) {
  const MergeItem* item = GameConfigManager::Instance().MergeItemList.Find(id);
  if (!item) FAIL("there is no item " << id);
  return *item;
}

// Producers with a limited life are left out, since they may be used up before an order needs
// them.
bool Produces(const MergeItem& item) { return item.Output_amount > 0 && item.Onelife == 0; }

// Those that orders lead through; a season's room has none.
std::vector<TableRoom> Rooms() {
  auto rooms = TableManager::GetTable<TableRoom>();
  std::erase_if(rooms, [](const TableRoom& room) { return room.IsActivityRoom || room.IsExhibitionRoom; });
  return rooms;
}

std::vector<const Task*> FirstOf(int room) {
  std::vector<const Task*> first;
  for (const Task* task : TaskConfigManager::Instance().TaskList.FindAll(&Task::Group, room)) {
    if (!task->PreTasksStr.empty()) first.push_back(task);
  }
  return first;
}

// The first orders behind the places for stars that follow this one.
std::vector<int> BehindStars(int place) {
  static const auto places = TableManager::GetTable<TableRoom_Node>();
  const auto& tasks = TaskConfigManager::Instance().TaskList;
  // The place must be in the table, as the row found is used without a check.
  const auto nextOf = [&](int id) { return std::ranges::find(places, id, &TableRoom_Node::id)->Node_Next; };
  std::vector<int> orders;
  for (const int next : nextOf(place)) {
    // A place that has an order of its own is reached through that order, so neither it nor what
    // lies behind it is collected here.
    if (tasks.Find(&Task::Design_point, next)) continue;
    for (const int after : nextOf(next)) {
      for (const Task* task : tasks.FindAll(&Task::Taskgroup_id, after)) {
        if (task->Order == 1) orders.push_back(task->Task_id);
      }
    }
    // Several places for stars may follow one another, so the search goes on behind this one until
    // no places follow.
    std::ranges::copy(BehindStars(next), std::back_inserter(orders));
  }
  return orders;
}

// Adds up what is owned, line by line: two of a level are worth one of the next.
class Stock {
 public:
  // Counted in items of level 1: one of level 3 is worth 4, and two of them 8, as much as one of
  // level 4.
  void Add(int id, int count = 1) { worth_[ItemOf(id).In_ine] += count << (ItemOf(id).Level - 1); }

  // Either the line itself is worth enough, or a lasting producer can be had that gives an item of
  // that line, no higher than the wanted level, which can be merged up. The producer has to come
  // from the stock itself, not from another producer. Nothing is used up by asking.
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
  // Rewards come after the demands are checked, so an order can't be filled with what it pays
  // itself.
  for (size_t i = 0; i < task.Reward.size(); ++i) {
    if (task.Reward[i] >= 10000) stock.Add(task.Reward[i], task.Reward_amount[i]);
  }
  std::vector<int> following = TaskManager::Instance().GetTaskConfig(task.Task_id)->NextTasks;
  if (task.Design_point > 0) std::ranges::copy(BehindStars(task.Design_point), std::back_inserter(following));
  for (const int id : following) {
    const Task* next = TaskConfigManager::Instance().TaskList.Find(id);
    REQUIRE_MESSAGE(next, "nothing follows order " << task.Task_id);
    CheckFrom(*next, stock, reached);
  }
}

}  // namespace

TEST_CASE("every order can be reached, and made from the producers owned by then") {
  engine::OpenGameContent();
  const World world;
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
  // A set holds an order once even if several paths lead to it, so a smaller size means that some
  // order can't be reached.
  CHECK(reached.size() == TaskConfigManager::Instance().TaskList.size());
}
