#pragma once
#include <optional>
#include <string>

#include "game/events/frame/ActivityEntityBaseModel.h"
#include "game/rewards/OwedPrize.h"

namespace larkmoor {

struct LevelRushTaskConfig;
struct StorageLevelRushActivity;
struct StorageLevelRushActivityData;

// What is to be collected on one day, and how far that has come. Good for the moment only: ask the model again.
struct LevelRushTask {
  StorageLevelRushActivityData* data;
  const LevelRushTaskConfig* row;
  bool prizeWaits;

  int Day() const;
  int GetNum() const;
  int TargetNum() const;
  int AddNum() const;  // orders of the next level that bring something
  std::string Icon() const;
  bool IsFull() const { return GetNum() >= TargetNum(); }
  bool CanClaim() const { return prizeWaits; }
  bool IsGetReward() const { return IsFull() && !prizeWaits; }
  int64_t TimeLeft() const;  // milliseconds
  bool TimeOut() const { return TimeLeft() == 0 && !IsFull(); }
  Rewards::Items Prize() const;
};

// The dish of the day. Some orders of the player's latest level bring a material; with enough of it the dish of that
// day is cooked, and pays. It begins with the first level won while it is open. A day lasts until its dish is done or
// its time is up, and then until midnight UTC; so does one whose prize still waits.
class LevelRushActivityModel : public ActivityEntityBaseModel<LevelRushActivityModel> {
 public:
  void OnWake() override;
  void OnUpdate() override;
  void InitFromServerData(const ResActivity& record) override;
  bool IsActivityOpened() const override;

  bool IsOpen() const;   // and begun
  bool CanDo() const;    // today's dish isn't done, and there is time
  bool IsDoing() const;  // the level at hand counts for it: the latest one

  int ActivityDays() const;
  std::optional<LevelRushTask> GetDataByDay(int day) const;
  std::optional<LevelRushTask> GetCurTask() const;  // today's

  void AddTargetNum(int count);  // a won level has brought so much
  int TakeNew();                 // what has come since this was last asked
  bool CanClaim() const;
  void Claim(Callback<> then = {});  // opens today's prize, if it is due

  bool TakeBeginning() { return std::exchange(begins_, false); }  // it has just begun, and nobody has said so yet

  void DEBUG_Reset();

 private:
  StorageLevelRushActivity* Run() const;
  OwedPrize Waiting() const { return {ActivityId, ActivityType}; }
  void PlanDays();
  void BeginDay();
  void OnLevelPass();
  bool IsNextDayDue() const;

  int new_ = 0;
  int timedOut_ = -1;                       // the day whose end was told
  bool begins_ = false, reported_ = false;  // that today's dish is offered
};

// The paths of its windows.
namespace LevelRushWindows {
inline constexpr char Main[] = "EventLevelRush/UIEventLevelRush", Warning[] = "EventLevelRush/LevelRushFailed";
}

}  // namespace larkmoor
