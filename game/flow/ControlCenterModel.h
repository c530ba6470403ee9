#pragma once
#include <functional>
#include <vector>

#include "engine/types/Record.h"
#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace larkmoor {

ENUM(eMainControl, Upgrade, World, Fashion, Pet, Extreme, LevelLike, LevelSmile, LevelMatchRoom, LevelCancelMove,
     ReviveStone, ReviveAd, FBInviteReward, FBLogin, RateUs, LikeUs, DailyBonus, DailyBonusShow, FreeGiftTip)
ENUM(ControlCenterMainUIType, Upgrade, Event, World, Fashion, Pet, Extreme, DailyBonusShow)
ENUM(eSchedule, Easter, Sakura, WinStreak, WinStreakLocal, LevelRush, LevelRushLocal, RecallTask, SpeedRace)
enum class UIScheduleSource;  // the window that shows them

// Switches that the server can set: gates with conditions, and which live events show their progress around a level.
class ControlCenterModel : public Manager<ControlCenterModel> {
 public:
  enum UnlockType { ArriveLevel = 1 };  // and the others of OpenConditions::OfControls, by their numbers

  static void Init();  // with the tables that the server sent last, else the shipped ones

  static bool CheckUnlockType(const std::vector<int>& types, const std::vector<int>& params);
  static int GetUnlockParam(UnlockType type, const std::vector<int>& types, const std::vector<int>& params);  // or 0

  // What has no row is closed.
  static int GetUnlockParam(eMainControl feature, UnlockType type);
  static bool IsUnlock(eMainControl feature);
  static bool IsUnlockInMap(eMainControl feature, int mapId);
  static bool IsActiveInMapMode(eMainControl feature);
  static bool MainUIIsShow(ControlCenterMainUIType element);

  // Builds an event's widget in a slot, and answers how many slots that took.
  using OnCreateFun = std::function<int(SceneObject& slot, UIScheduleSource source, int levelId)>;
  struct UIScheduleInfo {
    eSchedule Type;
    OnCreateFun OnCreate;
  };
  void RegisterSchedule(eSchedule type, OnCreateFun onCreate);  // the first one stays
  void UnRegisterSchedule(eSchedule type);
  std::vector<UIScheduleInfo> GetSchedules() const;  // as they are shown

 private:
  std::vector<UIScheduleInfo> schedules_;
};

}  // namespace larkmoor
