#include <doctest/doctest.h>

#include "game/events/feast/SynthesisTaskModel.h"
#include "game/merge/board/MergeEvent.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

struct Guest : EventPlayer {
  SynthesisTaskModel& feast = SynthesisTaskModel::Instance();
  Guest() { Announce({RunOf("OPS_EVENT_TYPE_SYNTHESISTASK", -1, 3 * Day, 6 * Day)}); }

  void Merge(int times) {
    while (times-- > 0) MergeEvent::Raise(MergeEvent::MERGED, 30101);
  }
  int Course() const { return feast.GetCurrentSubActivityData() ? *feast.GetCurrentSubActivityData()->id : 0; }
  int Served() const { return feast.GetCurrentSubActivityData()->count; }
  void ServeAll() {
    feast.Serve();
    feast.GetCurrentSubActivityReward();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Guest, "merges fill one course after the other, and a full one waits for its guest") {
  Merge(55);
  CHECK(feast.Serve() == 20);
  CHECK(feast.Serve() == 0);
  CHECK(feast.IsRewardWaiting());
  feast.GetCurrentSubActivityReward();
  feast.GetCurrentSubActivityReward();  // a second tap
  CHECK(Course() == 2);
  CHECK(feast.Serve() == 30);

  feast.GetCurrentSubActivityReward();  // whose prize are double merges
  CHECK(feast.DoubleTimeLeft() == 30 * Minute);
  feast.AddMergeDoubleItem(1, BiEventLarkmoor::ItemChangeReason::Debug);
  CHECK(feast.DoubleTimeLeft() == 60 * Minute);
  Merge(10);
  Pass(60 * Minute);
  Merge(1);
  feast.Serve();
  CHECK(Served() == 5 + 20 + 1);
}

TEST_CASE_FIXTURE(Guest, "the feast ends with its last course, or three days after its first") {
  SUBCASE("all is eaten") {
    for (int course = 1; course <= 10; ++course) {
      CHECK(Course() == course);
      Merge(340);
      ServeAll();
    }
    CHECK_FALSE(feast.IsActivityOpened());
  }
  SUBCASE("whoever comes late has as long") {
    At(2 * Day);
    Merge(20);
    At(5 * Day - 1);
    CHECK(feast.IsActivityOpened());
    At(5 * Day + 1);
    CHECK_FALSE(feast.IsActivityOpened());
  }
  SUBCASE("and bids everybody to table once a day") {
    CHECK(feast.TakeDailyPop());
    At(Day);
    CHECK_FALSE(feast.TakeDailyPop());
    At(Day + 1);
    CHECK(feast.TakeDailyPop());
  }
  SUBCASE("who comes too late finds nothing") {
    At(3 * Day + 1);
    CHECK_FALSE(feast.IsActivityOpened());
  }
}

TEST_CASE_FIXTURE(Guest, "a chest that nobody has opened follows after the feast") {
  Merge(20);
  feast.Serve();
  CHECK_FALSE(RewardSendCenter::Instance().PickDue());
  SUBCASE("once") {
    At(4 * Day);
    REQUIRE(RewardSendCenter::Instance().PickDue());
    const int before = UserData::Instance().GetRes(ResourceId::Energy);
    RewardSendCenter::Instance().GetReward();
    CHECK(UserData::Instance().GetRes(ResourceId::Energy) == before + 15);
  }
  SUBCASE("but not one that was") {
    feast.GetCurrentSubActivityReward();
    At(4 * Day);
  }
  CHECK_FALSE(RewardSendCenter::Instance().PickDue());
}
