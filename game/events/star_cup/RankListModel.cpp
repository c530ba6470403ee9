#include "game/events/star_cup/RankListModel.h"

#include <algorithm>

#include "game/config/TaskConfigManager.h"
#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/events/star_cup/RankListTables.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeTasks.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr int64_t Hour = 3600 * Activity::Second;

const RankListConfigManager& Tables() { return RankListConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityRankList; }
StorageRankShare& Share() { return HotelSave().rankListShareData; }

int OrdersLeft() {
  return int(TaskConfigManager::Instance().TaskList.size()) - TaskManager::Instance().GetFinishTaskCount();
}

// Only the rooms' own orders bring points, and they may all wait for a place that costs stars. Who visits a finished
// room has those of the newest one to fill.
bool HasOrder() {
  for (const auto [room, group] : HotelSave().taskGroups) {
    for (const StorageTaskItem& order : group.curTasks) {
      const Task* row = TaskManager::Instance().GetTaskById(order.id);
      if (row && row->Xp > 0) return true;
    }
  }
  return false;
}

// The cup of older versions had one record for all.
void TakeOver(StorageRank& run) {
  if (Share().getData) return;
  Share().getData = true;
  const StorageRank& old = HotelSave().rankListData;
  if (old.rankListBaseID == 0) return;
  CopyValue(run, old);
  CopyValue(run.rankListAIData, HotelSave().rankListAIData);
  if (!old.name->empty()) Share().name = old.name;
  Share().playerRank = old.playerRank;
  Share().playerLastRank = old.playerLastRank;
  Share().combowWinCount = old.combowWinCount;
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_RANK_LIST", LiveEvent::Of<RankListModel>);

void RankListModel::OnWake() {
  GameEventDispatcher::Instance().AddListener(TaskEvent::ADD_EXPERENCE_COUNT, this, &RankListModel::OnOrder);
}

void RankListModel::InitFromServerData(const ResActivity& record) {
  CurrentRun::InitFromServerData(record);
  if (!HasRun()) return;
  RankListConfigManager::Instance().Use(record.Config);
  TakeOver(Run());
  const bool older = bool(OwedPrize{ActivityId(), ActivityType()});  // its prize has no name
  if (older && IsSubActivityStart()) OwePrize();
}

StorageRank& RankListModel::Run() const { return RecordIn(Runs()); }

bool RankListModel::IsActivityOpened() const {
  if (!CurrentRun::IsActivityOpened()) return false;
  const RankListBase* next = NextStage();
  return IsSubActivityStart() || (next && OrdersLeft() >= next->RemainTask);
}

const RankListBase* RankListModel::GetCurrentRankListBaseCfg() const {
  return HasRun() ? Tables().RankListBaseList.Find(Run().rankListBaseID) : nullptr;
}

const RankListBase* RankListModel::NextStage() const {
  if (!HasRun()) return nullptr;
  if (Run().rankListBaseID == 0) return Tables().RankListBaseList.begin().base();
  const RankListBase* stage = GetCurrentRankListBaseCfg();
  return stage && !Tables().EndsCup(*stage) ? Tables().RankListBaseList.Find(stage->NextID) : nullptr;
}

bool RankListModel::IsSubActivityStart() const { return GetCurrentRankListBaseCfg() && !Run().getReward; }

int64_t RankListModel::GetSubActivityRemainTimeNumber() const {
  return GetCurrentRankListBaseCfg() ? std::max<int64_t>(Board().ends - Activity::Now(), 0) : 0;
}

Leaderboard RankListModel::Board() const {
  StorageRank& run = Run();
  const RankListBase* stage = GetCurrentRankListBaseCfg();
  return {.tables = Tables().Rank,
          .rivals = run.rankListAIData.runTimeAIList,
          .score = run.playerLastScore,
          .ends = run.startTime + (stage ? stage->ActiveTime * Hour : 0),
          .newcomer = !run.notFirstPlay};
}

bool RankListModel::IsNextSubActivityCanStart() const {
  const RankListBase* next = NextStage();
  if (!next || IsSubActivityStart()) return false;
  const RankListBase* last = GetCurrentRankListBaseCfg();
  return (!last || Activity::Now() >= Board().ends + last->Time * Hour) &&
         Activity::Now() + next->ActiveTime * Hour <= EndTime() && UnlockManager::IsArriveUnlockNode(next->Unlock) &&
         OrdersLeft() >= next->RemainTask && HasOrder();
}

void RankListModel::StarSubActivity() {
  if (!IsNextSubActivityCanStart()) return;
  StorageRank& run = Run();
  if (run.rankListBaseID == 0) LarkmoorBiManager::SendGameEvent(GameEventRankLiskOpen);
  run.rankListBaseID = NextStage()->ID;
  run.startTime = Activity::Now();
  run.playerScore = run.playerLastScore = run.playerStartScore = 0;
  run.getReward = false;
  run.remainTaskCount = OrdersLeft();
  run.rankListAIData.runTimeAIList.Clear();
  Board().Invite(
      {.first = !run.notFirstPlay, .winsInARow = Share().combowWinCount, .lastPlace = Share().playerLastRank});
  Prize().Withdraw();  // a stage may come again, and then pays again
  OwePrize();
}

void RankListModel::OnOrder(int experience) {
  if (GetSubActivityRemainTimeNumber() == 0) return;
  Board().AddScore(experience);
  OwePrize();
}

OwedPrize RankListModel::Prize() const {
  return {ActivityId(), ActivityType(), Format("stage {0}", *Run().rankListBaseID)};
}

void RankListModel::OwePrize() const { Board().Promise(Prize(), "Event_starcup_rewards", Run().rankListBaseID); }

int RankListModel::TakeUnshownPoints() {
  return HasRun() ? Run().playerLastScore - std::exchange(Run().playerScore, *Run().playerLastScore) : 0;
}

int RankListModel::TakeShownScore() { return std::exchange(Run().playerStartScore, *Run().playerLastScore); }

void RankListModel::FinishSubActivity() {
  if (!IsOver()) return;
  const int place = Board().Place();
  StorageRank& run = Run();
  run.getReward = run.notFirstPlay = true;
  run.win1stCount += place == 1;
  Share().combowWinCount = place == 1 && Share().playerLastRank == 1 ? Share().combowWinCount + 1 : 0;
  Share().playerRank = Share().playerLastRank = place;
  LarkmoorBiManager::SendGameEvent(GameEventRankLiskTaskCount, {{"TaskCount", run.remainTaskCount - OrdersLeft()}});

  const auto goOn = [this] {
    if (IsNextSubActivityCanStart()) UIManager::Instance().OpenWindow(StarCupWindows::Start);
  };
  if (RewardSendCenter::Instance().Pay(ActivityId(), {this, goOn})) return;
  if (!Tables().Rank.PrizeFor(place)) {  // or else it has been reported with the prize
    LarkmoorBiManager::SendGameEvent(GameEventRankLiskEnd,
                                     {{"ActivityId", ActivityId()}, {"Stage", *run.rankListBaseID}, {"Rank", place}});
  }
  goOn();
}

bool RankListModel::CanPopStartActivityWnd() const {
  if (!HasRun()) return false;
  const StorageRank& run = Run();
  return run.lastPopTime == 0 || run.lastPopBaseID != run.rankListBaseID ||
         Activity::Now() - run.lastPopTime > Activity::Day;
}

Ref<UIWindow> RankListModel::PopStartActivityWnd() {
  Run().lastPopBaseID = Run().rankListBaseID;
  Run().lastPopTime = Activity::Now();
  return UIManager::Instance().OpenWindow(StarCupWindows::Start);
}

void RankListModel::OpenWindow() {
  UIManager::Instance().OpenWindow(Instance().IsSubActivityStart() ? StarCupWindows::Board : StarCupWindows::Start);
}

}  // namespace larkmoor
