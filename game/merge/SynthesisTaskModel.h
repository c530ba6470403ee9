#pragma once
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

// An event of the merge board. It isn't held yet.
class SynthesisTaskModel : public Manager<SynthesisTaskModel> {
 public:
  // Merges count double for longer. False if the event isn't on.
  bool AddMergeDoubleItem(int /*count*/, const ItemChangeReasonArgs&) { return false; }
};

}  // namespace larkmoor
