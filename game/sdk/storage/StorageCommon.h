#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

struct StorageMarketing : StorageBase {
  SAVE_RECORD(StorageMarketing)
  FIELD(tracker, Saved<std::string>);
  FIELD(network, Saved<std::string>);
  FIELD(campaign, Saved<std::string>);
  FIELD(adGroup, Saved<std::string>);
  FIELD(creative, Saved<std::string>);
  FIELD(clickLabel, Saved<std::string>);
};

struct StorageActiveData : StorageBase {
  SAVE_RECORD(StorageActiveData)
  FIELD(lastActiveTime, DeviceMoment<uint64_t, seconds>);
  FIELD(totalActiveDays, Saved<uint32_t>);
  FIELD(continuousActiveDays, Saved<uint32_t>);  // up to the last one
  FIELD(activeRevenueUSDCents, Saved<uint64_t>);
};

struct StorageConfigHub : StorageBase {
  SAVE_RECORD(StorageConfigHub)
  FIELD(module, Saved<std::string>);
  FIELD(versionIOS, Saved<int32_t>);
  FIELD(versionAndroid, Saved<int32_t>);
  FIELD(userGroup, Saved<int32_t>);
  FIELD(createTime, DeviceMoment<int64_t>);
  FIELD(duration, Saved<int64_t>);  // milliseconds; less than 1: for ever
};

// How far one of the two clocks has come; see Calendar. In milliseconds.
struct StorageClock : StorageBase {
  SAVE_RECORD(StorageClock)
  FIELD(lastPlay, Saved<int64_t>);    // by the game's time
  FIELD(shown, Saved<int64_t>);       // by the clock then
  FIELD(movedBack, Saved<int64_t>);   // by how much moments last were
  FIELD(movedSince, Saved<int64_t>);  // all that were noted after this play
};

// Who the player is, and on what device.
struct StorageCommon : StorageBase {
  SAVE_RECORD(StorageCommon)
  FIELD(playerId, Saved<uint64_t, Force::Local>);  // the server's
  FIELD(deviceId, Saved<std::string, Force::Local>);
  FIELD(email, Saved<std::string, Force::Local>);
  FIELD(facebookId, Saved<std::string, Force::Local>);
  FIELD(facebookName, Saved<std::string>);
  FIELD(facebookEmail, Saved<std::string>);
  FIELD(name, Saved<std::string>);
  FIELD(revenueCount, Saved<uint32_t, Force::Local>);
  FIELD(revenueUSDCents, Saved<uint64_t, Force::Local>);
  FIELD(lastRevenueTime, DeviceMoment<uint64_t, milliseconds, Force::Local>);
  FIELD(installedAt, ServerMoment<uint64_t>);
  FIELD(updatedAt, ServerMoment<uint64_t>);  // the last play
  FIELD(adjustId, Saved<std::string, Force::Local>);
  FIELD(adid, Saved<std::string>);
  FIELD(idfa, Saved<std::string>);
  FIELD(idfv, Saved<std::string>);
  FIELD(gaid, Saved<std::string>);
  FIELD(platform, Saved<int32_t>);
  FIELD(locale, Saved<std::string>);      // the game's
  FIELD(origLocale, Saved<std::string>);  // the device's
  FIELD(country, Saved<std::string>);
  FIELD(region, Saved<std::string>);
  FIELD(timeZone, Saved<std::string>);
  FIELD(resVersion, Saved<std::string>);
  FIELD(naviveVersion, Saved<std::string>);  // the game's version code at the last refresh
  FIELD(deviceModel, Saved<std::string>);
  FIELD(deviceType, Saved<std::string>);
  FIELD(deviceMemory, Saved<std::string>);
  FIELD(inviteCode, Saved<std::string>);
  FIELD(abtests, StorageDictionary<std::string, std::string>);
  FIELD(firebaseInstanceId, Saved<std::string>);
  FIELD(appleAccountId, Saved<std::string>);
  FIELD(adsPredictUserGroup, Saved<int32_t>);
  FIELD(marketing, StorageMarketing);
  FIELD(adsUserGroupMarketingOverride, Saved<bool>);
  FIELD(activeData, StorageActiveData);
  FIELD(adCountResetTime, DeviceMoment<int64_t, seconds>);  // when the next three start anew
  FIELD(adCountStageState, Saved<int32_t>);                 // a bit for each milestone told
  FIELD(adRewardWatchedCount, Saved<int32_t>);
  FIELD(remoteGroupIdDatas, StorageDictionary<std::string, uint32_t>);  // by config module
  FIELD(configHub, StorageDictionary<std::string, StorageConfigHub>);   // by config module
  FIELD(campaignTypeCode, Saved<int32_t>);
  FIELD(extensions, StorageDictionary<std::string, std::string, Force::Upload>);
  FIELD(deviceClock, StorageClock);
  FIELD(serverClock, StorageClock);
  FIELD(plays, Saved<int64_t>);                                  // see Plays, also for the next two
  FIELD(lastPlays, StorageDictionary<std::string, uint64_t>);    // versions, by computer
  FIELD(lastUploads, StorageDictionary<std::string, uint64_t>);  // likewise
};

}  // namespace larkmoor
