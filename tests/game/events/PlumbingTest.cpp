#include <doctest/doctest.h>

#include <set>

#include "game/events/plumbing/MergePlumbingModel.h"
#include "game/events/plumbing/PipePuzzle.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;
using PipeState = PipePuzzle::State;

namespace {

struct Plumber : EventPlayer {
  static constexpr char Type[] = "OPS_EVENT_TYPE_MERGE_PLUMBING";
  MergeManager& merge = MergeManager::Instance();
  MergePlumbingTaskManager& orders = MergePlumbingTaskManager::Instance();

  Plumber() {
    HomeSave().unlockNodeCount = 60;
    Announce({RunOf(Type, -1, 3 * Day, 4 * Day)});
    REQUIRE(merge.RefreshBoard(BoardType::plumbing));
  }
  void Provide(const TaskItemConfig& order) {
    int cell = 0;
    for (const auto [id, count] : order.Demands) {
      for (int i = 0; i < count; ++i)
        merge.SetNewBoardItem(cell++, id, MergeItemStatus::open, RefreshItemSource::notDeal);
    }
  }
  bool Fill(int taskId) {
    Provide(*orders.GetTaskConfig(taskId));
    return orders.CompeletTask(taskId).has_value();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Plumber, "orders are paid once, and more of them open as different ones are filled") {
  REQUIRE(orders.GetCurTasks().size() == 1);
  CHECK_FALSE(orders.CompeletTask(1));  // the board lacks what it asks for
  CHECK(Fill(1));
  CHECK_FALSE(Fill(1));

  std::set<int> filled;
  size_t most = 0;
  for (int i = 0; i < 60; ++i) {
    std::set<int> current;
    for (const TaskItemConfig& order : orders.GetCurTasks()) current.insert(order.taskId);
    CHECK(current.size() == orders.GetCurTasks().size());  // no two chains have the same one
    most = std::max(most, current.size());
    const int next = *std::ranges::min_element(current, {}, [&](int id) { return filled.contains(id); });
    REQUIRE(Fill(next));
    filled.insert(next);
  }
  CHECK(most == 3);
  CHECK(filled.size() == MergePlumbingConfigManager::Instance().TaskItemsList.size() - 1);
}

TEST_CASE_FIXTURE(Plumber, "the chest after the end holds the prizes of all levels, also of the one just reached") {
  RewardSendCenter& center = RewardSendCenter::Instance();
  Fill(1);
  CHECK(MergePlumbingModel::Instance().GetPlumbingLevel() == 2);
  const int coins = UserData::Instance().GetRes(ResourceId::Coin),
            energy = UserData::Instance().GetRes(ResourceId::Energy);
  At(3 * Day + 9000);
  CHECK_FALSE(center.PickDue());
  At(3 * Day + 10'000);
  REQUIRE(center.PickDue());
  CHECK(center.GetRewardSendCenterData()->contentParams[0] == "2");
  center.GetReward();
  CHECK(UserData::Instance().GetRes(ResourceId::Coin) == coins + 50);
  CHECK(UserData::Instance().GetRes(ResourceId::Energy) == energy + 10);
}

TEST_CASE_FIXTURE(Plumber, "every order fits into every puzzle, and only the right pipes solve it") {
  const auto& tables = MergePlumbingConfigManager::Instance();
  StorageActivityTaskItem& current =
      HotelSave()
          .hotelActivityData->activityTasks.GetOrAdd(MergePlumbingModel::Instance().StorageKey())
          .curTasks.GetOrAdd(1);
  for (const auto& row : tables.TaskItemsList) {
    CAPTURE(row.Id);
    const TaskItemConfig order = *orders.GetTaskConfig(row.Id);
    CHECK(order.taskName != "plumbing_order");  // it has words of its own
    for (const auto& map : tables.PlumbingList) {
      CAPTURE(map.Id);
      current.Clear();
      current.id = row.Id;
      current.mapId = map.Id;
      Provide(order);
      PipePuzzle puzzle(order);
      int moves = 0;
      for (auto next = puzzle.NextMove(); next.item != PipePuzzle::Nothing; next = puzzle.NextMove(), ++moves)
        REQUIRE(puzzle.Lay(next.item, next.place));
      CHECK(puzzle.Now() == PipeState::Solved);
      CHECK(moves == int(order.Demands.size()));
    }
  }

  const TaskItemConfig mixed = *orders.GetTaskConfig(3);  // one straight pipe and one bent
  current.Clear();
  current.id = 3;
  Provide(mixed);
  PipePuzzle puzzle(mixed), again(mixed);
  const auto first = puzzle.NextMove();
  const int other = mixed.Demands[1].id;
  CHECK(puzzle.Lay(other, first.place));
  CHECK_FALSE(puzzle.Fits(first.place));
  CHECK_FALSE(puzzle.Lay(first.item, first.place));  // only once it is free
  CHECK(puzzle.NextMove().item == other);
  CHECK(puzzle.NextMove().place == -1);
  puzzle.TakeOut(other);
  CHECK(puzzle.Lay(first.item, first.place));
  CHECK(puzzle.Now() == PipeState::Open);
  for (int place = 0; place < PipePuzzle::Places; ++place) CHECK(puzzle.IsSlot(place) == again.IsSlot(place));
}
