#include "game/hotel/windows/LevelGoals.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/ui/TipBoxController.h"

namespace larkmoor {
namespace {

// By eConditionType.
constexpr struct {
  const char *task, *explanation;
} GoalTexts[] = {
    {"UI_level_goal_any", "UI_level_goal_any"},
    {"UI_level_goal_coin", "UI_level_goal_coin_desc"},
    {"UI_level_goal_like", "UI_level_goal_like_desc"},
    {"UI_level_goal_smile", "UI_level_goal_smile_desc"},
    {"UI_level_goal_roomtype", "UI_level_goal_roomtype_desc"},
};
constexpr float TipHeight = 60;

void Explain(const Ref<SceneObject>& card, std::string text) {
  card->Get<Button>()->onClick.Set([=] { TipBoxController::ShowTip(text, card, 0, TipHeight); });
}

void Mark(const Ref<SceneObject>& card, bool good) {
  card->Need("Yes")->SetActive(good);
  card->Need("No")->SetActive(!good);
}

}  // namespace

Ref<HotelLevelCollection> RunningLevel() {
  const auto& level = ClientMgr::Instance().LevelCollection;
  return level && level->HotelLevelConfig ? level : nullptr;
}

LevelGoals LevelGoals::Of(int levelId) {
  const HotelLevelConfig* row = HotelConfigManager::Instance().GetHotelLevelConfigById(levelId);
  if (!row) return {};
  LevelGoals goals{.goal = HotelLevelCollection::ConvertToCondition(row->ObjectiveType), .target = row->ObjectiveValue};
  for (const int type : row->FailType) goals.rules.push_back(HotelLevelCollection::ConvertToFaildCondition(type));
  return goals;
}

LevelGoals LevelGoals::Now() {
  const auto level = RunningLevel();
  if (!level) return Of(ClientMgr::Instance().CurLevelId);
  return {level->CompleteCondition, level->GetCurrent(), level->CompleteTarget, level->FaildConditions,
          level->FaildReason};
}

LevelGoals LevelGoals::Sample() {
  return {.goal = eConditionType::Like, .current = 21, .target = 24, .rules = {eFaildConditionType::MissGuest}};
}

bool LevelGoals::Has(eFaildConditionType rule) const { return std::ranges::count(rules, rule) > 0; }
bool LevelGoals::Broke(eFaildConditionType rule) const { return std::ranges::count(broken, rule) > 0; }
std::string LevelGoals::Task() const { return Localized(GoalTexts[int(goal)].task, target); }
std::string LevelGoals::Explanation() const { return GoalTexts[int(goal)].explanation; }
std::string LevelGoals::Failure() const {
  std::string failure = "UI_level_fail_goal";
  for (const LevelRule& rule : LevelRules) {
    if (Broke(rule.type)) failure = rule.failure;
  }
  return failure;
}

REGISTER_COMPONENT(GoalRows);

Ref<SceneObject> GoalRows::Of(eFaildConditionType rule) const {
  const auto known = std::ranges::find(LevelRules, rule, &LevelRule::type);
  return known == std::end(LevelRules) ? nullptr : Find(known->part);
}

void GoalRows::ShowTask(const LevelGoals& goals) {
  Main()->Find<Image>("Icon")->sprite = HotelUtils::GetMainObjectiveSprite(goals.goal);
  Main()->Find<Text>("Count")->SetText(std::to_string(goals.target));
  Explain(Main(), goals.Explanation());
  for (const LevelRule& rule : LevelRules) {
    Of(rule.type)->SetActive(goals.Has(rule.type));
    Explain(Of(rule.type), rule.explanation);
  }
}

void GoalRows::ShowOutcome(const LevelGoals& goals) {
  ShowTask(goals);
  Main()->Find<Text>("Count")->SetText(Format("{0}/{1}", goals.current, goals.target));
  Mark(Main(), goals.Reached());
  for (const LevelRule& rule : LevelRules) Mark(Of(rule.type), !goals.Broke(rule.type));
}

void GoalRows::ShowFailure(const LevelGoals& goals) {
  ShowOutcome(goals);
  Main()->SetActive(goals.broken.empty());
  for (const LevelRule& rule : LevelRules) Of(rule.type)->SetActive(goals.Broke(rule.type));
}

}  // namespace larkmoor
