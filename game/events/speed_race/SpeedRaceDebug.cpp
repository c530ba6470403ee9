// The debug menu's entries for the speed race.
#include "game/core/Format.h"
#include "game/events/speed_race/SpeedRaceActivityModel.h"
#include "game/events/speed_race/SpeedRaceTables.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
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

const StorageSpeedRaceActivity& Run(const DebugCall& call) {
  return *HotelSave().hotelActivityData->activitySpeedRace.Find(Racing(call).StorageKey());
}

void ShowRace(DebugCall& call) {
  constexpr const char* Boosts[Race::Boosts] = {"a booster", "one before a level", "a second chance", "wins in a row"};
  const StorageSpeedRaceActivity& run = Run(call);
  std::string text =
      Format("{0} of {1} levels, place {2}", *run.playerCompeleteCount, *run.totalCompletcOunt, *run.playerRank);
  for (int boost = 0; boost < Race::Boosts; ++boost)
    if (run.slowedBy >> boost & 1) text += Format("\nrivals are slowed by {0}", Boosts[boost]);
  call.Show(text);
}

template <int Id>
void ShowRival(DebugCall& call) {
  const StorageSpeedAIRuntime& rival = *Run(call).aIRuntimes.Find(Id);
  call.Show(Format("{0}, of kind {1}: {2} levels in {3} tries, place {4}, {5} s into the next try",
                   std::string(rival.aIName), *rival.aIKind, *rival.aICompleteCount, *rival.aICompletionCount,
                   *rival.aIRank, *rival.aICurentCompletionTime));
}

constexpr DebugTab Tab = DebugTab::SpeedRace;
REGISTER(DebugCfg, Tab, "重置活动进度", "restart race", "", [](DebugCall& call) {
  HotelSave().hotelActivityData->activitySpeedRace.Remove(Racing(call).StorageKey());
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
REGISTER(DebugCfg, Tab, "查看AI全局信息", "show race", "", ShowRace);
REGISTER(DebugCfg, Tab, "查看AI-1信息", "show rival 1", "", ShowRival<1>);
REGISTER(DebugCfg, Tab, "查看AI-2信息", "show rival 2", "", ShowRival<2>);
REGISTER(DebugCfg, Tab, "查看AI-3信息", "show rival 3", "", ShowRival<3>);
REGISTER(DebugCfg, Tab, "查看AI-4信息", "show rival 4", "", ShowRival<4>);
REGISTER(DebugCfg, Tab, "直接完成,输入排名", "finish race", "place", [](DebugCall& call) {
  SpeedRaceActivityModel& model = Racing(call);
  const int place = call.Int(1);
  if (place < 1 || place > Race::Opponents + 1) call.Refuse("there is no such place");
  for (int rival = 1; rival < place; ++rival) model.SetDone(rival, model.Levels());
  model.SetDone(Race::Player, model.Levels());
  WorldCheckModel::Instance().RestartCheck();
  call.CloseMenu();
});

// A race of its own, to try the rivals out. It needs no event, and the player's own races know nothing of it.
StorageSpeedRaceActivity tried;

void ShowTried(DebugCall& call) {
  if (tried.aIRuntimes.Empty()) call.Refuse("try a race first");
  std::string text = Format("You: place {0}, {1} of {2} levels", *tried.playerRank, *tried.playerCompeleteCount,
                            *tried.totalCompletcOunt);
  for (const auto [id, rival] : std::as_const(tried.aIRuntimes)) {
    const SpeedRace::RaceAIData& kind = *SpeedRaceConfigManager::Instance().RaceAIDataList.Find(rival.aIKind);
    text += Format("\nAI_{0}: place {1}, {2} levels in {3} tries, {4} s each, of which {5} % pass", id, *rival.aIRank,
                   *rival.aICompleteCount, *rival.aICompletionCount, kind.Interval, kind.CompleteRate / 100);
  }
  call.Show(text);
}

REGISTER(DebugCfg, Tab, "测试比赛--创建", "try race", "", [](DebugCall& call) {
  tried.Clear();
  Race(tried).Begin();
  ShowTried(call);
});
REGISTER(DebugCfg, Tab, "测试比赛--玩家过关", "pass tried level", "", [](DebugCall& call) {
  StorageHotel& save = HotelSave();
  const int wins = save.raceWin1stCount, inARow = save.raceCombowWinCount, last = save.racePlayerLastRank;
  Race(tried).PassLevel();
  save.raceWin1stCount = wins;
  save.raceCombowWinCount = inARow;
  save.racePlayerLastRank = last;
  ShowTried(call);
});
REGISTER(DebugCfg, Tab, "测试比赛--更新时间", "play tried race", "minutes", [](DebugCall& call) {
  constexpr int Step = 5;
  for (int seconds = call.Int(1) * 60; seconds > 0; seconds -= Step) Race(tried).Play(Step);
  ShowTried(call);
});

}  // namespace
}  // namespace larkmoor
