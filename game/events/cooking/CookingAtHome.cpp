// The cooking event on the home screen.
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/merge/view/MergeBadge.h"

namespace larkmoor {

REGISTER(HomeCheck, "MarchCooking2022.Model.Check", [] { return MarchCooking2022::Model::Instance().Check(); });
REGISTER(AfterMergeStep, 4, [] { return MarchCooking2022::Model::Instance().TryAddMergeCount(); });
REGISTER(
    MergeBadge, .order = 2, .icon = "cooker",
    .count = [] { return int(MarchCooking2022::Model::Instance().IsActivityOpened()); });

}  // namespace larkmoor
