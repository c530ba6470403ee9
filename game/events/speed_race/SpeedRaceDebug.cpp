// The debug menu's entries for the speed race.
#include "game/core/Format.h"
#include "game/events/speed_race/SpeedRaceActivityModel.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

SpeedRaceActivityModel& Racing(const DebugCall& call) {
  SpeedRaceActivityModel& model = SpeedRaceActivityModel::Instance();
  if (model.Racers().empty()) call.Refuse("there is no race");
  return model;
}

template <int Id>
void ShowRacer(DebugCall& call) {
  const Race::Racer racer = Racing(call).Racers().at(Id - 1);
  call.Show(Format("{0}: {1} levels, place {2}", racer.name, racer.done, racer.place));
}

constexpr DebugTab Tab = DebugTab::SpeedRace;
REGISTER(DebugCfg, Tab, "重置活动进度", "restart race", "", [](DebugCall& call) {
  HotelSave().hotelActivityData.activitySpeedRace.Remove(Racing(call).StorageKey());
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "设置玩家进度", "set race progress", "levels", [](DebugCall& call) {
  Racing(call).SetDone(Race::Player, call.Int(1));
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "设置AI进度", "set rival progress", "levels, rival", [](DebugCall& call) {
  Racing(call).SetDone(call.Int(2), call.Int(1));
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "查看AI全局信息", "show race", "", [](DebugCall& call) {
  const SpeedRaceActivityModel& model = Racing(call);
  call.Show(Format("{0} of {1} levels, place {2}", model.Done(), model.Levels(), model.Place()));
});
REGISTER(DebugCfg, Tab, "查看AI-1信息", "show rival 1", "", ShowRacer<1>);
REGISTER(DebugCfg, Tab, "查看AI-2信息", "show rival 2", "", ShowRacer<2>);
REGISTER(DebugCfg, Tab, "查看AI-3信息", "show rival 3", "", ShowRacer<3>);
REGISTER(DebugCfg, Tab, "查看AI-4信息", "show rival 4", "", ShowRacer<4>);
REGISTER(DebugCfg, Tab, "直接完成,输入排名", "finish race", "place", [](DebugCall& call) {
  SpeedRaceActivityModel& model = Racing(call);
  const int place = call.Int(1);
  if (place < 1 || place > Race::Opponents + 1) call.Refuse("there is no such place");
  for (int rival = 1; rival < place; ++rival) model.SetDone(rival, model.Levels());
  model.SetDone(Race::Player, model.Levels());
  WorldCheckModel::Instance().RestartCheck();
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
