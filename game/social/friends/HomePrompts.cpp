// The part of HotelFBModel that decides when the home screen asks players for something.
#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/flow/UnlockManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

using Gate = UnlockManager::MergeUnlockType;

bool IsToday(Moment moment) { return DayOf(moment) == DayOf(DeviceNow()); }

}  // namespace

bool HotelFBModel::ShouldPopUpFBLikeUs() const {
  const StorageLikeUs& save = HotelSave().likeUsData;
  return !save.isLiked && UnlockManager::IsOpen(Gate::LikeUsUnlockLevel) && !IsToday(save.dt.When());
}

void HotelFBModel::RecordLikeUsPopToday() { HotelSave().likeUsData.dt = DeviceNow(); }

void HotelFBModel::LikeUs(Vec2 from) {
  if (HotelSave().likeUsData.isLiked) return;
  HotelSave().likeUsData.isLiked = true;
  Rewards::Give({{ResourceId::Diamond, LikeUsDiamonds}}, {BiEventLarkmoor::ItemChangeReason::LikeUs}, from);
}

// Once as soon as it may, and then on the days that the table names, counted by the player's own calendar. Whose game
// has a server to itself would meet nobody there.
bool HotelFBModel::TryShowFBShare() {
  if (!UnlockManager::IsOpen(Gate::FacebookLoginUnlockLevel)) return false;
  StorageHotel& save = HotelSave();
  const auto& global = HotelConfigManager::Instance().Global();
  const int64_t now = Utils::GetTimeStampSeconds();
  const int64_t local = now + GameClock().DeviceOffset(now * 1000);

  const bool first = save.firstOpenInviteShareTime < 1;
  if (first) {
    save.firstOpenInviteShareTime = DeviceNow();
  } else if (now - ClientMgr::Instance().EnterGameTimeStamp < global.ShareGuideTime * 60) {
    return false;
  }
  const int day = Utils::GetDayBySeconds(local) - Utils::GetDayBySeconds(save.firstOpenInviteShareTime) + 1;
  if (!first && !std::ranges::count(global.ShareGuideDays, day)) return false;
  if (local - save.lastOpenInviteShareTime < CommonUtils::SecondsADay) return false;
  save.lastOpenInviteShareTime = DeviceNow();
  if (AccountManager::Instance().HasBindFacebook() || AccountManager::Instance().UsesOwnServer()) return false;
  UIManager::Instance().OpenWindow(UINameConst::ClubPromptUI, {"lobby"});
  return true;
}

bool HotelFBModel::IsShouldPopFBLoginFirst() {
  const Moment last = HotelSave().facebookLoginLastPopTime.When();
  if (AccountManager::Instance().HasBindFacebook() || !ClientMgr::Instance().IsLastLevelSuccess() ||
      !HotelUtils::IsArrivedLevel(HotelConfigManager::Instance().Global().FacebookLoginUnlockLevel) || IsToday(last))
    return false;
  if (last == Moment()) IsFirstBindPop = true;
  return true;
}

}  // namespace larkmoor
