#pragma once
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

// A cell of a merge board, or an item in a bag. Times are in seconds by the server's clock, except gainTime.
struct StorageMergeItem : StorageBase {
  SAVE_RECORD(StorageMergeItem)
  FIELD(id, Saved<int32_t>);                  // -1 for an empty cell
  FIELD(state, Saved<int32_t>);               // -1 box, 0 locked, 1 open, 2 bubble, 3 locked for a time
  FIELD(productTime, Saved<uint64_t>);        // the producer's last output
  FIELD(productCount, Saved<int32_t>);        // since the store was refilled
  FIELD(openTime, Saved<uint64_t>);           // when it appeared on the board
  FIELD(productItems, StorageList<int32_t>);  // ready to hand out
  FIELD(storeMax, Saved<int32_t>);            // outputs left before it must recover
  FIELD(inCdTime, Saved<uint64_t>);           // when the store was refilled
  FIELD(bubbleType, Saved<int32_t>);
  FIELD(activeTime, Saved<uint64_t>);  // when the wait for its activation began; 0 once skipped
  FIELD(isPause, Saved<bool>);
  FIELD(pauseCDTime, Saved<int32_t>);                           // seconds left
  FIELD(dropIntervalDic, StorageDictionary<int32_t, int32_t>);  // outputs since an item last dropped, by item id
  FIELD(diamondsSpeedTime, Saved<uint64_t>);                    // of the day that the next field counts
  FIELD(diamondsSpeedCount, Saved<int32_t>);
  FIELD(inItems, StorageDictionary<int32_t, int32_t>);  // how many of each item were put in, by item id
  FIELD(rvLevlUpTime, Saved<uint64_t>);                 // when the offer to level up for a video began
  FIELD(speedUpLeftCd, Saved<int32_t>);                 // seconds of recovery set aside
  FIELD(todayCdTime, Saved<int32_t>);                   // how often it had to recover
  FIELD(lastInCdTime, Saved<uint64_t>);
  FIELD(shortCdRecoverCount, Saved<int32_t>);
  FIELD(rvDoubleRechargeTime, Saved<uint64_t>);     // when the offer of a double recharge began
  FIELD(rvDoubleRechargeLeftTime, Saved<int32_t>);  // how long it lasts from then; 0 once it is taken
  FIELD(rvDoubleRechargeCount, Saved<int32_t>);
  FIELD(pauseType, Saved<int32_t>);  // the offer that was paused: 0 to level up, 1 double recharge
  FIELD(gainTime, Saved<uint64_t>);  // milliseconds, device time, when it became a reward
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
  FIELD(lastProductBubbleTime, Saved<uint64_t>);                // seconds, server time
  FIELD(todayBubbleInfo, StorageDictionary<int32_t, int32_t>);  // how many, by item id
  FIELD(rvBagInfo, StorageDictionary<int32_t, int32_t>);        // videos watched, by bag slot
  FIELD(todayRvLvUpInfo, StorageDictionary<int32_t, int32_t>);  // how many offers, by item id
  FIELD(lastProductRvLvUpTime, Saved<uint64_t>);                // seconds, server time
  FIELD(todayUnlockBagTime, Saved<uint64_t>);                   // seconds, server time
  FIELD(lastRvBubbleTime, Saved<uint64_t>);                     // seconds, device time
  FIELD(lastRvMysteryTime, Saved<uint64_t>);                    // seconds, server time
  FIELD(todayMergeCount, Saved<int32_t>);
  FIELD(lastMergeTime, Saved<uint64_t>);  // seconds, server time
};

}  // namespace larkmoor
