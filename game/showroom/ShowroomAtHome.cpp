// The showroom and the postcards on the home screen.
#include "game/flow/HudEntry.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/rewards/RewardHooks.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/PostCardModel.h"

namespace larkmoor {

REGISTER(HomeCheck, "WorldCheckModel.CheckExhibition",
         [] { return WorldCheckModel::ShownIf(Exhibition::Model::Instance().CheckGuide()); });
REGISTER(HomeCheck, "WorldCheckModel.PostCardUnlockCheck",
         [] { return WorldCheckModel::ShownIf(PostCardModel::Instance().PostCardUnlockCheck()); });

FILL_HOOK(RewardHooks::OwnsShowroomItem,
          [](int itemId) { return Exhibition::Model::Instance().IsExhibitionItemGet(itemId); });

REGISTER(
    HudEntry, .name = "BtnPostcards", .side = HudSide::Menu, .order = 20, .icon = "icons/picture",
    .label = "UI_hud_postcards", .homeOnly = true, .shown = [] { return PostCardModel::Instance().IsUnlock(); },
    .window = "VexloUI/Postcards/UIPostcards");

REGISTER(
    LoadingStep, "the showroom", [] { Exhibition::Model::Instance().Init(); }, LoadingStep::EveryPass);
REGISTER(LoadingStep, "postcards", [] { PostCardModel::Instance().Init(); });

}  // namespace larkmoor
