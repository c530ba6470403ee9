#pragma once
#include <string>

#include "game/events/frame/ActivityEntity.h"
#include "game/events/frame/LiveEvent.h"
#include "game/events/frame/Runs.h"
#include "game/sdk/analytics/CommonEventType.h"
#include "game/sdk/analytics/ReportText.h"

namespace larkmoor {

// The run of an event of the plainer kind: the seasons and their pass, the win streak, the level rush. The same
// schedule feeds it, but it is always the server's, needs no row in "define", and may set its own state. One that is
// ended by hand goes back to None.
class ScheduledRun : public Activity::IEntity {
 public:
  using State = Activity::State;

  // --- For models to add to
  void InitFromServerData(const ResActivity& record) override;  // call this one first
  void Dispose() override;
  virtual bool CheckCondition() const { return true; }
  virtual void OnActivityStateUpdate(State /*before*/) {}
  virtual bool IsActivityOpened() const;
  virtual bool IsActivityInReward() const;
  virtual std::string resPath() const { return activityName + SubActivityType; }  // its folder in content/ui
  std::string atlasPath() const { return resPath() + "Atlas/" + resPath() + "Atlas"; }

  State state() const { return state_; }
  void SetState(State state);
  void UpdateState();

  std::string StorageKey() const { return "Activity_" + ActivityId; }
  template <class Record>  // of this run, in its map of StorageHotelActivity
  Record& RecordIn(StorageDictionary<std::string, Record>& runs) const {
    return Activity::Runs::RecordOf(StorageKey(), runs);
  }
  int64_t GetStateTime() const;         // since the present state began
  int64_t GetStateLastTime() const;     // until it ends
  int64_t GetActivityLeftTime() const;  // none before it begins
  int64_t GetActivityRewardLeftTime() const;
  std::string GetStateLastTimeString() const;
  std::string GetActivityLeftTimeString() const;
  std::string GetActivityRewardLeftTimeString() const;
  int GetDayNum(int64_t time = 0) const;  // whole days since the start; 0 means now
  std::string ToString() override;

  void Report(CommonOpsEventAction action, const ReportParams& params = {}) const;
  void ReportEntry();  // its button is shown; told once for each run while the game is on

  std::string activityName = "BaseActivity";
  std::string ActivityId, ActivityType, SubActivityType;
  int64_t StartTime = 0, EndTime = 0, RewardEndTime = 0;
  bool ManualEnd = false, initedFromServer = false;

 protected:
  ~ScheduledRun() = default;

 private:
  bool IsOn() const;

  State state_ = State::None;
  std::string entryReported_;
};

// `Run` may be what several events share.
template <class Self, class Run = ScheduledRun>
class ActivityEntityBaseModel : public Manager<Self>, public Run {
 public:
  void OnUpdate() override {
    if (Run::state() != Run::State::Closed) Run::UpdateState();
  }

 protected:
  using Run::Run;
};

}  // namespace larkmoor
