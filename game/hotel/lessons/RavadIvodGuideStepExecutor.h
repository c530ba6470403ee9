#pragma once
#include "game/hotel/lessons/HotelGGTables.h"

namespace larkmoor {

class HotelLevelCollection;
class RavadIvodGuideManager;
enum class HotelGGTouchMaskEnum;

// One step of a lesson: what it does to the level, and when it is over. It undoes nothing; the next step or the end of
// the lesson does.
class RavadIvodGuideStepExecutor {
 public:
  RavadIvodGuideStepExecutor(const HotelGGStep& step, RavadIvodGuideManager& guides, HotelLevelCollection& level)
      : StepInfo(step), guides_(guides), level_(level) {}

  const HotelGGStep& StepInfo;

  void OnStepBegan();
  void Tick(float seconds) { age_ += seconds; }
  void OnGameEvent(HotelGGEventTypeEnum type, int paramId);
  void OnTouchMaskEvent(HotelGGTouchMaskEnum touch);  // one where the hand points is also a tap on what is there
  bool IsFinished() const;

 private:
  bool IfPassDuration() const;
  void Act(HotelGGStepActionTypeEnum action, const std::string& parameter);

  RavadIvodGuideManager& guides_;
  HotelLevelCollection& level_;
  float age_ = 0;
  bool isStepFinished_ = false;
};

}  // namespace larkmoor
