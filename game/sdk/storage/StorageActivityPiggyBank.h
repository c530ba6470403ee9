#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

struct StorageActivityPiggyBankOneData : StorageBase {
  SAVE_RECORD(StorageActivityPiggyBankOneData)
  FIELD(cliamRewardData, Saved<bool>);  // unused
  FIELD(diamondData, Saved<int32_t>);
  FIELD(diamondAccumulateData, Saved<int32_t>);  // with those not yet shown
  FIELD(lastDiamondData, Saved<int32_t>);        // as the home screen last showed it
  FIELD(oldManOpenState, Saved<bool>);           // got the opening bonus
  FIELD(endTimestamp, ServerMoment<int64_t>);
  FIELD(callOldMan, Saved<bool>);  // unused
  FIELD(letGo, Saved<bool>);       // which counts only while the event is over
};

struct StorageActivityPiggyBank : StorageBase {
  SAVE_RECORD(StorageActivityPiggyBank)
  FIELD(nowDataId, Saved<std::string>);  // the bank in use
  FIELD(isOpenFirstOldMan, Saved<bool>);
  FIELD(openState, StorageDictionary<std::string, bool>);                                    // by bank id
  FIELD(allPiggyBankData, StorageDictionary<std::string, StorageActivityPiggyBankOneData>);  // by bank id
  FIELD(isFinishAll, Saved<bool>);
};

}  // namespace larkmoor
