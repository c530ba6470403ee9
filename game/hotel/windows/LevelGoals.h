#pragma once
#include <vector>

#include "engine/types/Record.h"
#include "game/core/TransformBind.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

class HotelLevelCollection;
struct HotelLevelConfig;

// The level that is being played, or has just ended; none if there is none.
Ref<HotelLevelCollection> RunningLevel();

// What a level asks for and how far the player has got, as its windows tell it.
struct LevelGoals {
  static LevelGoals Of(int levelId);  // before it has begun
  static LevelGoals Now();            // of the running level, or else of the next
  static LevelGoals Sample();         // a near miss, for windows that are shown alone

  eConditionType goal = eConditionType::None;
  int current = 0, target = 0;
  std::vector<eFaildConditionType> rules, broken;

  bool Reached() const { return current >= target; }
  bool Has(eFaildConditionType rule) const;
  bool Broke(eFaildConditionType rule) const;
  std::string Task() const;         // "Earn 40 coins"
  std::string Explanation() const;  // the key of how that is done
  std::string Failure() const;      // the key of what went wrong
};

// The three ways to lose at once, in the order in which they are shown.
struct LevelRule {
  eFaildConditionType type;
  const char *part, *explanation, *failure;
};
inline constexpr LevelRule LevelRules[] = {
    {eFaildConditionType::MissGuest, "Goal1", "UI_level_condition_loseguest", "UI_level_fail_loseguest"},
    {eFaildConditionType::Drop, "Goal2", "UI_level_condition_loseitem", "UI_level_fail_loseitem"},
    {eFaildConditionType::MissOrder, "Goal3", "UI_level_condition_loseorder", "UI_level_fail_loseorder"},
};

// A card for the goal and one for each rule, which explain themselves at a tap: the piece VexloUI/Level/GoalRows.
class GoalRows : public Component {
 public:
  RECORD(GoalRows)

  void ShowTask(const LevelGoals& goals);
  void ShowOutcome(const LevelGoals& goals);  // with a tick or a cross on each
  void ShowFailure(const LevelGoals& goals);  // only what went wrong

  Ref<SceneObject> Main() const { return Find("MainObjective"); }
  Ref<SceneObject> Of(eFaildConditionType rule) const;  // none for None
};

}  // namespace larkmoor
