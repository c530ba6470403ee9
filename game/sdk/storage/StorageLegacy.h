#pragma once
#include "game/sdk/storage/StorageHome.h"

// An earlier layout of the save. None of it hangs in the tree, so nothing here is ever stored: features keep their
// state in the records of Saves.h.
namespace larkmoor::Legacy {

struct StorageMailData : StorageBase {
  SAVE_RECORD(StorageMailData)
  FIELD(mailState, StorageDictionary<std::string, int32_t, Force::Local>);
};

struct StorageGuide : StorageBase {
  SAVE_RECORD(StorageGuide)
  FIELD(guideFinished, StorageDictionary<std::string, std::string, Force::Local>);
};

struct StorageBI : StorageBase {
  SAVE_RECORD(StorageBI)
  FIELD(finishedBI, StorageDictionary<std::string, int32_t, Force::Local>);
  FIELD(enterRoomCountAfterFinished, StorageDictionary<std::string, int32_t, Force::Local>);
  FIELD(changeNodeCountAfterFinished, StorageDictionary<std::string, int32_t, Force::Local>);
};

struct StorageVadsCount : StorageBase {
  SAVE_RECORD(StorageVadsCount)
  FIELD(vAdsRating, Saved<int32_t, Force::Local>);
  FIELD(vAdsPurchase, Saved<int32_t, Force::Local>);
  FIELD(vAdsDaily, Saved<int32_t, Force::Local>);
};

struct StorageDialog : StorageBase {
  SAVE_RECORD(StorageDialog)
  FIELD(finishedDialog, StorageList<int32_t, Force::Local>);
};

struct StorageSpin : StorageBase {
  SAVE_RECORD(StorageSpin)
  FIELD(count, Saved<int32_t>);
  FIELD(nextFreeTime, Saved<uint64_t>);
};

struct StorageAdData : StorageBase {
  SAVE_RECORD(StorageAdData)
  FIELD(lastResetTime, Saved<std::string, Force::Local>);
  FIELD(adPlayTimeDic, StorageDictionary<int32_t, std::string>);
  FIELD(adPlayCountDic, StorageDictionary<int32_t, int32_t>);
};

struct StorageShopPack : StorageBase {
  SAVE_RECORD(StorageShopPack)
  FIELD(packStartTimestamp, Saved<uint64_t, Force::Local>);
  FIELD(packPurchaseTimestamp, Saved<uint64_t, Force::Local>);
  FIELD(dailyPackBuyTimestamp, Saved<uint64_t, Force::Local>);
  FIELD(storeSaleEveryDayPopTimestamp, Saved<uint64_t, Force::Local>);
};

struct StorageCommonData : StorageBase {
  SAVE_RECORD(StorageCommonData)
  FIELD(id, Saved<int32_t, Force::Local>);
  FIELD(items, StorageDictionary<std::string, int32_t, Force::Local>);
  FIELD(hasFirstLead, Saved<int32_t, Force::Local>);
  FIELD(likeUs, Saved<bool, Force::Local>);
  FIELD(rateUs, Saved<bool, Force::Local>);
  FIELD(connectFacebook, Saved<bool, Force::Local>);
  FIELD(lastPopupLikeUs, Saved<std::string, Force::Local>);
  FIELD(lastPopupRateUs, Saved<std::string, Force::Local>);
  FIELD(lastPopupConnectFacebook, Saved<std::string, Force::Local>);
  FIELD(acceptPrivacy, Saved<bool, Force::Local>);
  FIELD(interstialLastShowDay, Saved<std::string, Force::Local>);
  FIELD(interstitialTodayCounter, Saved<int32_t, Force::Local>);
  FIELD(rewardLastShowDay, Saved<std::string, Force::Local>);
  FIELD(rewardTodayCounter, Saved<int32_t, Force::Local>);
  FIELD(starterPackShowTime, Saved<std::string, Force::Local>);
  FIELD(shouldShowStarterPack, Saved<int32_t, Force::Local>);
  FIELD(notifitionOn, Saved<bool, Force::Local>);
  FIELD(musicOn, Saved<bool, Force::Local>);
  FIELD(soundOn, Saved<bool, Force::Local>);
  FIELD(playCG, Saved<bool, Force::Local>);
  FIELD(gotFacebookAward, Saved<bool, Force::Local>);
  FIELD(gotAppleAward, Saved<bool, Force::Local>);
};

struct StorageMain : StorageBase {
  SAVE_RECORD(StorageMain)
  FIELD(mailData, StorageMailData);
  FIELD(guide, StorageGuide);
  FIELD(bi, StorageBI);
  FIELD(vadsCount, StorageVadsCount);
  FIELD(commonData, StorageCommonData);
  FIELD(notFirstPlay, Saved<bool, Force::Local>);
  FIELD(homeData, StorageHome);
  FIELD(dialogData, StorageDialog);
  FIELD(removeAd, Saved<bool>);
  FIELD(spin, StorageSpin);
  FIELD(adData, StorageAdData);
  FIELD(shopPack, StorageShopPack);
};

struct StorageCatData : StorageBase {
  SAVE_RECORD(StorageCatData)
  FIELD(lastVideoShowDay, Saved<std::string, Force::Local>);
  FIELD(lastVideoShowTick, Saved<std::string, Force::Local>);
  FIELD(lastFreeDay, Saved<std::string, Force::Local>);
  FIELD(todayVideoCount, Saved<int32_t, Force::Local>);
  FIELD(todayFreeCount, Saved<int32_t, Force::Local>);
  FIELD(currentStage, Saved<int32_t, Force::Local>);
  FIELD(autoAddChance, Saved<bool, Force::Local>);
};

struct StorageHomeFreeData : StorageBase {
  SAVE_RECORD(StorageHomeFreeData)
  FIELD(currentStage, Saved<int32_t, Force::Local>);
  FIELD(isGetFreeEnergy, Saved<int32_t, Force::Local>);
};

}  // namespace larkmoor::Legacy
