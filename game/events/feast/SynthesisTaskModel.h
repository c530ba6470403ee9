#pragma once
#include "game/events/feast/SynthesisTaskConfigManager.h"
#include "game/events/frame/ModelBase.h"
#include "game/rewards/OwedPrize.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

struct StorageActivitySynthesisTask;
struct StorageActivitySynthesisTaskData;

// The feast. Every merge on any board counts, and back home they are served: they fill the present course. A full one
// pays a chest, and the next begins. Some courses make merges count double for a while instead.
class SynthesisTaskModel : public Activity::ModelBase<SynthesisTaskModel> {
 public:
  using Course = SynthesisTask::ActivityConfig;
  using Progress = StorageActivitySynthesisTaskData;

  void OnWake() override;
  void InitFromServerData(const ResActivity& record) override;
  bool IsActivityOpened() const override;  // and this player has time and courses left

  // --- The present course; none before the first and after the last
  const Course* GetCurrentSubActiveCfg() const;
  const Progress* GetCurrentSubActivityData() const;
  const Progress* GetSubActivityDataByID(int id) const;  // none until it has begun
  int64_t GetSubActivityRemainTimeNumber() const;        // milliseconds, which all courses share
  bool IsRewardWaiting() const;
  bool IsCollected(int id) const;  // it has been served, and its chest is open

  // --- Serving
  int Merged() const;                  // for the present course, served or not
  int Serve();                         // gives how many merges have gone into the present course
  void GetCurrentSubActivityReward();  // pays a full one, and begins the next; MergeChangeReward follows the chest

  // --- Double merges
  int MergesCount() const { return !IsActivityOpened() ? 0 : HaveDouble() ? 2 : 1; }  // each of them
  bool HaveDouble() const { return DoubleTimeLeft() > 0; }
  int64_t DoubleTimeLeft() const;                                          // milliseconds
  bool AddMergeDoubleItem(int count, const ItemChangeReasonArgs& reason);  // false if the feast isn't on

  bool GivesPrize(int showroomItem) const;  // with this course or a later one
  bool TakeDailyPop();                      // whether its window is due to open by itself; true once in 24 hours

 private:
  StorageActivitySynthesisTask* Run() const;
  OwedPrize Chest(int course) const { return {ActivityId(), ActivityType(), std::to_string(course)}; }
  void OweChests(const StorageActivitySynthesisTask& run) const;
  void GoOn(StorageActivitySynthesisTask& run) const;
  void OnMerged();
};

namespace FeastWindows {
inline constexpr char Main[] = "SynthesisTask/MergeSynthesisTask", Courses[] = "SynthesisTask/RewardPanel";
}

}  // namespace larkmoor
