// The debug menu's entries for the cook-off.
#include "game/core/Format.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor::MarchCooking2022 {
namespace {

auto& Results() { return HotelSave().hotelActivityData->activityCookingRankData; }

StorageMarchCooking2022& Run(DebugCall& call) {
  if (!Model::Instance().IsActivityActive()) call.Refuse("there is no cook-off");
  return *HotelSave().hotelActivityData->activityMarchCooking2022.Find(Model::Instance().StorageKey());
}

void StartAnew(DebugCall& call) {
  UIManager::Instance().CloseWindow(Kitchen);
  call.CloseMenu();
}

void ClearLessons() {
  using enum HotelWorldGuideStepEnum;
  for (const auto step : {WorldGuide_MarchCooking2022_1, WorldGuide_MarchCooking2022_2, WorldGuide_MarchCooking2022_3})
    HotelWorldGuideManager::Instance().ClearStep(step);
}

constexpr DebugTab Tab = DebugTab::Cooking;
REGISTER(DebugCfg, Tab, "重置活动", "reset cooking", "", [](DebugCall& call) {
  HotelSave().hotelActivityData->activityMarchCooking2022.Clear();  // the next look begins it anew, lessons and all
  for (const char* prizes : {"", "-chests"})
    HotelSave().rewardSendCenter.Remove(Model::Instance().ActivityId() + prizes);
  StartAnew(call);
});
REGISTER(DebugCfg, Tab, "增加合成", "add cooking merges", "merges", [](DebugCall& call) {
  const int merges = call.Int(1);
  Run(call).mergeCount += merges;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "增加食袋", "add food bags", "bags", [](DebugCall& call) {
  const int bags = call.Int(1);
  Run(call).foodBag += bags;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "增加食材", "add ingredient", "ingredient, count", [](DebugCall& call) {
  const int id = call.Int(1), count = call.Int(2);
  if (!MarchCooking2022ConfigManager::Instance().FoodMaterialList.Find(id)) call.Refuse("there is no such ingredient");
  auto& foods = Run(call).foodList;
  foods.Set(id, foods.Get(id) + count);
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "删除食材", "empty the fridge", "", [](DebugCall& call) {
  Run(call).foodList.Clear();
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "删除食袋", "remove food bags", "", [](DebugCall& call) {
  Run(call).foodBag = 0;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "升级", "set cooking level", "group of recipes", [](DebugCall& call) {
  const int group = call.Int(1);
  if (group < 1 || group > int(Rules().UpgradeGoals.size())) call.Refuse("there is no such group");
  Run(call).currentLevel = group - 1;
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "增加积分", "add cooking points", "points", [](DebugCall& call) {
  const int points = call.Int(1);
  if (!Model::Instance().IsActivityOpened()) call.Refuse("there is no cook-off");
  Model::Instance().AddPoints(points);
  call.CloseMenu();
});
REGISTER(DebugCfg, Tab, "清理积分和排名", "clear cooking points", "", [](DebugCall& call) {
  StorageMarchCooking2022& run = Run(call);
  run.rankData.playerScore = run.rankData.playerLastScore = run.currentLevel = 0;
  StartAnew(call);
});
REGISTER(DebugCfg, Tab, "清除引导", "clear cooking lessons", "", [](DebugCall& call) {
  ClearLessons();
  StartAnew(call);
  WorldCheckModel::Instance().RestartCheck();
});
REGISTER(DebugCfg, Tab, "清理往期烹饪排行榜数据", "clear cooking results", "", [](DebugCall& call) {
  Results().Clear();
  StartAnew(call);
});
REGISTER(DebugCfg, Tab, "显示ai需要的往期数据", "show cooking results", "", [](DebugCall& call) {
  std::string text;
  for (const auto [number, result] : Results())
    text += Format("{0}: #{1}, {2} points\n", number, *result.rank, *result.score);
  call.Show(text.empty() ? "none yet" : text);
});
REGISTER(DebugCfg, Tab, "计算AI时间偏移(H)", "let cooks play on", "hours", [](DebugCall& call) {
  const int64_t time = call.Int(1) * 3600 * Activity::Second;
  for (auto [id, cook] : Run(call).rankData.runTimeAIList) cook.lastTime -= time;
  StartAnew(call);
});
REGISTER(DebugCfg, Tab, "显示当前排名奖励", "show cooking prize", "", [](DebugCall& call) {
  Run(call);
  const int place = Model::Instance().Board().FinalPlace();
  std::string text = Format("当前名次：{0}", place);
  const auto* prize = MarchCooking2022ConfigManager::Instance().Rank.PrizeFor(place);
  if (!prize) text += " 无奖励";
  for (size_t i = 0; prize && i < prize->RewardIds.size(); ++i)
    text += Format("\n id={0}-----count:{1}", prize->RewardIds[i], prize->RewardCounts[i]);
  call.Show(text);
});
REGISTER(DebugCfg, Tab, "打开公告", "show cooking notice", "", [](DebugCall& call) {
  UIManager::Instance().OpenWindow(Notice);
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor::MarchCooking2022
