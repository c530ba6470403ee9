#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Stands in the strip when the room has no order left, and shows the way on.
class MergeNoTaskItem : public Component {
 public:
  RECORD(MergeNoTaskItem)
  enum class NoTaskType { finishedRoom, availableRoomNode, lastRoom, lackingStars };

  static NoTaskType GetNotaskNoticeType();
  void Refresh();
  void OnWake() override;

 private:
  void OnClickBtn();
};

}  // namespace larkmoor
