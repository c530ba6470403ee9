// The showroom and the postcards on the home screen.
#include "engine/ui/Text.h"
#include "game/flow/HudEntry.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/PostCardModel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

using Status = Exhibition::Model::ExhibitionStatus;

Exhibition::Model& Showroom() { return Exhibition::Model::Instance(); }

constexpr char AlbumButton[] = "BtnPostcards";

// The album's button flies to its place.
Routine PostCardUnlockCheck() {
  const auto hud = UIMainGroupController::Instance();
  if (!hud || !PostCardModel::Instance().ShouldShowPostCardUnlock()) co_return;
  WorldCheckModel::AddChainNameToFilter();
  const auto arrived = std::make_shared<bool>(false);
  hud->ShowBtnUnlockAnimation(AlbumButton, [arrived] { *arrived = true; });
  co_await Until{[arrived] { return *arrived; }};
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckExhibition",
         [] { return WorldCheckModel::ShownIf(Showroom().CheckGuide()); });
REGISTER(HomeCheck, "WorldCheckModel.PostCardUnlockCheck", PostCardUnlockCheck);

REGISTER(
    HudEntry, .name = Exhibition::Model::HudButton, .side = HudSide::Bottom, .order = 35, .icon = "icons/rosette",
    .label = "UI_hud_showroom", .shown = [] { return Showroom().GetSystemStatus() > Status::Locked; },
    .badge = [] { return int(Showroom().HaveRedPoint()); }, .tap = [] { Showroom().OnClickEntry(); },
    .look = "VexloUI/MainUI/Hud/Showroom",
    .refresh =
        [](engine::SceneObject& button) {
          const bool there = Showroom().GetSystemStatus() == Status::Active;
          const auto caption = button.Find<engine::Text>("Root/Label");
          there ? caption->SetTerm("UI_hud_showroom") : caption->SetText(Showroom().DownloadProgressText());
        });
REGISTER(
    HudEntry, .name = AlbumButton, .side = HudSide::Menu, .order = 20, .icon = "icons/picture",
    .label = "UI_hud_postcards", .homeOnly = true, .shown = [] { return PostCardModel::Instance().IsUnlock(); },
    .window = PostCardModel::MainUIPath);

REGISTER(DebugCfg, DebugTab::Home, "Show明信片解锁动画", "show postcard unlock", "", [](DebugCall& call) {
  const auto hud = UIMainGroupController::Instance();
  if (!hud) call.Refuse("the home isn't shown");
  hud->ShowBtnUnlockAnimation(AlbumButton, {});
  call.CloseMenu();
});

REGISTER(
    LoadingStep, "the showroom", [] { Showroom().Init(); }, LoadingStep::EveryPass);
REGISTER(LoadingStep, "postcards", [] { PostCardModel::Instance().Init(); });

}  // namespace larkmoor
