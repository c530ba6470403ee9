// The events of the merge board on the home screen.
#include "game/events/board/SynthesisTaskModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/merge/view/MergeBadge.h"

namespace larkmoor {
namespace {

SynthesisTaskModel& Feast() { return SynthesisTaskModel::Instance(); }

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckSynthesisTask",
         [] { return WorldCheckModel::ShownIf(Feast().TryShowMainWindow()); });
REGISTER(AfterMergeStep, 3, [] { return Feast().TryAddMergeCount(); });
REGISTER(
    MergeBadge, .order = 1, .icon = "party",
    .count = [] { return Feast().IsActivityOpened() ? Feast().HaveDouble() ? 2 : 1 : 0; });
FILL_HOOK(ShowHudProgress, [](const Ref<SceneObject>& place) { Feast().UpdateSynthesisTaskButton(place); });

}  // namespace larkmoor
