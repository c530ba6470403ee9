// The way into the showroom, and its first piece.
#include "game/flow/guides/WorldGuide.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/UIExhibition.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;

constexpr int Plinth = 999905;
constexpr size_t FreePiece = 1;
constexpr float Settling = 0.6f;

GuideStep OpenShowroom() {
  const auto hud = UIMainGroupController::Instance();
  return hud && !hud->IsOut() ? Anywhere(ButtonStep(999901, hud->GetButton(Exhibition::Model::HudButton), Settling))
                              : GuideStep();
}

GuideStep ChoosePlace() {
  const auto screen = UIDecorationMainController::I();
  const auto bubble = screen ? screen->GetBubble(Plinth) : nullptr;
  return bubble ? Anywhere(TapStep(999904, &bubble->Object(), {bubble.Get(), &UIBubble::onClick})) : GuideStep();
}

GuideStep ChoosePiece() {
  const auto panel = Exhibition::UIExhibition::I();
  return panel ? ButtonStep(999905, panel->GetExhibitionItemObject(FreePiece), Settling) : GuideStep();
}

GuideStep Confirm() { return TalkStep(999906); }

}  // namespace

REGISTER(
    WorldGuide, .step = WorldGuide_Exhibition_unlock, .steps = {OpenShowroom}, .CanWork = [](int) { return true; });
REGISTER(
    WorldGuide, .step = WorldGuide_Exhibition_enter, .steps = {ChoosePlace, ChoosePiece, Confirm},
    .CanWork = [](int) { return true; });

}  // namespace larkmoor
