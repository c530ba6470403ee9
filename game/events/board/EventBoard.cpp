#include "game/events/board/EventBoard.h"

#include <algorithm>
#include <utility>

#include "game/events/frame/Runs.h"
#include "game/flow/HudEntry.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

auto& Boards() { return HotelSave().hotelActivityData->activityBoard; }
MergeManager& Current() { return MergeManager::Instance(); }

int NeedFor(const EventBoard::Making& making, int itemId) {
  const auto need = std::ranges::find(making.needs, itemId, &ItemData::id);
  return need == making.needs.end() ? 0 : need->count;
}

bool WantsAllIn(const EventBoard::Making& making, const StorageMergeItem& item) {
  for (const auto [id, count] : item.inItems) {
    if (NeedFor(making, id) < count) return false;
  }
  return true;
}

bool IsDone(const EventBoard::Making& making, const StorageMergeItem& item) {
  return std::ranges::all_of(making.needs,
                             [&](const ItemData& need) { return item.inItems.Get(need.id) >= need.count; });
}

// What nobody has fetched from the tray in time isn't lost: it comes to the hotel's board, or to that of the event's
// next run, once there is one.
void BringGiftsHome() {
  std::vector<int> gifts;
  for (auto [run, board] : Boards()) {
    if (!Activity::Runs::IsOver(run)) continue;
    for (size_t i = board.rewards.Count(); i-- > 0;) {
      const int id = board.rewards[i].id;
      const BoardKind* home = BoardKindEntry::Find(MergeConfigManager::GetBoard(id));
      if (!MergeConfigManager::GetItemConfig(id) || !home || !home->IsOpen()) continue;
      gifts.push_back(id);
      board.rewards.RemoveAt(i);
    }
  }
  for (const int id : gifts) Current().rewards.Add(id, 1, BoardType::defaultBoard);
}
REGISTER(OnHudOpen, BringGiftsHome);

}  // namespace

StorageMergeBoard* EventBoard::Stored() const { return Boards().Find(Event().StorageKey()); }

StorageMergeBoard& EventBoard::Enter() {
  const std::string run = Event().StorageKey();
  if (std::exchange(entered_, run) != run) BringGiftsHome();  // it may have begun while the player was at home
  return Event().RecordIn(Boards());
}

BoardKind::Demands EventBoard::Wanted() const {
  Demands wanted;
  const TaskSource* source = TaskSource::Current();
  if (!source) return wanted;
  for (const TaskItemConfig& order : source->current()) {
    for (const ItemData& demand : order.Demands) wanted.orders.insert(demand.id);
  }
  for (const MergeCell& cell : Current().Cells()) {
    for (const Making& making : MakingsOf(cell.Id())) {
      if (wanted.orders.contains(making.result)) wanted.dirty.insert(cell.Id());
    }
  }
  return wanted;
}

std::vector<EventBoard::Making> EventBoard::OpenMakings(const MergeCell& cell) const {
  std::vector<Making> makings = MakingsOf(cell.Id());
  std::erase_if(makings, [&](const Making& making) {
    return !MergeConfigManager::GetItemConfig(making.result) || !WantsAllIn(making, *cell.record);
  });
  return makings;
}

bool EventBoard::Needs(int targetId, int heldId) const {
  return std::ranges::any_of(MakingsOf(targetId), [&](const Making& making) { return NeedFor(making, heldId) > 0; });
}

bool EventBoard::Takes(const MergeCell& target, int heldId) const {
  const int has = target.record->inItems.Get(heldId);
  return std::ranges::any_of(OpenMakings(target), [&](const Making& making) { return NeedFor(making, heldId) > has; });
}

std::vector<BoardKind::Need> EventBoard::NeedsOf(const MergeCell& target) const {
  std::vector<Need> needs;
  for (const Making& making : OpenMakings(target)) {
    for (const auto [id, wants] : making.needs) {
      const auto listed = std::ranges::find(needs, id, &Need::id);
      if (listed == needs.end()) {
        needs.push_back({id, target.record->inItems.Get(id), wants});
      } else {
        listed->wants = std::max(listed->wants, wants);
      }
    }
  }
  return needs;
}

void EventBoard::Deliver(int target, int held) {
  const int heldId = Current().Cell(held).Id();
  auto& taken = Current().Cell(target).record->inItems;
  taken.Set(heldId, taken.Get(heldId) + 1);
  Current().RemoveBoardItem(held);

  const MergeCell cell = Current().Cell(target);
  const std::vector<Making> makings = OpenMakings(cell);
  const auto done = std::ranges::find_if(makings, [&](const Making& making) { return IsDone(making, *cell.record); });
  if (done != makings.end()) Current().SetNewBoardItem(target, done->result, MergeItemStatus::open, shape_.made);
  EndGuideStep();
}

void EventBoard::OnMerged() { EndGuideStep(); }

void EventBoard::EndGuideStep() const {
  if (IsTeaching()) HotelWorldGuideManager::Instance().OnEndOneStep();
}

void EventBoard::Leave() const {
  if (&Current().Kind() == this) Current().RefreshBoard(BoardType::defaultBoard);
}

void EventBoard::LeaveOld() const {
  if (entered_ != Event().StorageKey()) Leave();
}

// The board holds on to the record of the current one, so it lets go first.
void EventBoard::Remove() const {
  Leave();
  Boards().Remove(Event().StorageKey());
}

}  // namespace larkmoor
