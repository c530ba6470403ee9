#pragma once
#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

// Not open yet: an event of the merge board that counts merges.
class SynthesisTaskModel : public Manager<SynthesisTaskModel> {
 public:
  bool IsActivityOpened() const { return false; }
  bool HaveDouble() const { return false; }
  // Merges count double for longer. False if the event isn't on.
  bool AddMergeDoubleItem(int /*count*/, const ItemChangeReasonArgs&) { return false; }
  bool TryShowMainWindow() { return false; }
  bool TryAddMergeCount() { return false; }
  void UpdateSynthesisTaskButton(const Ref<SceneObject>& /*parent*/) {}
};

}  // namespace larkmoor
