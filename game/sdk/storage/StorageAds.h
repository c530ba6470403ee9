#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageAdPlayRecord : StorageBase {
  SAVE_RECORD(StorageAdPlayRecord)
  FIELD(playCount, Saved<int32_t>);
  FIELD(lastPlayTime, Saved<int64_t>);
  FIELD(currentPlayCount, Saved<int32_t>);
  FIELD(successGetRewardCount, Saved<int32_t>);
};

// The shop that pays for watching videos. Only the fields from rVShopOpenTime to curRVShopListID are in use: how often
// videos were watched stands in StorageHotel.
struct StorageAdDataNew : StorageBase {
  SAVE_RECORD(StorageAdDataNew)
  FIELD(userGroup, Saved<int32_t>);
  FIELD(subUserGroup, Saved<int32_t>);
  FIELD(costAmount, Saved<double>);
  FIELD(costCurrency, Saved<std::string>);
  FIELD(costType, Saved<std::string>);
  FIELD(noADEndTime, Saved<int64_t>);
  FIELD(loginTime, Saved<int64_t>);
  FIELD(adPlayRecords, StorageDictionary<std::string, StorageAdPlayRecord>);
  FIELD(interstitalPlayRecords, StorageDictionary<std::string, StorageAdPlayRecord>);
  FIELD(interstitalDayTimestamp, Saved<int64_t>);
  FIELD(playedInterstitalToday, Saved<int32_t>);
  FIELD(misteryGiftCount, Saved<int32_t>);
  FIELD(adVideoWatchCount, StorageDictionary<std::string, int32_t>);
  FIELD(adVideoWatchTime, StorageDictionary<std::string, int64_t>);
  FIELD(adResetTime, Saved<int64_t>);
  FIELD(adSettingWatchCount, Saved<int32_t>);
  FIELD(rvTotalWatchCount, StorageDictionary<int32_t, int32_t>);
  FIELD(interstitialTotalWatchCount, StorageDictionary<int32_t, int32_t>);
  FIELD(rVShopOpenTime, DeviceMoment<int64_t>);
  FIELD(curRVShopGotRecord, StorageList<int32_t>);  // places in the list
  FIELD(lastRVShopPopupTime, Saved<int64_t>);
  FIELD(curRVShopListIndex, Saved<int32_t>);
  FIELD(curRVShopListID, Saved<int32_t>);
  FIELD(adRewardIndex, StorageDictionary<std::string, int32_t>);
};

// What the store offers for videos.
struct StorageAdStore : StorageBase {
  SAVE_RECORD(StorageAdStore)
  FIELD(refreshTime, DeviceMoment<uint64_t, seconds>);
  FIELD(adItems, StorageDictionary<int32_t, int32_t>);  // by slot, from 1
};

struct StorageAdTask : StorageBase {
  SAVE_RECORD(StorageAdTask)
  FIELD(taskUserClass, Saved<int32_t>);  // 0 until the first task
  FIELD(watchCnt, Saved<int32_t>);
  FIELD(lastResetTime, DeviceMoment<int64_t>);
  FIELD(lastWatchAdTime, DeviceMoment<int64_t>);
};

struct StorageWatchRV : StorageBase {
  SAVE_RECORD(StorageWatchRV)
  FIELD(recoverEnergyCount, Saved<int32_t>);
  FIELD(recoverEnergyTime, ServerMoment<uint64_t, seconds>);
  FIELD(diamondsCount, Saved<int32_t>);
  FIELD(popEnergyPackTime, ServerMoment<uint64_t, seconds>);
};

}  // namespace larkmoor
