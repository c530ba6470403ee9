// When the guides of the board are due.
#include "game/config/HotelConfigManager.h"
#include "game/core/AppConst.h"
#include "game/core/HotelConst.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/GuideHooks.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;
using GuideHooks::IsOrderDone;
using Gate = UnlockManager::MergeUnlockType;

constexpr int Lobby = 1, BreakfastRoom = 2;

const auto& Global() { return HotelConfigManager::Instance().Global(); }

// A rule is the progress at which the gate opens, and how often the guide comes.
void OfferWithin(const std::vector<int>& rule, Gate gate, HotelWorldGuideStepEnum step, bool force) {
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  if (rule.size() >= 2 && UnlockManager::IsOpen(gate) && guides.CompletionCount(step) < rule[1])
    guides.CheckGuide(step, HotelConst::MinLevelId, force);
}

}  // namespace

void HotelWorldGuideManager::DoCheckMergeBoxGuide(bool force) {
  if (OpenGuide && !GuideHooks::HasOpenChest())
    OfferWithin(Global().GuideChestOpen, Gate::GuideChestOpen, MergeGameBoxGuide, force);
}

void HotelWorldGuideManager::DoCheckMergeBubbleGuide(bool force) {
  if (OpenGuide) OfferWithin(Global().GuideBubbleOpen, Gate::GuideBubbleOpen, MergeGameBubble, force);
}

void HotelWorldGuideManager::DoCheckMergeSpeedUpGuide(bool force) {
  if (OpenGuide) OfferWithin(Global().GuideCdSkip, Gate::GuideCdSkip, MergeGameSpeedUp, force);
}

// Who has found out without it needn't be told.
void HotelWorldGuideManager::DoCheckMergeLevelUpGuide(bool force) {
  if (OpenGuide && HotelExperenceModel::Instance().GetLevel() == 1)
    OfferWithin(Global().GuideLevelRewardCollect, Gate::GuideLevelRewardCollect, MergeGameLevelUp, force);
}

void HotelWorldGuideManager::DoCheckMergeRewardBagGuide(bool force, int count) {
  if (UnlockManager::IsOpen(Gate::GuideTempStorageCollect) && GuideHooks::HasWaitingGifts() &&
      CompletionCount(MergeGameBoxRewardBag) <= count) {
    CheckGuide(MergeGameBoxRewardBag, HotelConst::MinLevelId, force);
  }
}

// A line is taught between the order that gives its first items and those that ask for what it makes.
void HotelWorldGuideManager::DoCheckCleanLineGuide() {
  if (IsOrderDone(90001100, Lobby) && !IsOrderDone(90001130, Lobby) && !IsOrderDone(90001040, Lobby))
    CheckGuide(MergeCleanerCombine, HotelConst::MinLevelId, true);
}

void HotelWorldGuideManager::DoCheckClothLineGuide() {
  if (IsOrderDone(4007970, BreakfastRoom) && !IsOrderDone(4007010, BreakfastRoom))
    CheckGuide(MergeClothLineCombine, HotelConst::MinLevelId, true);
}

bool HotelWorldGuideManager::IsInForceGuideDuration() const {
  return OpenGuide && !IsFinished(MergeGameCombineGuide1) && !IsOrderDone(AppConst::firstTaskId, Lobby);
}

}  // namespace larkmoor
