#pragma once

// Which features are open yet. Each opens once the player has decorated so many places of the home, as the table
// "global" says.
namespace larkmoor::UnlockManager {

enum class MergeUnlockType {
  dailyTask,
  shop,
  ShopGuideLevel,
  setting,  // always open, as is mail
  mail,
  GuideChestOpen,
  GuideCdSkip,
  GuideGoldenPigCollect,
  GuideLevelRewardCollect,
  GuideBubbleOpen,
  InventoryUnlockLevel,
  PigbankUnloclLevel,
  InterADUNlockLevel,
  RVUnlockLevel,
  GuideTempStorageCollect,
  FacebookLoginUnlockLevel,
  LikeUsUnlockLevel,
  RateUsUnlockLevel,
  DailyBonusUnlockLevel,
  PushNotifyGuideUnlockNode,
  MergeOutXPLevel,
  SoftGuideUnlockLevel,  // always open here: see IsUnlockSoftGuide
  SplitUnlockLevel,
  StartPackUnlockLevel,
  WeeklyCardUnlockLevel,
  SpecialPackUnlockLevel,
  OnlineRewardsUnlockLevel,
  BuildingBundleUnlockLevel,
  FlashSaleUnlockLevel,
  EpicTaskUnlockLevel,
  GalleryUnlockLevel,
  AutoDecorateStopLevel,
  Exhibition,  // what it takes is settled for good when this is first asked
  NewEventUnlockLevel,
  RvLevelUpUnlockLevel,
  AdTask,
  AdsBubbleUnlockLevel,
  AdMysteryUnlockLevel,
};

bool IsOpen(MergeUnlockType type);
bool IsArriveUnlockNode(int nodeCount);  // for numbers that stand in other tables
bool IsUnlockSoftGuide();                // only beginners see it

}  // namespace larkmoor::UnlockManager
