// The events of the merge board on the home screen.
#include "game/events/board/SynthesisTaskModel.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/HudEntry.h"

namespace larkmoor {

REGISTER(HomeCheck, "WorldCheckModel.CheckSynthesisTask",
         [] { return WorldCheckModel::ShownIf(SynthesisTaskModel::Instance().TryShowMainWindow()); });
REGISTER(AfterMergeStep, 3, [] { return SynthesisTaskModel::Instance().TryAddMergeCount(); });

}  // namespace larkmoor
