#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

// A cell of a merge board, or an item in a bag.
struct StorageMergeItem : StorageBase {
  SAVE_RECORD(StorageMergeItem)
  FIELD(id, Saved<int32_t>);                            // -1 for an empty cell
  FIELD(state, Saved<int32_t>);                         // -1 box, 0 locked, 1 open, 2 bubble, 3 locked for a time
  FIELD(productTime, ServerMoment<uint64_t, seconds>);  // the producer's last output
  FIELD(productCount, Saved<int32_t>);                  // since the store was refilled
  FIELD(openTime, ServerMoment<uint64_t, seconds>);     // when it appeared on the board
  FIELD(productItems, StorageList<int32_t>);            // ready to hand out
  FIELD(storeMax, Saved<int32_t>);                      // outputs left before it must recover
  FIELD(inCdTime, ServerMoment<uint64_t, seconds>);     // when the store was refilled
  FIELD(bubbleType, Saved<int32_t>);
  FIELD(activeTime, ServerMoment<uint64_t, seconds>);  // when the wait for its activation began; 0 once skipped
  FIELD(isPause, Saved<bool>);
  FIELD(pauseCDTime, Saved<int32_t>);                           // seconds left
  FIELD(dropIntervalDic, StorageDictionary<int32_t, int32_t>);  // outputs since an item last dropped, by item id
  FIELD(diamondsSpeedTime, ServerMoment<uint64_t, seconds>);    // of the day that the next field counts
  FIELD(diamondsSpeedCount, Saved<int32_t>);
  FIELD(inItems, StorageDictionary<int32_t, int32_t>);   // how many of each item were put in, by item id
  FIELD(rvLevlUpTime, ServerMoment<uint64_t, seconds>);  // when the offer to level up for a video began
  FIELD(speedUpLeftCd, Saved<int32_t>);                  // seconds of recovery set aside
  FIELD(todayCdTime, Saved<int32_t>);                    // how often it had to recover
  FIELD(lastInCdTime, ServerMoment<uint64_t, seconds>);
  FIELD(shortCdRecoverCount, Saved<int32_t>);
  FIELD(rvDoubleRechargeTime, ServerMoment<uint64_t, seconds>);  // when the offer of a double recharge began
  FIELD(rvDoubleRechargeLeftTime, Saved<int32_t>);               // how long it lasts from then; 0 once it is taken
  FIELD(rvDoubleRechargeCount, Saved<int32_t>);
  FIELD(pauseType, Saved<int32_t>);         // the offer that was paused: 0 to level up, 1 double recharge
  FIELD(gainTime, DeviceMoment<uint64_t>);  // when it became a reward
};

struct StorageMergeBoard : StorageBase {
  SAVE_RECORD(StorageMergeBoard)
  FIELD(width, Saved<int32_t>);
  FIELD(height, Saved<int32_t>);
  FIELD(items, StorageList<StorageMergeItem>);  // the cells, row by row
  FIELD(bags, StorageList<StorageMergeItem>);
  FIELD(bagCapacity, Saved<int32_t>);
  FIELD(rvBagCapacity, Saved<int32_t>);                       // slots unlocked by watching videos
  FIELD(rewards, StorageList<StorageMergeItem>);              // waiting for a place on the board
  FIELD(mergeCounts, StorageDictionary<int32_t, int32_t>);    // by item id, towards a bubble
  FIELD(mergeRvCounts, StorageDictionary<int32_t, int32_t>);  // by item id, towards the offer to level up for a video
  FIELD(mergeCount, Saved<int32_t>);
  FIELD(finishTaskCount, Saved<int32_t>);
  FIELD(decoCount, Saved<int32_t>);
  FIELD(lineProducts, StorageDictionary<int32_t, int32_t>);  // by merge line
  FIELD(vipBags, StorageList<StorageMergeItem>);
  FIELD(todayBubbleCount, Saved<int32_t>);
  FIELD(lastProductBubbleTime, ServerMoment<uint64_t, seconds>);
  FIELD(todayBubbleInfo, StorageDictionary<int32_t, int32_t>);  // how many, by item id
  FIELD(rvBagInfo, StorageDictionary<int32_t, int32_t>);        // videos watched, by bag slot
  FIELD(todayRvLvUpInfo, StorageDictionary<int32_t, int32_t>);  // how many offers, by item id
  FIELD(lastProductRvLvUpTime, ServerMoment<uint64_t, seconds>);
  FIELD(todayUnlockBagTime, ServerMoment<uint64_t, seconds>);
  FIELD(lastRvBubbleTime, DeviceMoment<uint64_t, seconds>);
  FIELD(lastRvMysteryTime, ServerMoment<uint64_t, seconds>);
  FIELD(todayMergeCount, Saved<int32_t>);
  FIELD(lastMergeTime, ServerMoment<uint64_t, seconds>);
};

}  // namespace larkmoor
