/*
 * Runs a ladder of videos with prizes, whose progress lies in the save. InitData wakes it if there
 * is a row; from then on a tick each second renews the ladder when its day is over and keeps the
 * red point current. Advance records a step and sets the wait for the next, and OnWatch tells
 * listeners the outcome. While it is asleep Config gives null, and GetOpenStatus is false.
 */
#include "game/ads/AdTaskManager.h"

#include <algorithm>

#include "engine/types/Json.h"
#include "game/ads/AdTaskDay.h"
#include "game/config/AdConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/AdEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/RedPointCenter.h"

namespace larkmoor {
namespace {

constexpr char RedPoint[] = "adstask", Tick[] = "tick";

const AdTask* Row() { return AdConfigManager::Instance().Task(); }

}  // namespace

void AdTaskManager::InitData() {
  // The debug menu calls this before each use, so a second call must change nothing.
  if (isInit_) return;
  AdConfigManager::Instance().UseCache();
  if (!Row()) return Log::Warning("no ad task: the player's group has no row in adtask");
  // Must come before TryResetTask, which does nothing while this is false.
  isInit_ = true;
  TryResetTask();
  Repeat(Tick, 1, 1, [this] {
    TryResetTask();
    RefreshRedPoint();
  });
  EventDispatcher::DispatchEvent(Events::HOTEL_ADSTASK_INIT_DONE);
}

void AdTaskManager::Dispose() {
  isInit_ = false;
  Cancel(Tick);
  RefreshRedPoint();
}

const VideoSteps* AdTaskManager::Config() const { return isInit_ ? Row() : nullptr; }

int AdTaskManager::ConfigID() const { return Config() ? Row()->GroupId : 0; }

int AdTaskManager::Count() const { return HotelSave().adsTaskCount; }

int AdTaskManager::GetWaitLeftSecond() const {
  return int(SecondsUntil(HotelSave().adsTaskCDFinishTime.When(), DeviceNow()));
}

int AdTaskManager::GetResetLeftTime() const {
  // Counted from the midnight after the last reset: with 3600 in the table, a reset on Monday at
  // 10:00 makes the next one due on Tuesday at 01:00.
  const Moment midnight = MidnightAfter(HotelSave().adsTaskResetTime.When());
  return int(SecondsUntil(midnight + seconds(HotelConfigManager::Instance().Global().AdsTaskResetTime), DeviceNow()));
}

void AdTaskManager::TryResetTask() {
  // Zero in the save means that it has never been reset.
  if (isInit_ && (HotelSave().adsTaskResetTime == 0 || GetResetLeftTime() == 0)) Reset();
}

void AdTaskManager::Reset() {
  StorageHotel& save = HotelSave();
  save.adsTaskCount = 0;
  // The next reset is worked out from this; if it stayed as it was, the tick would reset the
  // ladder every second.
  save.adsTaskResetTime = DeviceNow();
  save.adsTaskCDFinishTime = 0;
  AdTaskDay::Reset();
}

bool AdTaskManager::GetOpenStatus() const {
  // Config comes first, as it proves that there is a row to read.
  return Config() && Row()->HaveAds && UnlockManager::IsOpen(UnlockManager::MergeUnlockType::AdTask) &&
         !IsAdAllWatched();
}

bool AdTaskManager::ShouldAutoPopAdTask() {
  // AutoPop must stay last: it opens the window and uses up one of the day's openings.
  if (!GetOpenStatus() || GetWaitLeftSecond() > 0 || !AdTaskDay::AutoPop(Window)) return false;
  LarkmoorBiManager::SendGameEvent(GameEventAdtaskIconTap, {{"data1", ConfigID()}});
  return true;
}

RewardOrigin AdTaskManager::Origin(const ItemData& prize) const { return AdTaskDay::Origin(prize); }

void AdTaskManager::Advance(const ItemData& prize) {
  StorageHotel& save = HotelSave();
  const VideoSteps* row = Config();
  // Uses the count before it is raised below. With waits of {60, 300}, the first video sets 60
  // seconds, the second 300, and later ones none. Without a row there is no wait either.
  save.adsTaskCDFinishTime =
      DeviceNow() + seconds(row && Count() < std::ssize(row->WaitTime) ? row->WaitTime[Count()] : 0);
  save.adsTaskCount = Count() + 1;
  save.adsTaskFinishTime = DeviceNow();
  LarkmoorBiManager::SendGameEvent(GameEventAdtaskGet,
                                   {{"data1", prize.id}, {"data2", prize.count}, {"data3", ConfigID()}});
  // Count() has been raised by now, so the first video is reported as 1.
  LarkmoorBiManager::SendGameEvent(
      GameEventAdtaskWatch, {{"source", IsFromMain ? "main" : "adstore"}, {"data1", ConfigID()}, {"data2", Count()}});
}

void AdTaskManager::OnWatch(bool watched, const ItemData& prize) {
  // Goes out for a video that wasn't watched, too, so listeners must look at `watched`.
  EventDispatcher::DispatchEvent(Events::HOTEL_ADSTASK_FINISH_ONE, watched, prize.id, prize.count);
}

void AdTaskManager::RefreshRedPoint() {
  const int waiting = CanWatchAd();
  // Without this, the tick would send the event below every second while a video is waiting.
  if (waiting == RedPointCenter::Instance().Get(RedPoint)) return;
  if (waiting) EventDispatcher::DispatchEvent(Events::HOTEL_ADSTASK_NEW);
  RedPointCenter::Instance().Set(RedPoint, waiting);
}

void AdTaskManager::DEBUG_ClearCD() { HotelSave().adsTaskCDFinishTime = 0; }

std::string AdTaskManager::DEBUG_Print() const {
  if (!Config()) return "asleep";
  return Format("{0} of {1}, wait {2} s, reset in {3}\n{4}", Count(), Steps(), GetWaitLeftSecond(),
                Utils::GetTimeString("%hh:%mm:%ss", GetResetLeftTime()), ToJson(*Row()));
}

}  // namespace larkmoor
