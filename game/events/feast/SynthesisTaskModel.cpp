#include "game/events/feast/SynthesisTaskModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/MergeEvents.h"
#include "game/merge/board/MergeEvent.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

using BiEventLarkmoor::ItemChangeReason;
using Course = SynthesisTaskModel::Course;

constexpr int64_t Minute = 60 * Activity::Second;

const auto& Courses() { return SynthesisTaskConfigManager::Instance().ActivityConfigList; }
auto& Runs() { return HotelSave().hotelActivityData->activitySynthesisTask; }

const Course* CourseAfter(const Course& course) {
  if (course.NextID != -1 && course.NextID != course.ID) return Courses().Find(course.NextID);
  const size_t next = size_t(&course - &Courses()[0]) + 1;
  return next < Courses().size() ? &Courses()[next] : nullptr;
}

void Begin(StorageActivitySynthesisTask& run, const Course& course) {
  StorageActivitySynthesisTaskData& progress = run.allSynThesisTaskData.Add();
  progress.id = course.ID;
  progress.maxCount = course.Count;
  progress.startTime = Activity::Now();
  run.nowDataId = course.ID;
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_SYNTHESISTASK", LiveEvent::Of<SynthesisTaskModel>);
REGISTER(ItemKind, eBoosterType::MergeDouble,
         [](const HotelItemConfig&, int count, const ItemChangeReasonArgs& reason) {
           return SynthesisTaskModel::Instance().AddMergeDoubleItem(count, reason);
         });

void SynthesisTaskModel::OnWake() {
  GameEventDispatcher::Instance().AddListener(MergeEvent::MERGED, this, [this](int) { OnMerged(); });
}

void SynthesisTaskModel::InitFromServerData(const ResActivity& record) {
  CurrentRun::InitFromServerData(record);
  SynthesisTaskConfigManager::Instance().InitConfig(record.Config);
  StorageActivitySynthesisTask* run = HasRun() ? Runs().Find(StorageKey()) : nullptr;
  if (!run) return;
  // An older version owed it elsewhere. Once the feast is over, it comes from there.
  if (GetSubActivityRemainTimeNumber() > 0) OwedPrize{StorageKey(), ActivityType()}.Take();
  OweChests(*run);
  GoOn(*run);
}

// The first course begins as soon as somebody looks while the event is open, if only to count a merge.
StorageActivitySynthesisTask* SynthesisTaskModel::Run() const {
  if (!HasRun() || Courses().empty()) return nullptr;
  if (auto* run = Runs().Find(StorageKey())) return run;
  if (!CurrentRun::IsActivityOpened()) return nullptr;
  StorageActivitySynthesisTask& run = RecordIn(Runs());
  run.startTime = Activity::Now();
  Begin(run, Courses()[0]);
  LarkmoorBiManager::SendGameEvent(GameEventSynthesisOpen);
  return &run;
}

bool SynthesisTaskModel::IsActivityOpened() const {
  return (CurrentRun::IsActivityOpened() || CurrentRun::IsActivityInReward()) && GetSubActivityRemainTimeNumber() > 0;
}

const SynthesisTaskModel::Progress* SynthesisTaskModel::GetCurrentSubActivityData() const {
  const auto* run = Run();
  return run && !run->isFinishAll ? &run->allSynThesisTaskData[run->allSynThesisTaskData.Count() - 1] : nullptr;
}

const Course* SynthesisTaskModel::GetCurrentSubActiveCfg() const {
  const Progress* progress = GetCurrentSubActivityData();
  return progress ? Courses().Find(progress->id) : nullptr;
}

const SynthesisTaskModel::Progress* SynthesisTaskModel::GetSubActivityDataByID(int id) const {
  auto* run = Run();
  return run ? run->allSynThesisTaskData.Find([id](const Progress& progress) { return progress.id == id; }) : nullptr;
}

int64_t SynthesisTaskModel::GetSubActivityRemainTimeNumber() const {
  const Course* course = GetCurrentSubActiveCfg();
  if (!course) return 0;
  const int64_t end = std::min(Run()->startTime + course->ActiveTime * Minute, RewardEndTime());
  return std::max<int64_t>(end - Activity::Now(), 0);
}

bool SynthesisTaskModel::IsRewardWaiting() const {
  const Progress* progress = GetCurrentSubActivityData();
  return progress && Chest(progress->id);
}

bool SynthesisTaskModel::IsCollected(int id) const {
  const Progress* progress = GetSubActivityDataByID(id);
  return progress && progress->isFinish && !Chest(id);
}

// One that nobody has opened when the feast is over follows afterwards. Double merges would come too late.
void SynthesisTaskModel::OweChests(const StorageActivitySynthesisTask& run) const {
  for (const Progress& progress : run.allSynThesisTaskData) {
    const Course* course = Courses().Find(progress.id);
    if (!course || !progress.isFinish || progress.getReward) continue;
    const int64_t end = std::min(run.startTime + course->ActiveTime * Minute, RewardEndTime());
    if (Activity::Now() >= end) continue;
    Chest(course->ID)
        .Add(course->Rewards(),
             {.due = end,
              .text = "UI_feast_leftover",
              .reported = {course->ID},
              .chest = ChestType::Golden,
              .without = {ResourceId::MergeDouble}},
             course->ShowroomPrizes());
  }
}

// Once the chest of a full course is gone, the next one begins.
void SynthesisTaskModel::GoOn(StorageActivitySynthesisTask& run) const {
  const Progress& last = run.allSynThesisTaskData[run.allSynThesisTaskData.Count() - 1];
  const Course* course = Courses().Find(last.id);
  if (run.isFinishAll || !course || !last.isFinish || Chest(last.id)) return;
  if (const Course* next = CourseAfter(*course)) {
    Begin(run, *next);
  } else {
    run.isFinishAll = true;
  }
}

void SynthesisTaskModel::OnMerged() {
  const int count = MergesCount();
  if (count == 0) return;
  StorageActivitySynthesisTask& run = *Run();
  run.mergeCount += count;
  run.mergeAllCount += count;
  LarkmoorBiManager::SendGameEvent(GameEventSynthesisCount, {{"MergeAllCount", *run.mergeAllCount}});
}

int SynthesisTaskModel::Merged() const {
  const Progress* progress = GetCurrentSubActivityData();
  return progress ? std::min<int>(progress->count + Run()->mergeCount, progress->maxCount) : 0;
}

int SynthesisTaskModel::Serve() {
  if (!IsActivityOpened() || IsRewardWaiting()) return 0;
  StorageActivitySynthesisTask& run = *Run();
  auto& progress = run.allSynThesisTaskData[run.allSynThesisTaskData.Count() - 1];
  const int served = std::min<int>(progress.maxCount - progress.count, run.mergeCount);
  run.mergeCount -= served;
  progress.count += served;
  if (progress.count == progress.maxCount) {
    progress.isFinish = true;
    OweChests(run);
  }
  return served;
}

void SynthesisTaskModel::GetCurrentSubActivityReward() {
  if (!IsActivityOpened() || !IsRewardWaiting()) return;
  const Course& course = *GetCurrentSubActiveCfg();
  Rewards::GiveInChest(Chest(course.ID).Take(),
                       {{ItemChangeReason::Synthesistask},
                        MergeEventArgs{.type = MergeItemChangeSynthesis, .extras = {{"ID", course.ID}}}},
                       ChestType::Golden, [] { EventDispatcher::DispatchEvent(Events::MergeChangeReward); });

  std::string items = "item:";
  for (const int id : course.RewardItem) items += Format("{0},", id);
  LarkmoorBiManager::SendGameEvent(GameEventSynthesisStepFinish, {{"ID", course.ID}, {"Reward", items}});
  GoOn(*Run());
}

int64_t SynthesisTaskModel::DoubleTimeLeft() const {
  const auto* run = Run();
  return run ? std::max<int64_t>(run->doubleEndTime - Activity::Now(), 0) : 0;
}

bool SynthesisTaskModel::AddMergeDoubleItem(int count, const ItemChangeReasonArgs& reason) {
  const auto* item = HotelConfigManager::Instance().GetData_ItemsConfig(ResourceId::MergeDouble);
  if (!IsActivityOpened() || !item) return false;
  Run()->doubleEndTime = Activity::Now() + DoubleTimeLeft() + int64_t(item->Duration) * count * Activity::Second;
  LarkmoorBiManager::SendItemChangeEvent("Double", count, count, reason);
  return true;
}

bool SynthesisTaskModel::GivesPrize(int showroomItem) const {
  return IsActivityOpened() && std::ranges::any_of(Courses(), [&](const Course& course) {
           return !IsCollected(course.ID) && std::ranges::count(course.ExhibitionRewardIds, showroomItem) > 0;
         });
}

bool SynthesisTaskModel::TakeDailyPop() {
  if (!IsActivityOpened() || Activity::Now() - Run()->lastPopTime <= Activity::Day) return false;
  Run()->lastPopTime = Activity::Now();
  Run()->lastPopActivityID = GetCurrentSubActivityData()->id;
  return true;
}

}  // namespace larkmoor
