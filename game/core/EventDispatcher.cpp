/*
 * Queue collects events, Deliver empties the queue in the Events phase of a frame, and Tell calls
 * the listeners found by name. Other threads post to the main one, so queue_ is touched only
 * there.
 */
#include "game/core/EventDispatcher.h"

#include "engine/app/Trace.h"
#include "engine/core/MainThread.h"

namespace larkmoor {
namespace {

constexpr int MostRounds = 1000;  // of answers to answers in one frame

Ref<EventDispatcher> bus;

}  // namespace

bool EventDispatcher::Queue(std::shared_ptr<const BaseEvent> event) {
  if (!OnMainThread()) {
    PostToMain([event = std::move(event)] { Queue(event); });
    // True here means only that it was posted; whether somebody listens is tested later, on the
    // main thread.
    return true;
  }
  // Before OnWake there is no bus, and the event is dropped.
  if (!bus || !bus->listeners_.Find(event->type)) return false;
  bus->queue_.push_back(std::move(event));
  return true;
}

void EventDispatcher::OnWake() {
  bus = this;
  World::Current().Join(Phase::Events, "events", [self = Ref(this)] {
    if (self) self->Deliver();
  });
}

void EventDispatcher::Deliver() {
  for (int round = 0; !queue_.empty(); ++round) {
    if (round == MostRounds) {
      Log::Error(std::string(queue_.front()->type) + " is being answered without end; it goes on in the next frame");
      return;
    }
    // Swapped out, because listeners may queue more during the loop; those make up the next round.
    std::vector<std::shared_ptr<const BaseEvent>> events;
    events.swap(queue_);
    for (const auto& event : events) Tell(*event);
  }
}

void EventDispatcher::Tell(const BaseEvent& event) {
  const auto* listeners = listeners_.Find(event.type);
  // The listeners may have left since Queue looked.
  if (!listeners) return;
  Trace::Tell("event", event.type);
  (*listeners)(event);
}

}  // namespace larkmoor
