/*
 * Answers a video ladder's questions from two sources: the steps come from the player group's
 * configuration, the progress from adTaskData in the hotel save. Advance raises the count and
 * stamps the time, and both the wait and the reset are worked out from that stamp and the device's
 * clock. Asking for the times changes nothing, so TryResetTask has to be called for a new start to
 * happen.
 */
#include "game/ads/WatchVideoTaskModel.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/config/remote/RFMModel.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

constexpr seconds AfterMidnight(5), AfterLastVideo(7200);

StorageAdTask& Task() { return HotelSave().adTaskData; }
Moment NextMorning(Moment moment) { return MidnightAfter(moment) + AfterMidnight; }

}  // namespace

const VideoSteps* WatchVideoTaskModel::Config() const { return UserGroupModel::Instance().AdTaskGetConfig(); }

bool WatchVideoTaskModel::IsRVUnlocked() const { return AdLogicManager::Instance().IsRVUnlocked(); }

int WatchVideoTaskModel::Count() const { return Task().watchCnt; }

int WatchVideoTaskModel::GetWaitLeftSecond() const {
  const VideoSteps* row = Config();
  if (!row || row->WaitTime.empty() || Count() < 1) return 0;
  // Count() is the index, held at the last entry. With {0, 60, 300} the wait is 60 after one
  // video, and 300 after two or five.
  const int wait = row->WaitTime[std::min<size_t>(Count(), row->WaitTime.size() - 1)];
  return int(SecondsUntil(Task().lastWatchAdTime.When() + seconds(wait), DeviceNow()));
}

// A result of 0 means due now, -1 that videos are left. On the day of the last reset the target is
// the next day's 00:00:05, so it can't begin twice in a day. On a later day, a last video at 23:00
// gives 00:00:05 and not 01:00.
int WatchVideoTaskModel::GetResetLeftTime() const {
  if (Task().taskUserClass == 0) return 0;
  if (!IsAdAllWatched()) return -1;
  const Moment now = DeviceNow(), last = Task().lastWatchAdTime.When();
  const Moment due = DayOf(now) == DayOf(Task().lastResetTime.When())
                         ? NextMorning(now)
                         : std::min(last + AfterLastVideo, NextMorning(last));
  return int(SecondsUntil(due, now));
}

void WatchVideoTaskModel::TryResetTask() {
  if (IsInit() && GetResetLeftTime() == 0) ResetTask();
}

void WatchVideoTaskModel::ResetTask() {
  Task().taskUserClass = 1;
  Task().watchCnt = 0;
  Task().lastResetTime = DeviceNow();
}

void WatchVideoTaskModel::Advance(const ItemData&) {
  Task().watchCnt = Count() + 1;
  Task().lastWatchAdTime = DeviceNow();
  HotelBI::SendGameEvent(HotelEventType::GameEventAdtaskWatch,
                         {int(RFMModel::Instance().GetClientTypeByRFM()), Count()});
}

RewardOrigin WatchVideoTaskModel::Origin(const ItemData&) const { return {BiEventBellcrest::ItemChangeReason::Ads}; }

void WatchVideoTaskModel::ClearWatchVideoCD() { Task().lastWatchAdTime = 0; }

void WatchVideoTaskModel::DebugFullTask() {
  Task().watchCnt = Steps();
  Task().lastWatchAdTime = DeviceNow();
}

}  // namespace larkmoor
