// The guides of the seasons' rooms: somebody shows the room's plan, and points at the pass, which then explains itself.
#include "game/events/seasons/SeasonRoom.h"
#include "game/flow/guides/WorldGuide.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

GuideStep ExplainPlan() {
  constexpr float Unrolls = 1;
  const auto plan = UIManager::Instance().GetOpenedWindowByPath("VexloUI/BluePrint/blueprint");
  if (!plan || plan->IsClosing()) return {};
  GuideStep step = TalkStep(4100);
  step->DelaySetTarget = Unrolls;
  step->isTransparent = true;
  step->callbackInside = {plan.Get(), &UIWindow::Leave};
  return step;
}

GuideStep OpenSeasonPass() {
  const auto hud = UIManager::Instance().GetOpenedWindowByPath(SeasonRoom::Path);
  return ButtonStep(4101, hud ? hud->Object().Find("Root/BottomGroup/BattlePassButton") : nullptr, 0.3f);
}

bool WheneverOffered(int) { return true; }

REGISTER(WorldGuide, .step = HotelWorldGuideStepEnum::EasterEggActivityGuide, .steps = {ExplainPlan, OpenSeasonPass},
         .CanWork = WheneverOffered);
REGISTER(WorldGuide, .step = HotelWorldGuideStepEnum::SakuraActivityGuide, .steps = {ExplainPlan, OpenSeasonPass},
         .CanWork = WheneverOffered);

}  // namespace
}  // namespace larkmoor
