// The speed race on the home screen.
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/events/speed_race/SpeedRaceActivityModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

SpeedRaceActivityModel& Model() { return SpeedRaceActivityModel::Instance(); }

// The prize is paid first; the windows only show it.
Routine CheckFinishSpeedRace() {
  if (!Model().CheckCanFinishActivity()) co_return;
  const auto prize = Model().FinishActivity();
  co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(SpeedRaceWindows::Main, {prize}));
}

class RaceButton : public Component {
 public:
  void OnEnable() override { HotelBI::SendGameEvent(HotelEventType::GameEventSpeedrunEntry); }
  void ShowPlace() {
    const bool placed = Model().Done() > 0;
    Object().Need("Root/Place")->SetActive(placed);
    Object().Find<Text>("Root/Place")->SetText(Format("#{0}", Model().Place()));
  }
};

}  // namespace

REGISTER(
    HudEntry, .name = "SpeedRace", .type = ButtonType::SpeedRace, .icon = "speed_race/icon",
    .label = "UI_speedrun_title", .homeOnly = true,
    .shown = [] { return Model().IsActivityOpened() && !Model().Racers().empty(); },
    .secondsLeft = [] { return Model().GetActivityLeftTime() / 1000; }, .tap = SpeedRaceActivityModel::OpenWindow,
    .look = "EventLevelRace/EventRaceButton",
    .refresh = [](SceneObject& button) { button.GetOrAdd<RaceButton>()->ShowPlace(); });
REGISTER(HomeCheck, "WorldCheckModel.CheckFinishSpeedRace", CheckFinishSpeedRace);
REGISTER(HomeCheck, "WorldCheckModel.CheckSpeedRaceLogin",
         [] { return WorldCheckModel::ShownIf(Model().TryPopLoginUI()); });
REGISTER(HomeCheck, "WorldCheckModel.CheckSpeedRaceMain",
         [] { return WorldCheckModel::ShownIf(Model().TryPopMainUI()); });

}  // namespace larkmoor
