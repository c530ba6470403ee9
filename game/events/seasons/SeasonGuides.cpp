// The guides of the seasons' rooms: each points at the pass, which then explains itself.
#include "game/events/seasons/SeasonRoom.h"
#include "game/flow/guides/WorldGuide.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

GuideStep OpenSeasonPass() {
  const auto hud = UIManager::Instance().GetOpenedWindowByPath(SeasonRoom::Path);
  return ButtonStep(4101, hud ? hud->Object().Find("Root/BottomGroup/BattlePassButton") : nullptr, 0.3f);
}

bool WheneverOffered(int) { return true; }

REGISTER(WorldGuide, .step = HotelWorldGuideStepEnum::EasterEggActivityGuide, .steps = {OpenSeasonPass},
         .CanWork = WheneverOffered);
REGISTER(WorldGuide, .step = HotelWorldGuideStepEnum::SakuraActivityGuide, .steps = {OpenSeasonPass},
         .CanWork = WheneverOffered);

}  // namespace
}  // namespace larkmoor
