/*
 * Books each merge and hands the news on to bubbles, offers, adverts, the kind of board, the guide
 * and the listeners of MERGED. AddMergeCount is the way in, and its order matters: what needs the
 * state before this merge runs first, then the counts and the time are saved, then those who react
 * to the new state are called. The figures live in the saved board of the current board.
 */
#include "game/merge/board/MergeCounters.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/core/AppConst.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardClock.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

constexpr int FirstRoom = 1;
constexpr int GuidedMerges = 4;  // each of them is a step of the first guide

void TryAdvert(int mergesSoFar) {
  AdLogicManager& ads = AdLogicManager::Instance();
  const auto* row = ads.GetAdInterstitialConfigs(eAdInterstitial::E_Merge);
  // The number is that of the merges before this one: with an Arg1 of 20 the advert comes during
  // the 21st merge. An Arg1 of 0 turns it off and must not reach the division.
  if (row && row->Arg1 > 0 && mergesSoFar > 0 && mergesSoFar % row->Arg1 == 0) {
    ads.TryShowInterstitial(eAdInterstitial::E_Merge);
  }
}

bool FirstOrderWants(int id) {
  TaskManager& tasks = TaskManager::Instance();
  const std::vector<int> current = tasks.GetCurTasks();
  const TaskItemConfig* first = current.empty() ? nullptr : tasks.GetTaskConfig(current.front());
  return first && std::any_of(first->Demands.begin(), first->Demands.end(),
                              [&](const ItemData& demand) { return demand.id == id; });
}

}  // namespace

void MergeCounters::AddMergeCount(int id, int newId) {
  // Has to run before lastMergeTime is renewed, because it tells a new day by that stamp.
  board_.bubbles.AddBubbleMergeCount(id);
  board_.offers.AddRvLevelUpMergeCount(id);
  TryAdvert(GetMergeCount());

  StorageMergeBoard& saved = board_.storageBoard();
  ++saved.mergeCount;
  // Also read before the stamp changes: after 30 merges yesterday the first one today gives 0 + 1.
  // With the stamp renewed first it would give 31.
  saved.todayMergeCount = GetTodayMergeCount() + 1;
  saved.lastMergeTime = ServerNow();

  board_.Kind().OnMerged();
  EndGuideStep(newId);
  MergeEvent::Raise(MergeEvent::MERGED, newId);
}

void MergeCounters::EndGuideStep(int newId) {
  if (TaskManager::Instance().IsFinishTask(AppConst::secondTaskId, FirstRoom)) return;
  // The count already includes this merge, so merges 1 to 4 each end a step. Later ones do so only
  // if their result is wanted by the first current order, until the second task is finished.
  if (GetMergeCount() <= GuidedMerges || FirstOrderWants(newId)) HotelWorldGuideManager::Instance().OnEndOneStep();
}

int MergeCounters::GetMergeCount() const { return board_.storageBoard().mergeCount; }

int MergeCounters::GetTodayMergeCount() const {
  const StorageMergeBoard& saved = board_.storageBoard();
  // The saved figure may be from an earlier day; it is not reset then, only read as 0.
  return BoardClock::IsToday(saved.lastMergeTime) ? *saved.todayMergeCount : 0;
}

void MergeCounters::AddFinishTaskCount() { ++board_.storageBoard().finishTaskCount; }
int MergeCounters::GetFinishTaskCount() const { return board_.storageBoard().finishTaskCount; }
void MergeCounters::AddDecoCount() { ++board_.storageBoard().decoCount; }
int MergeCounters::GetDecoCount() const { return board_.storageBoard().decoCount; }

}  // namespace larkmoor
