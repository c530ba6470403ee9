#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// The game's general settings: one row. What opens at a "gate" opens once the player owns that many decorated places.
struct HotelGlobalConfig {
  RECORD(HotelGlobalConfig)

  // A new player
  FIELD(CoinInitialAmount, int) = 0;
  FIELD(GemInitialAmount, int) = 0;

  // Energy
  FIELD(MaxUserEnergy, int) = 0;     // to which it fills by itself; what a new player has
  FIELD(EnergyRefillTime, int) = 0;  // seconds
  FIELD(EnergyRefillAmount, int) = 0;
  FIELD(EnergyGemPrice, int) = 0;
  FIELD(FBFriendEnergyDailyClaimLimitation, int) = 0;

  // Hotel levels
  FIELD(WaiterMoveSpeed, float) = 0;
  FIELD(ReceptionistMoveSpeed, float) = 0;
  FIELD(EnableOrderGenerator, bool) = false;
  FIELD(EnableDynamicDifficulty, bool) = false;
  FIELD(LockLike, int) = 0;  // these four are gates, and divided by 1000 the first map that has the feature
  FIELD(LockSmile, int) = 0;
  FIELD(LockRoomType, int) = 0;
  FIELD(LockVip, int) = 0;
  FIELD(CancelMoveUnlockLevel, int) = 0;  // gate
  FIELD(DeliveryPrice, int) = 0;          // seconds of waiting that a diamond buys off
  FIELD(KeepWinTime, int) = 0;            // seconds that a streak stays open
  FIELD(ResetWaiterLevel, std::vector<int>);
  FIELD(HideUpgradeLevel, std::vector<int>);

  // Gates of the home screen
  FIELD(OpenUpgradeButton, int) = 0;
  FIELD(OpenMapButton, int) = 0;
  FIELD(OpenFashionButton, int) = 0;
  FIELD(SaleUnlockLevel, int) = 0;
  FIELD(PortraitUnlockLevel, int) = 0;
  FIELD(DailyBonusUnlockLevel, int) = 0;
  FIELD(OnlineRewardsUnlockLevel, int) = 0;
  FIELD(GalleryUnlockLevel, int) = 0;
  FIELD(ExhibitionLevel, int) = 0;     // the showroom, for who has come so far when first asked
  FIELD(NewExhibitionLevel, int) = 0;  // for everybody else
  FIELD(NewEventUnlockLevel, int) = 0;
  FIELD(AutoDecorateStopLevel, int) = 0;
  FIELD(PostcardUnlockLevel, int) = 0;  // a level id, which must be passed

  // Gates of the board and the store
  FIELD(DailyTaskUnlockLevel, int) = 0;
  FIELD(EpicTaskUnlockLevel, int) = 0;
  FIELD(ShopUnlockLevel, int) = 0;
  FIELD(ShopGuideLevel, int) = 0;
  FIELD(FlashSaleUnlockLevel, int) = 0;
  FIELD(InventoryUnlockLevel, int) = 0;
  FIELD(PigbankUnloclLevel, int) = 0;
  FIELD(MergeOutXPLevel, int) = 0;  // merges may drop experience
  FIELD(SplitUnlockLevel, int) = 0;
  FIELD(StartPackUnlockLevel, int) = 0;
  FIELD(SpecialPackUnlockLevel, int) = 0;
  FIELD(WeeklyCardUnlockLevel, int) = 0;
  FIELD(BuildingBundleUnlockLevel, int) = 0;

  // Guides of the board: the gate, and how often the guide is shown
  FIELD(GuideChestOpen, std::vector<int>);
  FIELD(GuideCdSkip, std::vector<int>);
  FIELD(GuideLevelRewardCollect, std::vector<int>);
  FIELD(GuideBubbleOpen, std::vector<int>);
  FIELD(GuideTempStorageCollect, std::vector<int>);  // how often again
  FIELD(GuideGoldenPigCollect, int) = 0;
  FIELD(SoftGuideUnlockLevel, std::vector<int>);  // from and to

  // Bubbles on the board
  FIELD(TodayMaxBubbleCount, int) = 0;
  FIELD(ProductBubbleCD, int) = 0;  // seconds between two
  FIELD(TaskNeedsBubbleCDTime, int) = 0;
  FIELD(TaskNeedsBubbleLiveTime, int) = 0;

  // Adverts: gates, and seconds where nothing else is said
  FIELD(InterADUNlockLevel, int) = 0;
  FIELD(RVUnlockLevel, int) = 0;
  FIELD(RvLevelUpUnlockLevel, int) = 0;
  FIELD(AdsTaskUnlockLevel, int) = 0;
  FIELD(AdsBubbleUnlockLevel, int) = 0;
  FIELD(AdMysteryUnlockLevel, int) = 0;
  FIELD(RvSpeedUpItemDuration, int) = 0;
  FIELD(RvDoubleRechargeDuration, int) = 0;
  FIELD(AdsBubbleDuration, int) = 0;
  FIELD(AdsTaskResetTime, int) = 0;
  FIELD(AdsTaskIntervalTime, int) = 0;
  FIELD(AdsTaskAutoPopCDTime, int) = 0;  // minutes
  FIELD(AdsTaskAutoPopCount, int) = 0;

  // The store renews its offers at these hours of the day
  FIELD(AdStoreRefreshTime, std::vector<int>);
  FIELD(FlashSaleRefreshTime, std::vector<int>);

  // Invitations, prompts and notifications
  FIELD(FacebookLoginUnlockLevel, int) = 0;
  FIELD(LikeUsUnlockLevel, int) = 0;
  FIELD(RateUsUnlockLevel, int) = 0;
  FIELD(InviteRewardDiamond, int) = 0;
  FIELD(InviteRewardLevel, int) = 0;
  FIELD(ShareGuideTime, int) = 0;           // minutes of play
  FIELD(ShareGuideDays, std::vector<int>);  // days since the first prompt, which is on day 1
  FIELD(PushNotifyGuideUnlockNode, int) = 0;
  FIELD(PushNoifiyPlayTimeLimit, int) = 0;  // minutes of play
  FIELD(PushNotifyRegisterDays, std::vector<int>);
  FIELD(EnablePushNotifyRewardDiamond, int) = 0;

  FIELD(SeverActivityDataFetchCD, int) = 0;  // seconds that the server's answers stay good

  // Texts of the reputation journal
  FIELD(GroupDescription, std::string);
  FIELD(HotelStarRatingDescription, std::vector<std::string>);  // by level
};

}  // namespace larkmoor
