#include "game/home/hud/AfterMergeSequence.h"

#include <algorithm>

#include "game/core/EventDispatcher.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"

namespace larkmoor {

void AfterMergeSequence::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::StartCheck, this, &AfterMergeSequence::StartCheck);
  EventDispatcher::Instance().AddEventListener(Events::NextCall, this, &AfterMergeSequence::OnNextCall);
  Start(BeginAtStart());
}

// Who has closed the game on the board is back home only now. What greets the player goes first.
Routine AfterMergeSequence::BeginAtStart() {
  co_await Until{[] { return !WorldCheckModel::IsStopCheck() && !WorldCheckModel::Instance().IsChecking(); }};
  StartCheck();
}

void AfterMergeSequence::StartCheck() {
  waiting_.assign(Registered<AfterMergeStep>().begin(), Registered<AfterMergeStep>().end());
  std::ranges::sort(waiting_, {}, &AfterMergeStep::order);
  beginning_.Stop();
  beginning_ = World::Current().Start(Begin());  // also while the HUD has yet to come
}

// Furniture that the board has earned goes first.
Routine AfterMergeSequence::Begin() {
  if (RoomManager::Instance().IsWorkWaiting()) co_await Until{[] { return RoomManager::Instance().IsQuiet(); }};
  OnNextCall();  // at once, as others may be waiting for that quiet
}

void AfterMergeSequence::OnNextCall() {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  if (!SceneFsm::IsInHome() || (room && room->IsExhibitionRoom())) waiting_.clear();
  for (bool begun = false; !begun && !waiting_.empty();) {
    const AfterMergeStep step = waiting_.front();
    waiting_.pop_front();
    Guarded("a show after the board", [&] { begun = step.begin(); });
  }
}

}  // namespace larkmoor
