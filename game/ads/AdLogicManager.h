#pragma once
#include <string>

#include "game/core/LocalizationManager.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Where a rewarded video is offered.
enum class eAdReward {
  E_DailyDeals = 1,
  E_FlashSale_Buy = 2,
  E_FlashSale_Reresh = 3,
  E_RecoverLife = 4,
  E_SpeedUpBubble = 5,
  E_SpeedUpProduct = 6,
  E_ActiveItem = 7,
  RoomItemGet = 8,
  E_UpgradeItem = 9,
  E_SplitItem = 10,
  E_EasterBubble = 12,
  E_EasterSpeedUpProduct = 13,
  E_UnlockBag = 14,
  E_AdRoomReward = 16,
  E_AdBubble = 17,
  E_mysteryBox = 18,
  E_AdStorePos1 = 19,
  E_AdStorePos2 = 20,
  E_AdStorePos3 = 21,
  E_AdStorePos4 = 22,
  E_AdStorePos5 = 23,
  E_DoubelCharge = 24,
  Free = 101,
  LevelResult = 102,
  Revive = 104,
};

// Where an advert may come between two things.
enum class eAdInterstitial {
  E_FinshTask = 1,
  E_DecoFinsh,
  E_Levelup,
  E_FinshRoom,
  E_Merge,
  E_ChangeScene,
  E_Background = 100,
  E_ReturnChooseScene,
};

struct AdInterstitial {
  int Arg1 = 0;  // for E_Merge: merges between two tries
};

// Not open yet: the rules for adverts. There never is one.
class AdLogicManager : public Manager<AdLogicManager> {
 public:
  bool ShouldShowRV(eAdReward, bool /*withBI*/ = true) { return false; }
  // False, and no call, if none may be shown.
  bool TryShowRewardedVideo(eAdReward, Callback<bool /*watched*/>) { return false; }
  int GetRvCountLeft(eAdReward) { return 0; }
  int GetRewardedVideoWatchCap(eAdReward) { return 0; }
  void SetRvCount(eAdReward, int) {}
  void SetRvCd(eAdReward, int64_t) {}
  bool IsRewardedVideoInCD(eAdReward) { return false; }
  int GetRewardedVideoCDinSeconds(eAdReward) { return 0; }

  int GetRewardedVideoCDLeft(eAdReward) { return 0; }  // seconds
  std::string GetRewardedVideoCDLeftString(eAdReward) { return {}; }
  std::string GetRVString(eAdReward) { return Localized("button_free"); }  // or how long to wait
  const AdInterstitial* GetAdInterstitialConfigs(eAdInterstitial) { return nullptr; }
  bool TryShowInterstitial(eAdInterstitial) { return false; }
  bool specialOrder = false;  // the next one is left out
  void RecordBackgroundTime() {}
  int AdDeliveryTime() const { return 0; }  // seconds that a video takes off a delivery
  int ReviveType() const { return 0; }      // of the table AdControl; 1: a level may be saved by a video
};

}  // namespace larkmoor
