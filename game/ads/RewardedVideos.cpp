/*
 * Decides whether a rewarded video may play, plays it and counts it. TryShowRewardedVideo asks the
 * gates, records the count and cool-down as the video starts, and tells the caller at its end
 * whether it was watched. Counts and last times for each placement are in the hotel save under the
 * enum's number. A separate total for the day, in the common save, grows only with videos that
 * were watched and sets off the milestones.
 */
#include <algorithm>
#include <limits>

#include "engine/types/Values.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/AdConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/AdEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"

// AdLogicManager's rules for rewarded videos.
namespace larkmoor {
namespace {

std::string KeyOf(eAdReward pos) { return std::to_string(int(pos)); }
const AdReward* RowOf(eAdReward pos) { return AdConfigManager::Instance().Reward(int(pos)); }

// Each `bit` marks its milestone as sent in the saved adCountStageState, so the values must stay
// single bits that differ from one another.
constexpr struct {
  int videos, bit;
  const char* name;
} Milestones[] = {{15, 0x1, "RV_DIDREWARD_STAGE_1"},
                  {20, 0x10, "RV_DIDREWARD_STAGE_2"},
                  {30, 0x100, "RV_DIDREWARD_STAGE_3"},
                  {50, 0x1000, "RV_DIDREWARD_STAGE_4"}};

// Counts the day's watched videos over all placements.
void AddRewardWatchCount() {
  StorageCommon& save = CommonSave();
  // No timer does this: the first watched video at or after the stored midnight starts the new
  // day, clearing the total and the milestones already sent.
  if (save.adCountResetTime.When() <= DeviceNow()) {
    save.adCountResetTime = MidnightAfter(DeviceNow());
    save.adCountStageState = 0;
    save.adRewardWatchedCount = 0;
  }
  save.adRewardWatchedCount = save.adRewardWatchedCount + 1;
  for (const auto& [videos, bit, name] : Milestones) {
    // The 20th video takes the state from 0x1 to 0x11; the 21st finds that bit set and sends
    // nothing. Comparing with less-than instead of equality also lets a milestone that was passed
    // unsent go out later.
    if (save.adRewardWatchedCount < videos || (save.adCountStageState & bit)) continue;
    save.adCountStageState = save.adCountStageState | bit;
    // The post needs a login service, but the tracking event below goes out without one.
    if (SDK::GetInstance().loginService) LocalSocialNetwork::Instance().Post(name);
    BIManager::onThirdPartyTracking(name);
  }
}

}  // namespace

void AdLogicManager::AddVideoGates() {
  // The tests answer true to refuse, as for interstitials, and an unknown placement name is
  // refused too.
  const auto refuse = [this](AdGates::Reason reason, auto test) {
    gates.RegisterFailDelegate(AD_Type::RewardVideo, reason, [test](const std::string& placement) {
      eAdReward pos{};
      return !SetText(pos, placement) || test(pos);
    });
  };
  refuse(CommonMonetizationEventReasonAdNewuserlevel, [this](eAdReward) { return !IsRVUnlocked(); });
  refuse(CommonMonetizationEventReasonAdOverdisplay, [this](eAdReward pos) { return IsRewardedVideoMeetCap(pos); });
  refuse(CommonMonetizationEventReasonAdSeperateCooldown, [this](eAdReward pos) { return IsRewardedVideoInCD(pos); });
  refuse(CommonMonetizationEventReasonAdNofill, [this](eAdReward) { return !IsRewardVideoReady(); });
}

bool AdLogicManager::ShouldShowRV(eAdReward pos, bool withBI) {
  return gates.Pass(AD_Type::RewardVideo, GetText(pos), withBI);
}

bool AdLogicManager::TryShowRewardedVideo(eAdReward pos, Callback<bool> done) {
  // On false `done` is not called, so a caller who owes somebody an answer must give it himself,
  // as UIAdRewardButton::OnClick does.
  if (!ShouldShowRV(pos, false)) return false;
  const std::string placement = GetText(pos);
  BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventRewardVideoDisplay, placement);
  BIManager::LocalBackupImmediately();
  // Makes the interstitial gate refuse once, so that an interstitial doesn't follow straight on
  // this video.
  specialOrder = true;
  // Done at the start, so a video that is cancelled uses up the count and starts the cool-down
  // like one that is watched.
  AddRewardedVideoWatchCount(pos);
  AudioManager::Instance().PauseAllMusic();
  // Copies `placement` and `done`, because both are needed after this function has returned.
  const auto ended = [placement, done](bool watched) {
    AudioManager::Instance().ResumeAllMusic();  // first: `done` may fail, or start another advert
    BIManager::SendCommonMonetizationAdEvent(
        watched ? CommonMonetizationEventRewardVideoDisplaySuccess : CommonMonetizationEventRewardVideoUserCanceled,
        placement);
    if (watched) AddRewardWatchCount();
    done(watched);
  };
  AdsManager::Instance().PlayReward(ended, placement);
  return true;
}

void AdLogicManager::AddRewardedVideoWatchCount(eAdReward pos) {
  EventDispatcher::DispatchEvent(Events::WatchRewardVideo);
  // The cool-down starts for this placement alone, while the count below is shared.
  RecordRewardedVideoCD(pos);
  const auto count = [this](eAdReward one) { SetRvCount(one, GetRewardedVideoWatchCount(one) + 1); };
  count(pos);
  const AdReward* row = RowOf(pos);
  if (!row) return;
  for (const int other : row->LimitPerDayCoEffect) {
    // If placement 3 lists 3 and 5, one video raises each of them by one. Without this test 3
    // would go up by two.
    if (other != int(pos)) count(eAdReward(other));
  }
}

bool AdLogicManager::IsRVUnlocked() const {
  return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::RVUnlockLevel);
}

bool AdLogicManager::IsRewardVideoReady() const { return AdsManager::Instance().IsRewardReady(); }

int AdLogicManager::GetRewardedVideoWatchCap(eAdReward pos) const {
  const AdReward* row = RowOf(pos);
  if (!row) return 0;
  int cap = row->LimitPerDay;
  for (const int other : row->LimitPerDayCoEffect) {
    // The largest limit of the group holds for this placement: its own 5 and a shared 8 give 8.
    // Listed placements without a row are passed over, while a missing row for `pos` itself gives
    // 0, so no videos.
    if (const AdReward* shared = RowOf(eAdReward(other))) cap = std::max(cap, shared->LimitPerDay);
  }
  return cap;
}

int AdLogicManager::GetRewardedVideoWatchCount(eAdReward pos) {
  // Lets a reset that is due happen first, so that the count read is of the current day.
  TryToSetAdResetTime();
  return HotelSave().adVideoWatchCount.Get(KeyOf(pos));
}

int AdLogicManager::GetRvCountLeft(eAdReward pos) {
  const int cap = GetRewardedVideoWatchCap(pos);
  // A negative cap means no limit and is given as the largest int. Otherwise the result stops at
  // 0, also when the count has passed the cap.
  return cap < 0 ? std::numeric_limits<int>::max() : std::max(0, cap - GetRewardedVideoWatchCount(pos));
}

int AdLogicManager::GetRewardedVideoCDinSeconds(eAdReward pos) const {
  const AdReward* row = RowOf(pos);
  return row ? row->ShowInterval : 0;
}

int AdLogicManager::GetRewardedVideoCDLeft(eAdReward pos) {
  const int64_t last = HotelSave().adVideoWatchTime.Get(KeyOf(pos));
  // In seconds, unlike the times for interstitials. Watched at 1,000 with a ShowInterval of 60, at
  // 1,045 it has 15 left. A last time of 0 means no wait.
  return last == 0 ? 0 : int(std::max<int64_t>(0, last + GetRewardedVideoCDinSeconds(pos) - Utils::TotalSeconds()));
}

std::string AdLogicManager::GetRewardedVideoCDLeftString(eAdReward pos) {
  return Utils::GetTimeString("%mm:%ss", GetRewardedVideoCDLeft(pos));
}

std::string AdLogicManager::GetRVString(eAdReward pos) {
  // Looks at the cool-down alone: a placement refused for another reason still gets the free
  // label.
  return IsRewardedVideoInCD(pos) ? GetRewardedVideoCDLeftString(pos) : Localized("button_free");
}

void AdLogicManager::SetRvCount(eAdReward pos, int count) {
  // A reset that is due must come before the write, or the next read could wipe the count just
  // set.
  TryToSetAdResetTime();
  HotelSave().adVideoWatchCount.Set(KeyOf(pos), count);
}

// The time is in seconds, as GetRewardedVideoCDLeft reckons; 0 ends the cool-down.
void AdLogicManager::SetRvCd(eAdReward pos, int64_t lastWatched) {
  HotelSave().adVideoWatchTime.Set(KeyOf(pos), lastWatched);
}

void AdLogicManager::RecordRewardedVideoCD(eAdReward pos) { SetRvCd(pos, Utils::TotalSeconds()); }

}  // namespace larkmoor
