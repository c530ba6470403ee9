/*
 * Shows reward windows one at a time, in the order they were added. ShowNext opens the first in
 * line, and OnUpdate notices that the window is gone, calls its callback and moves on. showing_
 * stays true from the opening until after the callback, which is what keeps two windows from
 * overlapping.
 */
#include "game/rewards/boxes/RewardBoxQueue.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/flow/WorldCheckModel.h"
#include "game/rewards/boxes/GiftBagOpenController.h"
#include "game/rewards/boxes/UIChest.h"
#include "game/wallet/ItemFragmentSubSystem.h"

namespace larkmoor {

REGISTER(HomeCheckPause, [] { return RewardBoxQueue::Instance().IsBusy(); });

void RewardBoxQueue::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::OnResetUI, this, [this] {
    // The entries themselves stay, so that their callbacks still run, one per update.
    for (Entry& entry : waiting_) entry.items.clear();  // they belong to the scene that is left
  });
}

void RewardBoxQueue::Add(Rewards::Items granted, Opener open, Callback<> then, RewardBoard board) {
  // Must be built before granted is moved from on the next line.
  std::vector<Underway> underway(granted.begin(), granted.end());
  waiting_.push_back({std::move(granted), std::move(open), std::move(then), board, std::move(underway)});
  if (!showing_) ShowNext();
}

void RewardBoxQueue::AddChest(Rewards::Items granted, ChestType chest, Callback<> then, RewardBoard board) {
  Add(CombineFragments(granted), RewardBoxWindow::OpenerOf<UIChest>(chest), std::move(then), board);
}

void RewardBoxQueue::AddBox(Rewards::Items granted, GiftBoxType box, Callback<> then, RewardBoard board) {
  Add(std::move(granted), RewardBoxWindow::OpenerOf<GiftBagOpenController>(box), std::move(then), board);
}

Ref<RewardBoxWindow> RewardBoxQueue::Current() const { return window_; }

void RewardBoxQueue::ShowNext() {
  // next holds its Underway entries until the end of this function, by which time the opened
  // window can have made its own.
  const Entry next = std::move(waiting_.front());
  waiting_.pop_front();
  showing_ = true;
  then_ = next.then;
  if (!next.items.empty()) window_ = next.open(next.items);
  if (window_) window_->board = next.board;
}

void RewardBoxQueue::OnUpdate() {
  if (!showing_ || window_) return;
  // showing_ is still true here, so a box added by the callback joins the line instead of opening
  // inside it.
  Guarded("after a chest", std::exchange(then_, {}));
  showing_ = false;
  if (!waiting_.empty()) ShowNext();
}

}  // namespace larkmoor
