#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageAds.h"
#include "game/sdk/storage/StorageBalance.h"
#include "game/sdk/storage/StorageDailyRewards.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageEventRecall.h"
#include "game/sdk/storage/StorageExp.h"
#include "game/sdk/storage/StorageGallery.h"
#include "game/sdk/storage/StorageGameProfile.h"
#include "game/sdk/storage/StorageList.h"
#include "game/sdk/storage/StorageMergeTasks.h"
#include "game/sdk/storage/StorageOffers.h"
#include "game/sdk/storage/StorageRank.h"
#include "game/sdk/storage/StorageStore.h"

namespace larkmoor {

struct StorageHotelActivity;
struct StorageKeepWin;
struct StorageMap;
struct StorageMapDeco;
struct StorageMergeBoard;
struct StorageReputation;
struct StorageRewardSendCenter;

struct StorageNodeChange : StorageBase {
  SAVE_RECORD(StorageNodeChange)
  FIELD(exhibtion, Saved<int32_t>);  // the level that opens the exhibition, fixed when first needed
};

struct StorageUserGroup : StorageBase {
  SAVE_RECORD(StorageUserGroup)
  FIELD(bundleXmas, StorageList<int32_t, Force::Local>);  // unused
  // JSON of a module's configuration, by module.
  FIELD(cacheConfig, StorageDictionary<std::string, std::string, Force::Local>);
};

struct StorageBiData : StorageBase {
  SAVE_RECORD(StorageBiData)
  FIELD(totalLife, Saved<int32_t>);                          // seconds played
  FIELD(isSendFirstLogin, ServerMoment<uint64_t, seconds>);  // of the day's first entry into the home
};

struct StorageCoolTime : StorageBase {
  SAVE_RECORD(StorageCoolTime)
  // Until the end of that local day.
  FIELD(otherDay, SavedMoments<std::string, DeviceMoment<int64_t>>);
  FIELD(lossTime, SavedMoments<std::string, DeviceMoment<int64_t>>);  // when it began
  FIELD(intervalTime, StorageDictionary<std::string, int64_t>);       // milliseconds, how long it lasts
};

struct StorageLikeUs : StorageBase {
  SAVE_RECORD(StorageLikeUs)
  FIELD(isLiked, Saved<bool>);
  FIELD(dt, DeviceMoment<int64_t>);  // of the last popup
};

struct StorageRateUs : StorageBase {
  SAVE_RECORD(StorageRateUs)
  FIELD(finished, Saved<bool>);
  FIELD(lastPopUpTime, DeviceMoment<int64_t>);
  FIELD(popTimesiOS, Saved<int32_t>);     // unused
  FIELD(lastPopiOSTime, Saved<int64_t>);  // unused
};

// All progress but for the home.
struct StorageHotel : StorageBase {
  SAVE_RECORD(StorageHotel)
  FIELD(nodeChange, StorageNodeChange);
  FIELD(adStore, StorageAdStore);
  FIELD(galleryInfo, StorageGallery);
  FIELD(firstLoginTime, Saved<uint64_t>);  // unused
  FIELD(epicTask, StorageEpicTask);
  FIELD(buildingNofication, StorageBuildingNofication);
  FIELD(buildingBundle, StorageBuildingBundle);
  FIELD(flashSale, StorageFlashSale);
  FIELD(privilegeCard, StoragePrivilegeCard);
  FIELD(startPack, StorageStartPack);
  FIELD(specialPackList, StorageList<StorageSpecialPack>);
  FIELD(todayShowSpecialPackCount, Saved<int32_t>);
  FIELD(todayShowSpecialPackTime, ServerMoment<uint64_t, seconds>);
  FIELD(onlineRewards, StorageOnlineRewards);
  FIELD(mergeBoards, StorageDictionary<int32_t, StorageMergeBoard>);  // by id; 0 is the main one
  FIELD(watchRV, StorageWatchRV);
  FIELD(decoRewards, StorageDictionary<int32_t, StorageMergeDecoRewards>);  // by room id
  FIELD(mergeDailyTask, StorageMergeDailyTask);
  FIELD(mergeFavor, StorageMergeFavor);
  FIELD(mergeUnlockItem, StorageMergeUnlockItem);
  FIELD(taskGroups, StorageDictionary<int32_t, StorageTaskGroup>);  // by id
  FIELD(experence, StorageExp);
  FIELD(privacy_agreed, Saved<bool, Force::Local>);
  FIELD(userGroupData, StorageUserGroup);
  FIELD(likeUsData, StorageLikeUs);
  FIELD(rateUsData, StorageRateUs);
  FIELD(fashionData, StorageFashion);
  FIELD(hotelActivityData, StorageApart<StorageHotelActivity>);            // live events
  FIELD(specialOffers, StorageDictionary<int32_t, StorageSpecialOffer>);   // by type
  FIELD(storeSaleData, StorageDictionary<int32_t, StorageStoreSale>);      // by the store's item
  FIELD(maps, StorageList<StorageMap>);                                    // highest id first
  FIELD(coinData, StorageDictionary<int32_t, StorageCoin, Force::Local>);  // by world id
  FIELD(diamondData, StorageDiamond);
  FIELD(starData, StorageStar);
  FIELD(magicWandData, StorageMagicWand);
  FIELD(energyData, StorageEnergy);
  FIELD(itemData, StorageDictionary<int32_t, int32_t, Force::Local>);  // how many, by item id
  // How many, by resource id: all that has no balance of its own.
  FIELD(boostsData, StorageDictionary<std::string, int32_t, Force::Local>);
  FIELD(keepWinData, StorageList<StorageKeepWin>);                    // by mapId and groupId
  FIELD(guideCompleteDic, StorageDictionary<int32_t, int32_t>);       // how often, by guide step
  FIELD(guideStepDic, StorageDictionary<int32_t, int32_t>);           // the sub-step reached, by guide step
  FIELD(guiderStepArray, StorageList<int32_t>);                       // guide steps finished
  FIELD(watchFreeRVCount, Saved<int32_t>);                            // unused
  FIELD(lastFreeRVTime, Saved<int64_t>);                              // unused
  FIELD(watchFreeLifeRVCount, Saved<int32_t>);                        // unused
  FIELD(lastFreeLifeRVTime, Saved<int64_t>);                          // unused
  FIELD(adVideoWatchCount, StorageDictionary<std::string, int32_t>);  // today, by placement
  FIELD(adVideoWatchTime, SavedMoments<std::string, DeviceMoment<int64_t, seconds>>);  // by placement
  FIELD(adResetTime, DeviceMoment<int64_t, seconds>);                                  // of the next midnight UTC
  FIELD(adSettingWatchCount, Saved<int32_t>);                                          // unused
  FIELD(lastAddEnergyTime, ServerMoment<int64_t>);
  FIELD(lastLoginDay, Saved<int32_t>);            // debug menu only
  FIELD(consecutiveLoginDays, Saved<int32_t>);    // unused
  FIELD(lastClaimDailyBonusDay, Saved<int32_t>);  // debug menu only
  FIELD(lastDailyBonusDay, Saved<int32_t>);       // unused
  FIELD(curDailyBonusDay, Saved<int32_t>);        // unused
  FIELD(unlimitEnergyEndUTCTimeInSeconds, ServerMoment<int64_t, seconds>);
  FIELD(fragmentCount, Saved<int32_t, Force::Local>);       // debug menu only
  FIELD(totalFragmentCount, Saved<int32_t, Force::Local>);  // debug menu only
  FIELD(lastAcceptEnergyTime, ServerMoment<int64_t>);
  FIELD(lastAcceptEnergyCount, Saved<int32_t>);  // on that day
  FIELD(lastLevel, Saved<int32_t>);
  FIELD(maxLevel, Saved<int32_t>);  // the highest passed
  FIELD(musicClose, Saved<bool>);
  FIELD(soundEffectClose, Saved<bool>);
  FIELD(shakeEnable, Saved<bool>);
  FIELD(gameGuideData, StorageDictionary<std::string, bool, Force::Local>);  // done, by guide group
  FIELD(facebookLoginLastPopTime, DeviceMoment<int64_t>);
  FIELD(starterPackBuyCount, Saved<int32_t, Force::Local>);     // debug menu only
  FIELD(starterPackBeginTime, Saved<int64_t, Force::Local>);    // debug menu only
  FIELD(starterPackLastPopTime, Saved<int64_t, Force::Local>);  // debug menu only
  FIELD(isSentBeInvited, Saved<bool>);
  FIELD(lastOpenRemoveAdsWindowTime, Saved<int64_t>);                       // debug menu only
  FIELD(todayOpenRemoveAdsWindowCount, Saved<int32_t>);                     // debug menu only
  FIELD(lastRemoveAdPopUpShowAdTime, Saved<int64_t>);                       // debug menu only
  FIELD(removeAdPopUpShowAdCount, Saved<int32_t>);                          // debug menu only
  FIELD(starterPackSelectId, Saved<int32_t>);                               // debug menu only
  FIELD(buyEnergyBundleBuyTime, Saved<int64_t>);                            // debug menu only
  FIELD(buyEnergyBundleBuyCount, Saved<int64_t>);                           // debug menu only
  FIELD(isNewPirce, Saved<bool>);                                           // a new player has been set up
  FIELD(fteBiMap, StorageDictionary<int32_t, bool>);                        // sent, by type of event
  FIELD(mapReputationData, StorageDictionary<int32_t, StorageReputation>);  // by map id
  FIELD(adTaskData, StorageAdTask);
  FIELD(firstRevenueTime, DeviceMoment<int64_t, milliseconds, Force::Local>);
  FIELD(triggeredDialogue, StorageDictionary<int32_t, bool>);      // by chapter id
  FIELD(playCG, Saved<bool, Force::Local>);                        // the opening film has been shown
  FIELD(mapDecoData, StorageDictionary<int32_t, StorageMapDeco>);  // by map id
  FIELD(isReputationUnlock, Saved<bool, Force::Local>);
  FIELD(shouldShowLevelReward, Saved<bool, Force::Local>);
  // Event id, its end in milliseconds of server time, and 1 once that was handled: "id,end,0".
  FIELD(lastBattlePassInfo, Saved<std::string>);
  FIELD(buyBattlePassGift, Saved<int32_t>);  // 1 once bought
  FIELD(lastPopGiftDate, ServerMoment<uint64_t>);
  FIELD(canGetNewVersionReward, Saved<bool>);
  FIELD(versionRewardGots, StorageList<int32_t>);    // version codes
  FIELD(day30LastClaimTime, Saved<int64_t>);         // unused
  FIELD(day30count, Saved<int32_t>);                 // unused
  FIELD(day30Finish, Saved<bool>);                   // unused
  FIELD(day30GiftProgress, Saved<int32_t>);          // unused
  FIELD(day30LastGiftProgressTime, Saved<int64_t>);  // unused
  FIELD(levelRushResetTime, ServerMoment<int64_t>);
  FIELD(gotShopFreeTime, ServerMoment<uint64_t, seconds>);
  FIELD(curFreeShopIdx, Saved<int32_t>);  // of the next free item
  // When it ends, by booster type.
  FIELD(infinityBoosts, SavedMoments<int32_t, ServerMoment<int64_t>>);
  FIELD(storeItems, StorageDictionary<int32_t, StorageStoreItem>);  // by id
  FIELD(storeDailyItems, StorageList<StorageStoreItem>);            // unused
  FIELD(recallData, StorageEventRecall);
  FIELD(gameProfileData, StorageGameProfile);
  FIELD(raceWin1stCount, Saved<int32_t>);
  FIELD(raceCombowWinCount, Saved<int32_t>);  // in a row, after the first
  FIELD(racePlayerLastRank, Saved<int32_t>);  // 0 before the first race
  FIELD(storageDailyBonus, StorageDailyBonus);
  FIELD(lastOpenNotifyGuideTime, DeviceMoment<int64_t, seconds>);
  FIELD(isNotifyEnable, Saved<bool>);  // the reward for it was given
  FIELD(firstOpenInviteShareTime, DeviceMoment<int64_t, seconds>);
  FIELD(biData, StorageBiData);
  FIELD(lastOpenInviteShareTime, DeviceMoment<int64_t, seconds>);
  FIELD(getPayBack, Saved<bool>);    // claimed, or nothing to claim
  FIELD(rankListData, StorageRank);  // of older versions, like the next one; now in hotelActivityData
  FIELD(rankListAIData, StorageRankAI);
  FIELD(rankListShareData, StorageRankShare);
  FIELD(rewardSendCenter, StorageDictionary<std::string, StorageRewardSendCenter>);  // by eventId
  FIELD(adsTaskCDFinishTime, DeviceMoment<int64_t, seconds>);                        // 0 if there is no wait
  FIELD(adsTaskCount, Saved<int32_t>);                                               // since adsTaskResetTime
  FIELD(adsTaskResetTime, DeviceMoment<int64_t, seconds>);
  FIELD(adsTaskFinishTime, DeviceMoment<int64_t, seconds>);  // of the last video
  FIELD(adsTaskCacheCD, DeviceMoment<int64_t>);              // until which the old configuration holds
  FIELD(adsTaskAutoPopTime, DeviceMoment<int64_t>);
  FIELD(adsTaskAutoPopCount, Saved<int32_t>);  // since adsTaskResetTime
  FIELD(adData, StorageAdDataNew);
  FIELD(coolTimeData, StorageCoolTime);
  FIELD(grantedPurchases, StorageList<std::string, Force::Upload>);  // the latest transactions, so that none pays twice
  FIELD(purchaseOrders, StorageDictionary<std::string, std::string>);  // what they brought; what isn't granted is owed
  FIELD(latePurchases, StorageList<std::string>);                      // can't be granted yet, as the player knows
};

}  // namespace larkmoor
