#include <doctest/doctest.h>

#include "game/config/DailyTables.h"
#include "game/config/TaskConfigManager.h"
#include "game/events/daily/DailyBonusModel.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/events/daily/PayBackModel.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/shop/store/StoreModel.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(EventPlayer, "each day pays once through the whole calendar, whatever the clock does") {
  DailyBonusModel& calendar = DailyBonusModel::Instance();
  const auto& rows = DailyBonusConfigManager::Instance().DailyBonusList;
  std::vector<int> giftDays;
  for (int visit = 0; visit < 38; ++visit) {
    CAPTURE(visit);
    const DailyBonus& row = rows[visit < 7 ? visit : 7 + visit % 7];
    At(visit * 2 * Day);  // days that are missed lose nothing
    CHECK(calendar.ClaimBonus() == Rewards::Items{{row.DailyReward, row.RewardNum}});
    if (!calendar.TryClaimGift().empty()) giftDays.push_back(visit + 1);
    for (const int64_t shift : {Hour, -Day, Day}) {
      Pass(shift);
      CHECK(calendar.ClaimBonus().empty());
      CHECK(calendar.TryClaimGift().empty());
      CHECK(calendar.GiftProgress() == visit % 30 + 1);
    }
  }
  CHECK(giftDays == std::vector{8, 15, 22, 30, 38});
}

TEST_CASE_FIXTURE(EventPlayer, "parcels come one after the other, and anew after the player's midnight") {
  OnlineRewardsModel& parcels = OnlineRewardsModel::Instance();
  GameClock().SetDeviceOffset(2 * 3600);
  parcels.UpdateTime();
  for (const char* progress : {"1/3", "2/3", "3/3"}) {
    CHECK(parcels.GetProgressText() == progress);
    Pass((parcels.SecondsLeft() - 1) * 1000);
    CHECK(parcels.CompleteCurrentReward().empty());
    Pass(1000);
    CHECK(parcels.CompleteCurrentReward().size() == 2);
  }
  CHECK(parcels.GetCurrentCdTime() == Sunday + 10 * Hour);
  CHECK((parcels.AddNotify() && parcels.AddNotify() && !parcels.AddNotify()));

  At(10 * Hour);
  parcels.UpdateTime();
  Pass(Hour);
  const Rewards::Items drawn = parcels.CompleteCurrentReward();
  REQUIRE(drawn.size() == 2);
  CHECK(drawn[0].id != drawn[1].id);

  for (const int64_t shift : {-Day, Day}) {
    Pass(shift);
    parcels.UpdateTime();
    CHECK_FALSE(parcels.HaveRewards());
    CHECK(parcels.GetProgressText() == "2/4");
  }

  At(300 * Day);  // under a wrong date
  parcels.UpdateTime();
  Pass(Hour);
  parcels.CompleteCurrentReward();
  At(2 * Day);
  HotelSave().onlineRewards.lastOnlineRewardTime = ServerNow();  // the calendar moves what was noted
  parcels.UpdateTime();
  CHECK(parcels.GetProgressText() == "2/4");
  At(3 * Day);
  parcels.UpdateTime();
  CHECK(parcels.GetProgressText() == "1/4");
}

TEST_CASE_FIXTURE(EventPlayer, "the weekly card makes room for energy while it lasts, and a second one prolongs it") {
  PrivilegeCardModel& card = PrivilegeCardModel::Instance();
  const auto room = [] { return HotelEnergyModel::Instance().ExtraMaxEnergy(); };
  CHECK_FALSE(StoreModel::Instance().OrderFor(502));
  card.BuyWeeklyPrivilege();
  CHECK_FALSE(StoreModel::Instance().OrderFor(501));

  At(5 * Day);
  card.BuyWeeklyPrivilege();
  CHECK(card.WeeklyCardGetLeftTime() == 9 * Day / 1000);
  At(14 * Day - 1000);
  CHECK(room() == 20);
  At(14 * Day);
  CHECK(room() == 0);
}

TEST_CASE_FIXTURE(EventPlayer, "the weekly card is offered again on Friday evening") {
  GameClock().SetDeviceOffset(3600);
  const int64_t evening = 5 * Day + 6 * Hour;
  for (const int64_t offered : {-Day, evening - 9 * Hour, evening - 7 * Day}) {
    HotelSave().privilegeCard.weeklyCardPopTime = FromSaved(Sunday + offered);
    At(evening - 1000);
    CHECK_FALSE(PrivilegeCardModel::Instance().ShouldAutoPopWeeklyCardView());
    At(evening);
    CHECK(PrivilegeCardModel::Instance().ShouldAutoPopWeeklyCardView());
  }
}

TEST_CASE_FIXTURE(EventPlayer, "amends are owed for finished orders, and settled once") {
  auto& tables = TaskConfigManager::Instance();
  PayBackModel& amends = PayBackModel::Instance();
  const int done = 9;
  tables.PaybackList.Replace({{.Task_id = 5}, {.Task_id = done}});
  HotelSave().taskGroups.GetOrAdd(0).completedTasks.GetOrAdd(done);
  CHECK(amends.GetNeedPayBackList() == std::vector{&tables.PaybackList[1]});
  CHECK(amends.TryShowPayBackPage());
  amends.GetPayBack();
  CHECK_FALSE(amends.CanShowPayBackPage());
  tables.InitConfig();
}
