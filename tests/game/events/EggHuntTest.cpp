#include <doctest/doctest.h>

#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/shop/store/StoreModel.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

struct EggHunter : EventPlayer {
  static constexpr char Type[] = "OPS_EVENT_TYPE_EVENTAPRILEASTER2022";
  MergeManager& merge = MergeManager::Instance();
  EasterModel& hunt = EasterModel::Instance();
  EasterTaskManager& orders = EasterTaskManager::Instance();

  EggHunter() {
    Announce({RunOf(Type, -1, 3 * Day, 3 * Day)});
    REQUIRE(merge.RefreshBoard(BoardType::easter));
  }
  bool Fill(const TaskItemConfig& order) {
    int cell = 0;
    for (const auto [id, count] : order.Demands) {
      for (int i = 0; i < count; ++i)
        merge.SetNewBoardItem(cell++, id, MergeItemStatus::open, RefreshItemSource::notDeal);
    }
    return orders.CompleteTask(order.taskId).has_value();
  }
  void Fill(int count) {
    for (int i = 0; i < count; ++i) REQUIRE(Fill(orders.GetCurTasks().front()));
  }
};

}  // namespace

TEST_CASE_FIXTURE(EggHunter, "all orders together open every box and pay for every piece") {
  constexpr int HenHouse = 3001;
  CHECK(StoreModel::Instance().OrderFor(HenHouse));
  CHECK_FALSE(orders.CompleteTask(1));  // the board lacks what it asks for
  size_t filled = 0;
  for (std::vector<TaskItemConfig> open; !(open = orders.GetCurTasks()).empty(); ++filled) {
    CHECK(open.size() == std::min<size_t>(3, 30 - filled));
    REQUIRE(Fill(open[filled % open.size()]));
  }
  CHECK(filled == 30);
  CHECK_FALSE(StoreModel::Instance().OrderFor(HenHouse));  // nobody asks for its eggs any more

  std::vector<int> opened;
  for (int i = 0; i < 3; ++i) {
    const EasterTaskManager::Stage stage = orders.CurrentStage();
    CHECK(stage.boxes.size() == 3);
    CHECK(stage.from == (opened.empty() ? 0 : opened.back()));
    for (const auto* box : stage.boxes) {
      CHECK(orders.GetTaskProgressAwards(box->Id));
      CHECK_FALSE(orders.GetTaskProgressAwards(box->Id));
      opened.push_back(box->Id);
    }
  }
  CHECK_FALSE(hunt.IsHaveAvailabeTaskProgressAwards());

  for (const auto& piece : MergeEasterConfigManager::Instance().CollectionList) {
    CHECK(hunt.BuyEasterCollection(piece.Item));
    CHECK_FALSE(hunt.BuyEasterCollection(piece.Item));
  }
}

TEST_CASE_FIXTURE(EggHunter,
                  "a piece costs its price, and it and what is left of the eggs stay the player's in later runs") {
  hunt.AddEasterEgg(19);
  CHECK_FALSE(hunt.BuyEasterCollection(2033));
  CHECK(hunt.GetEasterEggCount() == 19);
  hunt.AddEasterEgg(1);
  CHECK(hunt.BuyEasterCollection(2033));
  CHECK(hunt.GetEasterEggCount() == 0);
  hunt.AddEasterEgg(25);  // nearly enough for the next one, with what is left of earlier hunts
  for (const char* earlier : {"a", "b", "c", "d"})
    HotelSave().hotelActivityData->activityEaster.GetOrAdd(earlier).easterEeg = 1;

  At(7 * Day);
  ResActivity next = RunOf(Type, 6 * Day, 9 * Day, 9 * Day);
  next.ActivityId += "-again";
  Announce({next});
  hunt.AddEasterEgg(1);
  CHECK(hunt.IsBuyEasterCollection(2033));
  CHECK_FALSE(hunt.BuyEasterCollection(2033));
  CHECK(hunt.BuyEasterCollection(2063));
  schedule.Init();
  Announce({next});
  CHECK(hunt.GetEasterEggCount() == 0);
}

TEST_CASE_FIXTURE(EggHunter, "what is in boxes that nobody opened comes after the end") {
  RewardSendCenter& center = RewardSendCenter::Instance();
  const auto coins = [] { return UserData::Instance().GetRes(ResourceId::Coin); };
  Fill(9);
  CHECK(orders.GetTaskProgressAwards(6));
  const int before = coins(), diamonds = Diamonds();
  At(3 * Day + 9000);
  CHECK_FALSE(center.PickDue());
  At(3 * Day + 10'000);
  REQUIRE(center.PickDue());
  center.GetReward();  // without the paint
  CHECK(coins() == before + 30);
  CHECK(Diamonds() == diamonds + 5);
  CHECK_FALSE(center.PickDue());
}
