// The showroom and the postcards on the home screen.
#include "engine/ui/Text.h"
#include "game/flow/HudEntry.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/rewards/RewardHooks.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/PostCardModel.h"

namespace larkmoor {
namespace {

using Status = Exhibition::Model::ExhibitionStatus;

Exhibition::Model& Showroom() { return Exhibition::Model::Instance(); }

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckExhibition",
         [] { return WorldCheckModel::ShownIf(Showroom().CheckGuide()); });
REGISTER(HomeCheck, "WorldCheckModel.PostCardUnlockCheck",
         [] { return WorldCheckModel::ShownIf(PostCardModel::Instance().PostCardUnlockCheck()); });

FILL_HOOK(RewardHooks::OwnsShowroomItem, Exhibition::Model::IsExhibitionItemGet);

REGISTER(
    HudEntry, .name = Exhibition::Model::HudButton, .side = HudSide::Bottom, .order = 35, .icon = "icons/rosette",
    .label = "UI_hud_showroom", .homeOnly = true, .shown = [] { return Showroom().GetSystemStatus() > Status::Locked; },
    .badge = [] { return int(Showroom().HaveRedPoint()); }, .tap = [] { Showroom().OnClickEntry(); },
    .look = "VexloUI/MainUI/Hud/Showroom",
    .refresh =
        [](engine::SceneObject& button) {
          const bool there = Showroom().GetSystemStatus() == Status::Active;
          const auto caption = button.Find<engine::Text>("Root/Label");
          there ? caption->SetTerm("UI_hud_showroom") : caption->SetText(Showroom().DownloadProgressText());
        });
REGISTER(
    HudEntry, .name = "BtnPostcards", .side = HudSide::Menu, .order = 20, .icon = "icons/picture",
    .label = "UI_hud_postcards", .homeOnly = true, .shown = [] { return PostCardModel::Instance().IsUnlock(); },
    .window = "VexloUI/Postcards/UIPostcards");

REGISTER(
    LoadingStep, "the showroom", [] { Showroom().Init(); }, LoadingStep::EveryPass);
REGISTER(LoadingStep, "postcards", [] { PostCardModel::Instance().Init(); });

}  // namespace larkmoor
