#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

struct StoragePrivilegeCard : StorageBase {
  SAVE_RECORD(StoragePrivilegeCard)
  FIELD(isRemoveInterAds, Saved<bool>);
  FIELD(removeInterAdsTime, ServerMoment<uint64_t, seconds>);
  FIELD(autoShowTime, ServerMoment<uint64_t, seconds>);  // of the offer to remove adverts
  FIELD(weeklyCardBuyTime, ServerMoment<uint64_t, seconds>);
  FIELD(weeklyCardPopTime, DeviceMoment<uint64_t, seconds>);  // 0 for never
  FIELD(weeklyCardBuyCount, Saved<int32_t>);                  // while none was active
  FIELD(continuousBuyCount, Saved<int32_t>);                  // while one was active
};

struct StorageOnlineRewards : StorageBase {
  SAVE_RECORD(StorageOnlineRewards)
  FIELD(firstLoginTime, ServerMoment<uint64_t>);
  FIELD(lastOnlineRewardID, Saved<int32_t>);            // 0 for none today
  FIELD(lastOnlineRewardTime, ServerMoment<uint64_t>);  // when the wait for the next one began
  FIELD(dayCount, Saved<int32_t>);                      // only older versions wrote it
  FIELD(notifyCount, Saved<int32_t>);                   // today
};

struct StorageDailyBonus : StorageBase {
  SAVE_RECORD(StorageDailyBonus)
  FIELD(first30DayLogin, ServerMoment<int64_t>);
  FIELD(firstPasslevel21, Saved<bool>);      // unused
  FIELD(day30count, Saved<int32_t>);         // days claimed of these seven
  FIELD(dayFashionCount, Saved<int32_t>);    // unused
  FIELD(day30Finish, Saved<bool>);           // the first seven days are over
  FIELD(day30GiftProgress, Saved<int32_t>);  // days on the way to the gifts
  FIELD(day30LastGiftProgressTime, ServerMoment<int64_t>);
  FIELD(day30LastClaimTime, ServerMoment<int64_t>);
};

}  // namespace larkmoor
