// The debug menu's entries for the star cup.
#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/events/star_cup/RankListModel.h"
#include "game/events/star_cup/RankListTables.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr int64_t Minute = 60 * Activity::Second, Hour = 60 * Minute;

RankListModel& Cup() { return RankListModel::Instance(); }

StorageRank& Run(const DebugCall& call) {
  if (!Cup().HasRun()) call.Refuse("the star cup isn't on");
  return Cup().RecordIn(HotelSave().hotelActivityData->activityRankList);
}

const RankListBase& Stage(const DebugCall& call) {
  const RankListBase* stage = Cup().GetCurrentRankListBaseCfg();
  if (!stage) call.Refuse("no stage has begun");
  return *stage;
}

// As if rivals had begun so much earlier.
void PlayOn(StorageRank& run, int64_t time) {
  for (auto [id, rival] : run.rankListAIData.runTimeAIList) rival.lastTime -= time;
}

void PassStage(DebugCall& call, bool alsoPause) {
  StorageRank& run = Run(call);
  const int64_t pause = Stage(call).Time * Hour;
  const int64_t time = Cup().GetSubActivityRemainTimeNumber() + (alsoPause ? pause : 0);
  run.startTime -= time;
  PlayOn(run, time);
  if (auto* prize = HotelSave().rewardSendCenter.Find(Cup().ActivityId())) prize->dueTime = Activity::Now();
  call.CloseMenu();
}

template <int Minutes>
void LetRivalsPlay(DebugCall& call) {
  PlayOn(Run(call), Minutes * Minute);
}

constexpr DebugTab Tab = DebugTab::RankList;
REGISTER(DebugCfg, Tab, "打开功能开放界面", "open star cup", "", [](DebugCall& call) {
  UIManager::Instance().OpenWindow(StarCupWindows::Start);
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "清空排行榜数据", "clear star cup", "", [](DebugCall& call) {
  Run(call).Clear();
  HotelSave().rankListShareData.Clear();
  HotelSave().rewardSendCenter.Remove(Cup().ActivityId());
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "设置时间到当前期活动结束", "end star cup stage", "",
         [](DebugCall& call) { PassStage(call, false); });
REGISTER(DebugCfg, Tab, "设置时间到下期活动开始", "end star cup pause", "",
         [](DebugCall& call) { PassStage(call, true); });
REGISTER(DebugCfg, Tab, "添加排行榜分数", "add star cup points", "points", [](DebugCall& call) {
  const int points = call.Int(1);
  Stage(call);
  GameEventDispatcher::Instance().Dispatch(TaskEvent::ADD_EXPERENCE_COUNT, points);
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "强行更新ai十分钟", "play star cup ten minutes", "", LetRivalsPlay<10>);
REGISTER(DebugCfg, Tab, "强行更新ai一天", "play star cup day", "", LetRivalsPlay<24 * 60>);
REGISTER(DebugCfg, Tab, "强行更新一个月", "play star cup month", "", LetRivalsPlay<31 * 24 * 60>);

// One rival on a board of its own, to try its kind out.
struct Trial {
  StorageRank run;
  bool first = true;

  Leaderboard Board() {
    return {.tables = RankListConfigManager::Instance().Rank,
            .rivals = run.rankListAIData.runTimeAIList,
            .score = run.playerScore,
            .ends = INT64_MAX,
            .newcomer = first};
  }
  StorageRankAIRuntime& Rival(const DebugCall& call) {
    if (run.rankListAIData.runTimeAIList.Empty()) call.Refuse("ai系统没建立");
    return run.rankListAIData.runTimeAIList.GetOrAdd(1);
  }
} trial;

REGISTER(DebugCfg, Tab, "测试AI--创建", "try rival", "kind", [](DebugCall& call) {
  const int kind = call.Int(1);
  if (!RankListConfigManager::Instance().Rank.AIDataList.Find(kind)) call.Refuse("there is no such kind");
  StorageRankAIRuntime& rival = trial.run.rankListAIData.runTimeAIList.GetOrAdd(1);
  rival.Clear();
  rival.configID = kind;
  rival.seed = int(GameRandom().Int(0, INT32_MAX));
  rival.lastTime = Activity::Now();
});
REGISTER(DebugCfg, Tab, "测试AI--玩家分数", "tried player points", "points", [](DebugCall& call) {
  trial.Rival(call);
  trial.run.playerScore = call.Int(1);
});
REGISTER(DebugCfg, Tab, "测试AI--AI分数", "tried rival points", "points",
         [](DebugCall& call) { trial.Rival(call).myScore = call.Int(1); });
REGISTER(DebugCfg, Tab, "测试AI--是否是第一次参与", "tried newcomer", "0 or 1", [](DebugCall& call) {
  trial.Rival(call);
  trial.first = call.Int(1) != 0;
});
REGISTER(DebugCfg, Tab, "测试AI--更新AI时间", "play tried rival", "minutes", [](DebugCall& call) {
  StorageRankAIRuntime& rival = trial.Rival(call);
  rival.lastTime -= call.Int(1) * Minute;
  trial.Board().Rows();
  call.Show(Format("{0} points after {1} tries", *rival.myScore, *rival.completionIntervalCount));
});

}  // namespace
}  // namespace larkmoor
