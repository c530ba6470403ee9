#pragma once
#include <optional>
#include <string>

#include "game/config/remote/UserGroupTables.h"
#include "game/rewards/OwedPrize.h"
#include "game/sdk/analytics/CommonEventType.h"
#include "game/sdk/analytics/ReportText.h"

namespace larkmoor {

struct LevelState;
struct StorageEventRecall;
struct StorageEventRecallTask;
namespace Recall {
struct RecallLogin;
struct RecallTask;
}  // namespace Recall

// The welcome for players who return after days: on each of the next days a gift and a task in the hotel's levels, and
// a bundle meanwhile. It needs no schedule, only the server's word for how long they have been away, and comes at most
// once for each absence. Its days are counted from the moment of their return.
class RecallModel : public Manager<RecallModel> {
 public:
  enum TaskTarget { Money = 1, Like, Satisfaction, MatchRoom, PassLevel };
  enum class TaskStatus { None, Locked, Doing, Reach, Done, Miss };  // Reach: its prize waits

  void OnWake() override;

  bool IsEventOpen() const;
  bool MayOpen() const;              // as soon as the server says that the player was away
  void TryOpen();                    // by itself once a second
  int64_t GetEventLeftTime() const;  // milliseconds
  int GetDay() const;                // from 0; -1 while it isn't open

  // --- Gifts: one a day, in their order, however many days are missed
  int LoginBonusTimes() const;                        // taken
  const Recall::RecallLogin* GetConfigLogin() const;  // the next one, if there is another
  bool LoginCanGetReward() const;
  void LoginGetReward(Vec2 from, Callback<> then = {});

  // --- Tasks. One that is done but not paid on its day is paid by the RewardSendCenter.
  const Recall::RecallTask* GetConfigTask(int day) const;
  TaskStatus TaskGetStatus(int day) const;
  int TaskProgress(int day) const;
  int TaskViewed() const;  // of today's, by its window
  void SetTaskViewed();
  int TakeNewProgress();  // since this was last asked
  void TaskGetReward(Callback<> then = {});
  bool CountsFor(int levelId) const;  // repeated levels of finished hotels don't
  void OnLevelEnd(const LevelState& level, bool won);

  // --- The bundle
  std::optional<UserGroup::BundleRecall> GetBundleConfig() const;
  bool BundleCanBuy() const;
  void OnPurchase(int shopId, const std::string& cycle);
  std::string Cycle() const;  // by which a purchase knows its welcome

  // --- By itself: the task once a day
  bool CheckAutoPopTask() const;
  void AutoPopTask();

  void Report(CommonOpsEventAction action, const ReportParams& params = {}) const;

  // --- For testers. They answer why not, or nothing.
  std::string Debug_ReOpen();
  std::string Debug_Close();
  std::string Debug_TaskComplete();
  void DebugSetDayOffset(int days) { dayOffset_ = days; }

 private:
  int64_t Now() const;
  int DayOf(uint64_t moment) const;
  void Open();
  void Progress(int day, int count);
  OwedPrize TaskPrize(int day) const;

  int dayOffset_ = 0, new_ = 0;
};

// The paths of its windows.
namespace RecallWindows {
inline constexpr char Login[] = "EventRecall/UIRecallLogin", Task[] = "EventRecall/UIRecallTask",
                      Bundle[] = "EventRecall/UIRecallBundle";
}

}  // namespace larkmoor
