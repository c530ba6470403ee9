#pragma once
#include "game/core/Manager.h"

namespace larkmoor::FeastView {

// The parts that the feast's bar and its window have in common, below `parent`: "Slider", and "Box" for what the
// present course brings. `served` is the count to show, as it may still be rising.
void ShowProgress(const SceneObject& parent, int served);
void ShowPrize(const SceneObject& parent);

// "CountDownEx" joins "CountDown" for as long as merges count double.
void ShowTimes(const SceneObject& parent);

}  // namespace larkmoor::FeastView
