/*
 * Keeps the level of the plumbing event, books the prizes it earns, and sets up the board the
 * event is played on. Stars arrive through the ItemKind entry, AddPlumbingActivityExp turns them
 * into levels, and OweLevels enters the prizes for those reached. Progress is saved under
 * StorageKey, and a run with no record yet stands at level 1. InitFromServerData has to load the
 * tables first: with no levels in them, the event does not count as open and stars are dropped.
 */
#include "game/events/plumbing/MergePlumbingModel.h"

#include "game/core/Format.h"
#include "game/core/HotelConst.h"
#include "game/events/board/EventBoard.h"
#include "game/events/plumbing/MergePlumbingTaskManager.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/OwedPrize.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

constexpr char Type[] = "OPS_EVENT_TYPE_MERGE_PLUMBING";

const MergePlumbingConfigManager& Tables() { return MergePlumbingConfigManager::Instance(); }
auto& Events() { return *HotelSave().hotelActivityData; }

// The level is part of the identity, so IsLevelOwed finds what OweLevels has added only as long as
// both come through here.
OwedPrize PrizeOf(int level) { return {MergePlumbingModel::Instance().ActivityId(), Type, Format("level {0}", level)}; }

class PlumbingBoard final : public EventBoard {
 public:
  PlumbingBoard()
      : EventBoard({.width = 8,
                    .height = 6,
                    .made = RefreshItemSource::clean,
                    .looks = {"plumbing/cellar", "plumbing/tile_light", "plumbing/tile_dark"}}) {}

  StorageMergeBoard& Enter() override {
    // First, as the board's own IsTeaching asks this manager.
    MergePlumbingTaskManager::Instance().Init();
    return EventBoard::Enter();
  }
  std::string_view Controls() const override { return "MergePlumbing/BoardControls"; }
  void OnArrive() const override {
    constexpr int BeginnersMerges = 9;
    if (MergeManager::Instance().counters.GetMergeCount() <= BeginnersMerges && IsTeaching())
      HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::MergePlumbingCombine1,
                                                    HotelConst::MinLevelId);
  }
  bool IsDirtyItem(int id) const override {
    const auto* item = Tables().MergeItemList.Find(id);
    return item && item->IsDirty == 1;
  }

 private:
  Activity::CurrentRun& Event() const override { return MergePlumbingModel::Instance(); }
  bool IsTeaching() const override { return !MergePlumbingTaskManager::Instance().IsFinishFirstTask(); }
  std::vector<BoardGrid> FirstCells() const override {
    return {Tables().BoardGridList.begin(), Tables().BoardGridList.end()};
  }
  std::vector<Making> MakingsOf(int itemId) const override {
    // Past this test the item surely exists, so the pointer below needs no check of its own.
    if (!IsDirtyItem(itemId)) return {};
    const auto* item = Tables().MergeItemList.Find(itemId);
    return {{PairItemCounts(item->Require_item, item->Require_amount), item->Clean_item}};
  }
};

PlumbingBoard board;
REGISTER(BoardKindEntry, BoardType::plumbing, &board);

}  // namespace

REGISTER(LiveEvent, Type, LiveEvent::Of<MergePlumbingModel>);
REGISTER(ItemKind, eBoosterType::PlumbingStar, [](const HotelItemConfig&, int count, const ItemChangeReasonArgs&) {
  MergePlumbingModel& event = MergePlumbingModel::Instance();
  if (event.HasRun()) event.AddPlumbingActivityExp(count);
  return event.HasRun();
});

void MergePlumbingModel::InitFromServerData(const ResActivity& record) {
  CurrentRun::InitFromServerData(record);
  MergePlumbingConfigManager::Instance().InitConfig(record.Config);
  board.LeaveOld();
}

void MergePlumbingModel::Dispose() {
  // The board goes first, since its Event is this very run.
  board.Leave();
  CurrentRun::Dispose();
}

bool MergePlumbingModel::IsActivityOpened() const {
  return CurrentRun::IsActivityOpened() && !Tables().LevelList.empty();
}

MergePlumbingModel::Progress MergePlumbingModel::GetPlumbingExp() const {
  const StorageExp* saved = Events().activityLevel.Find(StorageKey());
  Progress progress;
  if (saved) progress = {.level = std::max(*saved->level, 1), .exp = saved->exp};
  const MergePlumbing::Level* row = Tables().LevelList.Find(progress.level);
  // The last level keeps 0, even if its row has an Xp: with three levels, level 3 finds no level
  // 4.
  if (row && Tables().LevelList.Find(progress.level + 1)) progress.toNext = row->Xp;
  return progress;
}

// With 10 needed at level 1 and 20 at level 2, 25 stars added to an 8 make 33, then level 2 with
// 23, then level 3 with 3. Each round reads the saved record back, so it must be written before
// the next test.
void MergePlumbingModel::AddPlumbingActivityExp(int count) {
  Progress now = GetPlumbingExp();
  // At the last level stars are neither kept nor counted.
  if (now.toNext == 0) return;
  StorageExp& saved = RecordIn(Events().activityLevel);
  saved.level = now.level;
  saved.exp = now.exp + count;
  while ((now = GetPlumbingExp()).toNext > 0 && now.exp >= now.toNext) {
    saved.exp = now.exp - now.toNext;
    saved.level = now.level + 1;
  }
  OweLevels();
}

// Does nothing until an order is finished; levels reached before that are entered by the next call
// afterwards, since it goes over all of them up to the present one. The prizes fall due 10 seconds
// after the end.
void MergePlumbingModel::OweLevels() const {
  constexpr int64_t AfterTheEnd = 10 * Activity::Second;
  if (MergePlumbingTaskManager::Instance().GetFinishTaskCount() == 0) return;
  const int reached = GetPlumbingLevel();
  const OwedPrize::Late late{.due = EndTime() + AfterTheEnd,
                             .text = "Event_plumb_rewards",
                             .values = {reached},
                             .reported = {ActivityId(), "1", "ActivityEnd", reached}};
  for (const MergePlumbing::Level& level : Tables().LevelList) {
    if (level.Id <= reached)
      PrizeOf(level.Id).Add(ItemData::Zip(level.Reward, level.Amount), late,
                            ItemData::Zip(level.ExhibitionRewardIds, level.ExhibitionRewardCounts));
  }
}

bool MergePlumbingModel::IsLevelOwed(int level) const { return PrizeOf(level).WasAdded(); }

bool MergePlumbingModel::IsShowPlumbingInfo() const {
  const StorageActivityTaskGroup* run = Events().activityTasks.Find(StorageKey());
  return run && run->isFirstShowInfo;
}

void MergePlumbingModel::SetShowPlumbingInfo() {
  MergePlumbingTaskManager::Instance().Init();
  StorageActivityTaskGroup& run = RecordIn(Events().activityTasks);
  run.isFirstShowInfo = true;
  // Set once: a later call keeps the first time.
  if (run.enterTime == 0) run.enterTime = ServerNow();
}

// Clears the levels of all runs, not just this one.
void MergePlumbingModel::DebugClearLevel() { Events().activityLevel.Clear(); }
void MergePlumbingModel::DebugClearBoard() { board.Remove(); }

}  // namespace larkmoor
