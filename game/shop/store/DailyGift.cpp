/*
 * Gives a free gift a day from a table, with the next row's index and the time of the last claim
 * kept in the save. Claim only sends a heartbeat; ClaimAt decides and grants by the timestamp in
 * the reply. CanClaimFree and FreeTimeRemain go by ServerNow instead and change nothing.
 */
#include "game/shop/store/DailyGift.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/ShopEvents.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

const ConfigTable<ShopDailyGiftConfig>& Gifts() { return RavadIvodConfigManager::Instance().ShopDailyGiftList; }

// An index past the end, as after the table has shrunk, falls back to row 0, and so does a
// negative one, which turns huge as size_t.
size_t CurIdx() {
  const auto index = size_t(HotelSave().curFreeShopIdx);
  return index < Gifts().size() ? index : 0;
}

// Only a day that is later than the last brings another.
bool IsClaimedOn(int day) { return DayOf(HotelSave().gotShopFreeTime.When()) >= day; }

void TellOffline() { CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_no_internet_tips"}); }

void ClaimAt(const SHeartBeat& reply) {
  const Moment now = FromSaved(int64_t(reply.Timestamp));
  const ShopDailyGiftConfig* gift = DailyGift::CfgFree();
  // The day is checked again here, so of two replies on the same day only the first grants a gift.
  if (!gift || IsClaimedOn(DayOf(now))) return Global::ShowHint("store_gift_taken");
  HotelSave().gotShopFreeTime = now;
  // `gift` was looked up before this step, as CfgFree reads the same index. With 7 rows, 6 is
  // followed by 0.
  HotelSave().curFreeShopIdx = int((CurIdx() + 1) % Gifts().size());
  Rewards::GiveInBox(ItemData::Zip(gift->ItemID, gift->ItemNum), {BiEventBellcrest::ItemChangeReason::ShopFreegift},
                     GiftBoxType::Green);
  EventDispatcher::DispatchEvent(Events::HOTEL_SHOP_FREEITEM_CLAIM);
}

}  // namespace

const ShopDailyGiftConfig* DailyGift::CfgFree() { return Gifts().empty() ? nullptr : &Gifts()[CurIdx()]; }

bool DailyGift::CanClaimFree() { return CfgFree() && !IsClaimedOn(DayOf(ServerNow())); }

int64_t DailyGift::FreeTimeRemain() { return SecondsUntil(MidnightAfter(ServerNow()), ServerNow()); }

void DailyGift::Claim() {
  if (!APIManager::Instance().HasNetwork() || VersionManager::Instance().OfflineMode) return TellOffline();
  APIManager::Instance().Send(CHeartBeat{}, ClaimAt, [](const ApiError& error) {
    Log::Warning("no gift without the server's time: " + error.Text());
    TellOffline();
  });
}

}  // namespace larkmoor
