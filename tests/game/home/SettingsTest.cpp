#include <doctest/doctest.h>

#include "engine/platform/Notices.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/flow/NotificationManager.h"
#include "game/flow/SceneFsm.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/core/GooglePlayReviewManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/UserData.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
constexpr int64_t Zone = 2 * Hour, Midnight = 21'000 * Day - Zone;  // the player's

struct Reminded : Program {
  NotificationManager& reminders = NotificationManager::Instance();

  Reminded() {
    StorageManager::Instance().Clear();
    reminders.SetUserNotificationEnabled(false);
    app.world.clock.SetDeviceOffset(Zone);
    At(10 * Hour);
    SceneFsm::Instance().ChangeScene(SceneType::Loading, {SceneType::Home});
    Run(5);
  }
  void At(int64_t seconds) { app.world.clock.SetDeviceTime((Midnight + seconds) * 1000); }

  std::map<int, int64_t> Leave() {  // by id, in seconds after that midnight
    reminders.PushLocalNotifications();
    std::map<int, int64_t> times;
    for (const Notice& notice : Notices::Shared().List()) times[notice.id] = notice.time - Midnight;
    return times;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Reminded, "reminders ring by the player's own clock, and only those that were seen are remembered") {
  HotelEnergyModel::Instance().SetEnergyFull();
  const std::map<int, int64_t> evenings{
      {1000, Day + 19 * Hour}, {2000, 2 * Day + 19 * Hour}, {2001, 4 * Day + 19 * Hour}, {2002, 7 * Day + 19 * Hour}};
  CHECK(Leave() == evenings);

  const auto comeBack = [&] {
    At(Day + 19 * Hour + 12 * Minute + 40);
    Notices::Shared().Update(app.world.clock.DeviceTime() / 1000);
    reminders.ClearNotifications();
    return NotificationManager::GetAllNotificationTime();
  };
  CHECK(NotificationManager::GetNearPushTime(comeBack()) == -1);  // the player hasn't agreed to any
  reminders.SetUserNotificationEnabled(true);
  At(10 * Hour);
  Leave();
  const auto kept = comeBack();
  CHECK(kept.at("AddNoLoginNotification") == 0);
  CHECK(NotificationManager::GetNearPushTime(kept) == 12.5);
  At(Day);
  CHECK(NotificationManager::GetNearPushTime(kept) == -1);
}

TEST_CASE_FIXTURE(Reminded, "a recharging producer calls twice a day at most, and never at night") {
  constexpr int LinenCart = 30204, Call = 5000;
  MergeManager& merge = MergeManager::Instance();
  const int cell = merge.FindEmptyGrid(0);
  merge.SetNewBoardItem(cell, LinenCart, MergeItemStatus::open, RefreshItemSource::notDeal);
  merge.producers.ResetBuildStoreMax(cell);
  merge.storageBoard().items[cell].storeMax = 0;
  const int wait = merge.producers.GetOneProductLeftCd();
  REQUIRE(wait > 0);
  CHECK(Reminder::IsAtDaytime(10 * Hour * 1000));
  CHECK_FALSE(Reminder::IsAtDaytime(11 * Hour * 1000));
  CHECK_FALSE(Reminder::IsAtDaytime(Day * 1000));

  CHECK(Leave()[Call] == app.world.clock.DeviceTime() / 1000 + wait - Midnight);
  CHECK(Leave().contains(Call));
  CHECK_FALSE(Leave().contains(Call));
}

TEST_CASE_FIXTURE(Reminded, "a parcel on its way calls twice a day at most") {
  constexpr int Call = 4000;
  CHECK_FALSE(Leave().contains(Call));
  HomeSave().unlockNodeCount = 1000;
  OnlineRewardsModel& parcels = OnlineRewardsModel::Instance();
  parcels.UpdateTime();
  parcels.CompleteCurrentReward();
  REQUIRE(parcels.SecondsLeft() > 0);
  CHECK(Leave().contains(Call));
  CHECK(Leave().contains(Call));
  CHECK_FALSE(Leave().contains(Call));
}

TEST_CASE_FIXTURE(Reminded, "players are asked for reminders on the table's days, and the first yes is rewarded") {
  const auto asked = [&](int64_t seconds, int64_t played = Hour) {
    At(seconds);
    const bool opened = reminders.TryPopOpenNotifyGuide(Midnight + seconds - played);
    UIManager::Instance().CloseWindow("VexloUI/Common/PushNews");
    return opened;
  };
  CHECK_FALSE(asked(10 * Hour));
  HomeSave().unlockNodeCount = 1000;
  CHECK_FALSE(asked(10 * Hour, Minute));
  CHECK(asked(10 * Hour));
  CHECK_FALSE(asked(11 * Hour));
  CHECK_FALSE(asked(2 * Day + 10 * Hour));
  CHECK(asked(4 * Day + 10 * Hour));

  const int before = UserData::Instance().GetRes(ResourceId::Diamond);
  for (const bool on : {true, false, true}) reminders.SetUserNotificationEnabled(on);
  CHECK(UserData::Instance().GetRes(ResourceId::Diamond) - before ==
        HotelConfigManager::Instance().Global().EnablePushNotifyRewardDiamond);
  CHECK_FALSE(asked(5 * Day + 10 * Hour));
  reminders.SetUserNotificationEnabled(false);
}

TEST_CASE_FIXTURE(Program, "the store's review opens once for each answered request") {
  GooglePlayReviewManager& review = GooglePlayReviewManager::Instance();
  review.Prepare();
  CHECK_FALSE(review.OpenReview());
  Run(0.1f);
  CHECK(review.OpenReview());
  CHECK_FALSE(review.OpenReview());
}
