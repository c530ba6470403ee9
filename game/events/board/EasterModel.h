#pragma once

#include <cstdint>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the egg hunt, an event with a board of its own.
class EasterModel : public Manager<EasterModel> {
 public:
  bool IsActivityOpened() const { return false; }
  std::string GetActivityType() const { return {}; }
  std::string ActivityId() const { return {}; }
  int GetFinishEasterTaskCount() const { return 0; }
  bool IsHaveAvailabeTaskProgressAwards() const { return false; }
  int BubbleLiveTime() const { return 0; }  // seconds
  int64_t GetShowEasterBubbleTime() const { return 0; }
  void SetShowEasterBubbleTime(int64_t /*serverSeconds*/) {}
};

}  // namespace larkmoor
