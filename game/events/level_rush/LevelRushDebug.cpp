// The debug menu's entries for the dish of the day.
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/events/level_rush/LevelRushActivityModel.h"
#include "game/events/level_rush/LevelRushTables.h"
#include "game/home/story/DialogueModel.h"
#include "game/sdk/network/APIManager.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

// Registers debug commands that print the days, add progress, reset the event and ask for the
// server's time. They work through the model's public methods, so progress added here takes the
// same way as that of a won level.
constexpr DebugTab Tab = DebugTab::LevelRush;
constexpr int BeginningChapter = 119;

LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

std::string Line(const LevelRushTask& task) {
  return Format("day {0}: task {1}, {2}/{3}{4}, {5} left\n", task.Day() + 1, task.row->Id, task.GetNum(),
                task.TargetNum(), task.IsGetReward() ? ", paid" : "",
                CommonUtils::FormatLongToTimeStr(task.TimeLeft()));
}

REGISTER(DebugCfg, Tab, "打印", "show level rush", "", [](DebugCall& call) {
  if (!Rush().IsActivityOpened()) return call.Show("it isn't open");
  std::string text = Format("day {0} of {1}\n", Rush().GetDayNum() + 1, Rush().ActivityDays());
  // The loop has no upper bound of its own: it ends at the first day for which the model gives no
  // task.
  for (int day = 0; const auto task = Rush().GetDataByDay(day); ++day) text += Line(*task);
  const auto today = Rush().GetCurTask();
  call.Show(text + (today ? "now: " + Line(*today) : "it hasn't begun: win a level"));
});
REGISTER(DebugCfg, Tab, "新增进度", "add rush material", "", [](DebugCall& call) {
  const auto task = Rush().GetCurTask();
  if (!task) call.Refuse("there is no task");
  // Adds what the next level would bring with all its material orders filled. The line
  // dereferences task, so it relies on Refuse leaving the handler.
  Rush().AddTargetNum(task->AddNum());
});
REGISTER(DebugCfg, Tab, "清理", "reset level rush", "", [](DebugCall&) {
  Rush().DEBUG_Reset();
  DialogueModel::Instance().DEBUG_Clear(BeginningChapter);
});
REGISTER(DebugCfg, Tab, "拉取服务器时间", "ask for server time", "", [](DebugCall& call) {
  APIManager::Instance().HeartBeat();
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
