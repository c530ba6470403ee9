#pragma once
#include "game/flow/guides/WorldGuide.h"

namespace larkmoor {

// Steps on the merge board, for its own guides and those of events. Each is none unless the board is the foremost
// thing on the screen and the cells are there.
bool IsBoardInFront();
Ref<SceneObject> CellOnScreen(int cell);

GuideStep CellStep(int tutorialId, int cell, Callback<> onTap, float delay = 0);
// A pair as the board's hints give it: the second cell is dragged onto the first, which merges with it or takes it in.
GuideStep MergeStep(int tutorialId, const std::vector<int>& pair);

}  // namespace larkmoor
