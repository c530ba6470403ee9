// The cook-off's lessons: the way into the kitchen, a first dish, the ranking.
#include "engine/ui/Button.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/flow/guides/WorldGuide.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/ui/UIManager.h"

namespace larkmoor::MarchCooking2022 {
namespace {

using enum HotelWorldGuideStepEnum;

Ref<SceneObject> PartOf(const char* window, const char* path) {
  const auto opened = UIManager::Instance().GetOpenedWindowByPath(window);
  return opened && !opened->IsClosing() ? opened->Object().Find(path) : nullptr;
}

GuideStep TapEntrance() {
  const auto hud = UIMainGroupController::Instance();
  return Anywhere(ButtonStep(6001, hud ? hud->GetButton(ButtonType::MarchCooking2022) : nullptr, 0.3f));
}

GuideStep LookAtRecipe() {
  const auto recipes = PartOf(Kitchen, "Root/Book/Recipes");
  return LookStep(6101, recipes && recipes->ChildCount() > 0 ? recipes->Children()[0] : nullptr, 0.3f);
}

GuideStep CookIt() {
  const auto button = PartOf(Kitchen, "Root/MidGroup/CookButton");
  return ButtonStep(6102, button && button->Get<Button>()->interactable ? button : nullptr);
}

GuideStep LeaveRanking() { return Anywhere(ButtonStep(6201, PartOf(Ranking, "Root/BGGroup/CloseButton"), 0.3f)); }
GuideStep GoodLuck() { return TalkStep(6202); }

bool Always(int) { return true; }

REGISTER(WorldGuide, .step = WorldGuide_MarchCooking2022_1, .steps = {TapEntrance}, .CanWork = Always);
REGISTER(WorldGuide, .step = WorldGuide_MarchCooking2022_2, .steps = {LookAtRecipe, CookIt}, .CanWork = Always);
REGISTER(WorldGuide, .step = WorldGuide_MarchCooking2022_3, .steps = {LeaveRanking, GoodLuck}, .CanWork = Always);

}  // namespace
}  // namespace larkmoor::MarchCooking2022
