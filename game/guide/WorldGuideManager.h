#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

enum class HotelWorldGuideStepEnum {
  None = 0,
  Upgrade1 = 2,
  Upgrade2 = 3,
  DropFoodCondition = 9,
  MissGuestCondition = 13,
  MissOrderCondition = 14,
  Booster601 = 20,
  Booster602 = 21,
  Booster603 = 22,
  Booster604 = 23,
  Booster605 = 24,
  PassMap1 = 25,
  PassMap2 = 26,
  PassMap3 = 27,
  UseBooster602 = 28,
  UseBooster603 = 29,
  MergeGameCombineGuide1 = 45,
  MergeGameClickNode = 46,
  MergeGameCombineGuide2 = 47,
  MergeGameLevelUp = 51,
  MergeGameStore = 52,
  MergeGameBubble = 54,
  MergeFlashSale = 55,
  MergeDailyTask = 56,
  MergeEpicTask = 57,
  MergeGallery = 58,
  MergePlumbingStart = 63,
  MergePlumbingCombine1 = 64,
  MergeCleanerCombine = 69,
  MergeClothLineCombine = 70,
};

// Not open yet: the guides outside of the hotel's levels. None ever runs.
class HotelWorldGuideManager : public Manager<HotelWorldGuideManager> {
 public:
  bool IsRunning() const { return false; }
  HotelWorldGuideStepEnum CurrentStep() const { return HotelWorldGuideStepEnum::None; }
  int CurrentStepIndex() const { return 0; }
  bool IsFinished(HotelWorldGuideStepEnum) const { return false; }
  bool IsInForceGuideDuration() const { return false; }
  void CheckContinue() {}
  void OnEndOneStep() {}
  void HideGuide() {}
  void CheckGuide(HotelWorldGuideStepEnum, int /*value*/, bool /*force*/) {}

  void DoCheckMergeBoxGuide(bool /*force*/) {}
  void DoCheckMergeBubbleGuide(bool /*force*/) {}
  void DoCheckMergeSpeedUpGuide(bool /*force*/) {}
  void DoCheckMergeLevelUpGuide(bool /*force*/) {}
  void DoCheckMergeRewardBagGuide(bool /*force*/, int /*count*/) {}
  void DoCheckCleanLineGuide() {}
  void DoCheckClothLineGuide() {}
  bool CanGuide(HotelWorldGuideStepEnum, int /*levelId*/) const { return false; }
  bool OpenGuide = false;
};

}  // namespace larkmoor
