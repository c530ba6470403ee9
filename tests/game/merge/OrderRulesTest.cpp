/*
 * Checks how orders come up, are paid and lead on to others: the chained orders of a room, the
 * order of the day and the great orders. SampleOrders and SampleDays put small tables in place,
 * then the cases fill the board, complete orders and compare lists, save, wallet and waiting
 * rewards. The managers are singletons, so tables have to be replaced before Init, ResetDailyTask
 * or RefreshEpicTask builds a list from them.
 */
#include <doctest/doctest.h>

#include <set>

#include "game/config/TaskConfigManager.h"
#include "game/core/GameEventDispatcher.h"
#include "game/merge/orders/EpicTaskManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "tests/game/home/SampleRooms.h"
#include "tests/game/merge/SampleBoard.h"

using namespace larkmoor;

namespace {

using Ids = std::vector<int>;
constexpr int Soap = SampleBoard::Soap, Tips = SampleBoard::Tips, Day = 86400;

// Order 1 earns the cleaning, 2 and 3 the desk, which opens those for rug and lamp.
struct SampleOrders : SampleRooms {
  MergeManager& merge = MergeManager::Instance();
  TaskManager& tasks = TaskManager::Instance();

  SampleOrders() {
    GameConfigManager& tables = GameConfigManager::Instance();
    tables.MergeItemList.Replace(
        {{.Id = Soap, .Level = 1, .In_ine = 313, .Sold_gold = 4}, {.Id = Tips, .Type = 6, .Level = 3, .In_ine = 102}});
    tables.MergeLineList.Replace({{.Id = 313, .Balloon_power = 1}});
    tables.BoardGridList.Replace({});
    const auto order = [](int id, int place, int number, int earns, int shownAs) {
      return Task{.Task_id = id,
                  .Group = 1,
                  .Taskgroup_id = place,
                  .Order = number,
                  .Design_point = earns,
                  .DemandsStr = {Soap},
                  .Deamands_amount = {2},
                  .Reward = {SamplePlayer::Gem, Tips},
                  .Reward_amount = {5, 3},
                  .Xp = 7,
                  .Display_order = shownAs};
    };
    // A Design_point of -1 earns no place, so of the desk's orders only the third does. Lamp has
    // the lower Display_order, 4 against 5, and is listed before rug.
    Task first = order(1, Desk, 1, -1, 1);
    first.PreTasksStr = {-1, 2};
    TaskConfigManager::Instance().TaskList.Replace({first, order(2, Desk, 2, -1, 2), order(3, Desk, 3, Desk, 3),
                                                    order(10, Rug, 1, Rug, 5), order(20, Lamp, 1, Lamp, 4)});
    tasks.Init(1);
  }

  void Bring(int count) {
    for (int i = 0; i < count; ++i)
      merge.SetNewBoardItem(merge.FindEmptyGrid(0), Soap, MergeItemStatus::open, RefreshItemSource::notDeal);
  }
  // Brings just the 2 soaps that an order asks for, so a successful fill leaves the board with as
  // many things as before.
  bool Fill(int taskId) {
    Bring(2);
    return bool(tasks.CompleteTask(taskId));
  }
};

struct SampleDays : SampleBoard {
  MergeDailyTaskManager& daily = MergeDailyTaskManager::Instance();
  EpicTaskManager& epic = EpicTaskManager::Instance();

  SampleDays() {
    TaskConfigManager& tables = TaskConfigManager::Instance();
    tables.DailytaskList.Replace(
        {{1, {313}, 1, 1, 2, {Note, Tips}, {0, 5}, {1, 2}, 4}, {2, {313}, 2, 2, 1, {Tips}, {1}, {1}, 9}});
    // The first gift takes 5 points and the second 4; after the last row, that row repeats.
    tables.FavorList.Replace({{1, 5, {Note}}, {2, 4, {Note, Tips}}});
  }

  // Sets the tables behind the great orders. Row 1 asks for two kinds out of soap, mirror and
  // cart, and howDrawn decides which are preferred. Row 2 is its copy for players whose
  // unlockNodeCount has reached 12.
  static void GreatOrders(std::vector<EpicTask> orders, EpicTaskInfo limits, int howDrawn = 1) {
    EpicTaskConfigManager& tables = EpicTaskConfigManager::Instance();
    const EpicTaskItem row{.Id = 1,
                           .Demonds = {Soap, Mirror, Cart},
                           .DemondsCount = {2, 1, 1},
                           .RandomType = howDrawn,
                           .DemondsKinds = 2,
                           .Awards = {Tips},
                           .AwardsCount = {2}};
    EpicTaskItem late = row;
    late.Id = 2;
    late.Task_id = 12;
    tables.EpicTaskItemList.Replace({row, late});
    tables.EpicTaskList.Replace(std::move(orders));
    tables.EpicTaskInfoList.Replace({limits});
  }
  // Moves the clock on by whole days, refreshes and returns the ids now pinned. With 0 days it
  // refreshes again on the same day, so a case can see that repeating adds nothing.
  std::set<int> Pinned(int afterDays = 0) {
    Pass(afterDays * Day);
    epic.RefreshEpicTask();
    std::set<int> ids;
    for (const auto& order : epic.Orders()) ids.insert(order.taskId);
    return ids;
  }
};

}  // namespace

TEST_CASE_FIXTURE(SampleOrders, "an order is filled whole and once, or not at all") {
  Bring(1);
  CHECK(!tasks.CompleteTask(1));
  CHECK(merge.Cells().size() == 1);
  // One soap is short, so the line of the missing item comes back; with four on the board nothing
  // is missing and it is -1.
  CHECK(tasks.GetTaskRvRate() == 313);

  Bring(3);
  CHECK(tasks.GetTaskRvRate() == -1);
  int cupPoints = 0;
  GameEventDispatcher::Instance().AddListener(TaskEvent::ADD_EXPERENCE_COUNT, &tasks,
                                              [&](int points) { cupPoints += points; });
  CHECK(!tasks.CompleteTask(2));  // its turn hasn't come
  CHECK(tasks.CompleteTask(1) == ItemCounts{{ResourceId::Experience, 7}, {SamplePlayer::Gem, 5}, {Tips, 3}});
  CHECK(!tasks.CompleteTask(1));
  // Four soaps less one payment of 2: neither the refused order nor the repeated one took any.
  CHECK(merge.Cells().size() == 2);
  CHECK(wallet.GetRes(ResourceId::Experience) == 7);
  CHECK(cupPoints == 7);
  CHECK(wallet.GetRes(SamplePlayer::Gem) == 5);
  CHECK(merge.rewards.GetRewardCount() == 3);
}

TEST_CASE_FIXTURE(SampleOrders, "the last order of a chain earns its place and opens the chains after it") {
  CHECK(tasks.GetCurTasks() == Ids{1});
  REQUIRE((Fill(1) && Fill(2)));
  CHECK(Node(Desk).Status() < NodeStatus::Own);
  REQUIRE(Fill(3));
  CHECK(Node(Desk).Status() == NodeStatus::Own);
  CHECK(tasks.GetCurTasks() == Ids{20, 10});
  CHECK(tasks.GetDemandCounts() == std::map<int, int>{{Soap, 4}});

  // Room 2 has no orders here, so nothing is demanded. Going back to room 1 must bring back both
  // orders that were open.
  tasks.Init(2);
  CHECK(tasks.GetDemandCounts().empty());
  tasks.Init(1);
  REQUIRE((Fill(10) && Fill(20)));
  tasks.Init(1);
  CHECK(tasks.GetCurTasks().empty());
  CHECK(tasks.GetFinishTaskCount() == 5);
}

TEST_CASE_FIXTURE(SampleOrders, "orders behind a place for stars wait until it is paid for, and come once") {
  // Copied by value, because Replace swaps out the table that these pointers lead into.
  Task first = *tasks.GetTaskById(1), rug = *tasks.GetTaskById(10);
  first.PreTasksStr = {-1};
  first.Taskgroup_id = 0;
  TaskConfigManager::Instance().TaskList.Replace({first, rug});  // none earns the desk
  tasks.Init(1);
  CHECK(tasks.GetCurTasks() == Ids{1});
  wallet.SetRes(ResourceId::Star, 1);
  REQUIRE(Decorating::BuyNode(Node(Desk)));
  // Paying for the desk opens rug at once, without another Init; the Init that follows must not
  // add it a second time.
  CHECK(tasks.GetCurTasks() == Ids{1, 10});
  tasks.Init(1);
  CHECK(tasks.GetCurTasks() == Ids{1, 10});
  REQUIRE(Fill(10));
  tasks.Init(1);
  CHECK(tasks.GetCurTasks() == Ids{1});
}

TEST_CASE_FIXTURE(SampleOrders, "a save whose order is done but whose place isn't earned is put right") {
  // Marks order 3 as done without giving the desk that it earns. CatchUp has to make up for that
  // from what is saved.
  tasks.DebugToCompleteOneTask(3, 1);
  REQUIRE(Node(Desk).Status() < NodeStatus::Own);
  OrderRules::CatchUp();
  CHECK(Node(Desk).Status() == NodeStatus::Own);
}

TEST_CASE_FIXTURE(SampleOrders, "a room whose orders are gone, or unknown by now, goes on with those that are due") {
  REQUIRE(Fill(1));
  auto& current = HotelSave().taskGroups.Find(1)->curTasks;
  for (const Ids& saved : {Ids{}, Ids{77}, Ids{1, 77, 20}}) {
    current.Clear();
    for (const int id : saved) current.Add().id = id;
    tasks.Init(1);
    CHECK(tasks.IsCurTask(2));
    // With {1, 77, 20} saved, 1 is done and 77 is unknown, so 20 stays and 2 joins it. The other
    // two lists end with 2 alone.
    CHECK(current.Count() == (saved.size() == 3 ? 2 : 1));
  }
}

TEST_CASE_FIXTURE(SampleBoard, "where the orders need a producer that is gone, one is given, once") {
  TaskConfigManager::Instance().TaskList.Replace(
      {{.Task_id = 1, .Group = 1, .DemandsStr = {Soap}, .Deamands_amount = {1}, .PreTasksStr = {-1}}});
  HotelSave().taskGroups.Clear();
  Put(0, Chest);  // which gives soap, too, but not for long
  for (int load = 0; load < 2; ++load) TaskManager::Instance().Init(1);
  // The second load must not add another well while the first still waits among the rewards.
  CHECK(merge.rewards.GetRewardCount() == 1);
  CHECK(merge.rewards.GetRewardItem() == Well);
}

TEST_CASE_FIXTURE(SampleDays, "the order of the day runs through its steps and begins anew at midnight") {
  daily.ResetDailyTask(false);
  CHECK(daily.Demand() == ItemData{Soap, 2});
  Put(0, Soap);
  CHECK(!daily.OnCompleteTask());
  CHECK(merge.rewards.GetRewardCount() + FavorMeter::Points() == 0);

  Put(1, Soap);
  Put(2, Brush);
  CHECK(daily.OnCompleteTask() == ItemCounts{{Tips, 2}});
  CHECK(daily.OnCompleteTask());
  CHECK(daily.IsCompleteTask());
  CHECK(merge.Cells().empty());

  // What is left of the current day: 100 seconds after midnight it would be 86300.
  const int untilMidnight = Day - Now / 1000 % Day;
  CHECK(daily.SecondsUntilReset() == untilMidnight);
  // The steps add up. The first ends one second before midnight, the second sets the clock three
  // days back, which must not reopen a finished order, and the third lands exactly on midnight.
  for (const auto& [seconds, done] : {std::pair{untilMidnight - 1, true}, {-3 * Day, true}, {3 * Day + 1, false}}) {
    Pass(seconds);
    daily.ResetDailyTask(false);
    CHECK(daily.IsCompleteTask() == done);
  }
  CHECK(FavorMeter::Points() == 13);

  HotelSave().mergeDailyTask.demonds = 99999;
  daily.ReMapDailytask();
  CHECK(daily.Demand().id == Soap);
}

TEST_CASE_FIXTURE(SampleDays, "each full meter of favor opens one gift, and the last comes again") {
  HotelSave().mergeFavor.current_favor = 14;
  // 14 points pay for 5, 4 and 4 again. The 1 left is too little for another gift.
  for (const size_t things : {1, 2, 2}) CHECK(FavorMeter::FavorLevelUp().value().size() == things);
  CHECK(!FavorMeter::FavorLevelUp());
  CHECK(FavorMeter::Level() == 2);
  CHECK(FavorMeter::Points() == 1);
}

TEST_CASE_FIXTURE(SampleDays, "great orders come one a day while there is room, constant ones first and in order") {
  // The third number tells constant orders, 1, from drawn ones, 2. The fourth is a constant
  // order's turn, so 2 comes before 1.
  GreatOrders({{1, 1, 1, 2}, {2, 1, 1, 1}, {3, 1, 2}, {4, 2, 2}}, {1, 1, 2, 1});
  CHECK(Pinned() == std::set{2});
  // Order 1 is constant too, but waits while 2 is pinned, so 3 comes instead. Then both places are
  // taken, and 4 has to wait even when the player has come far enough.
  CHECK(Pinned(5) == std::set{2, 3});  // 4 is for players who have come further
  HomeSave().unlockNodeCount = 12;
  CHECK(Pinned(1) == std::set{2, 3});

  // The second argument completes an order without its things, as the board is empty here.
  REQUIRE((epic.CompeleteEpicTask(2, true) && epic.CompeleteEpicTask(3, true)));
  CHECK(Pinned() == std::set{1});
  CHECK(Pinned() == std::set{1});
  CHECK(Pinned(1) == std::set{1, 4});
  REQUIRE((epic.CompeleteEpicTask(1, true) && epic.CompeleteEpicTask(4, true)));
  Pinned(1);
  // Once all four have been completed, the drawn ones return, one on each of these two days; the
  // constant ones don't.
  CHECK(Pinned(1) == std::set{3, 4});  // a new round
}

TEST_CASE_FIXTURE(SampleDays, "a great order prefers what its row says, takes all of it, and pays at once") {
  Put(0, Soap);
  Put(1, Cart);
  GreatOrders({{1, 1, 2}}, {1, 1, 1, 0}, int(EpicTaskItemType::ownedRandom));
  // The draw is random, so one right result could be luck; ten fresh draws make that unlikely.
  for (int draw = 0; draw < 10; ++draw) {
    epic.DebugResetAll();
    Pinned();
    const Ids asked = epic.FindAllTaskDemonds();
    CHECK(std::set(asked.begin(), asked.end()) == std::set{Soap, Cart});
  }
  // The cart is there, but only one of the two soaps. The refusal must leave both cells as they
  // are.
  CHECK(!epic.CompeleteEpicTask(1));
  CHECK(merge.Cells().size() == 2);
  Put(2, Soap);
  CHECK(epic.CompeleteEpicTask(1));
  CHECK(merge.Cells().empty());
  CHECK(merge.rewards.GetRewardCount() == 2);

  Put(0, Soap);
  daily.ResetDailyTask(true);  // which needs the soap
  GreatOrders({{1, 1, 2}}, {1, 1, 1, 0}, int(EpicTaskItemType::notOwnedRandom));
  for (int draw = 0; draw < 10; ++draw) {
    epic.DebugResetAll();
    Pinned();
    const Ids asked = epic.FindAllTaskDemonds();
    CHECK(std::set(asked.begin(), asked.end()) == std::set{Mirror, Cart});
  }
}
