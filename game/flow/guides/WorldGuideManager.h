#pragma once
#include <memory>
#include <vector>

#include "game/core/Manager.h"
#include "game/flow/guides/WorldGuideStep.h"

namespace larkmoor {

class GuideStage;
class WorldGuideRun;
struct ProfileReplacedEvent;

// The guides outside of the hotel's levels. Features offer one when its moment has come, and needn't care whether the
// player has had it; what each shows is a script in game/guide/world.
//
//   HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::MergeGameStore, HotelConst::MinLevelId);
class HotelWorldGuideManager : public Manager<HotelWorldGuideManager> {
 public:
  using Step = HotelWorldGuideStepEnum;
  HotelWorldGuideManager();
  ~HotelWorldGuideManager() override;

  bool OpenGuide = false;  // nothing is shown without it; the game turns it on for players

  // --- Offers. They are decided late in the frame, and the first one that has something to show wins. A forced one
  // needn't carry its script's value, and begins anew if that script is waiting.
  void CheckGuide(Step step, int value = 0, bool force = false);
  bool CanDoGuide(Step step, int value) const;
  void DebugDoGuide(Step step);
  void CheckContinue();  // a window that a guide may be waiting for has come in

  // Those of the board come once their gate is open, and as often as the table says.
  void DoCheckMergeBoxGuide(bool force);
  void DoCheckMergeBubbleGuide(bool force);
  void DoCheckMergeSpeedUpGuide(bool force);
  void DoCheckMergeLevelUpGuide(bool force);
  void DoCheckMergeRewardBagGuide(bool force, int count);
  void DoCheckCleanLineGuide();
  void DoCheckClothLineGuide();

  // --- What is on the screen
  bool IsRunning() const { return current_; }
  bool HoldsPlayer() const;  // with a mask; while only a hand points, everything works
  Step CurrentStep() const;
  int CurrentStepIndex() const;
  bool IsInForceGuideDuration() const;  // the very first guide is still to be done, and some buttons wait for that
  void OnEndOneStep();                  // the player has done what was shown
  void HideGuide();                     // the guide steps aside, unfinished

  // --- Progress
  bool IsFinished(Step step) const;
  int CompletionCount(Step step) const;
  int GetLastStepIndex(Step step) const;
  void SaveStep(Step step);
  void ClearStep(Step step);      // it may come again, from its beginning
  bool HasMark(Step step) const;  // it has begun and not ended
  void RemoveMark(Step step);

  void OnWake() override;
  void OnLateUpdate() override;

 private:
  struct Offer {
    Step step;
    int value;
    bool force;
  };
  WorldGuideRun* Find(Step step) const;
  void Consider(const Offer& offer);
  void TryShowGuide(WorldGuideRun& run);
  void OnTouch(bool inside);
  void OnProfileReplaced(const ProfileReplacedEvent&);

  std::vector<std::unique_ptr<WorldGuideRun>> runs_;  // one for each script
  std::vector<Offer> offers_;
  WorldGuideRun* current_ = nullptr;  // also in the moment between two of its steps
  std::unique_ptr<GuideStage> stage_;
};

}  // namespace larkmoor
