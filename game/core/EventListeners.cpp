/*
 * Maps each event name to a signal, which Add creates on first use and Find hands to the bus.
 */
#include "game/core/EventListeners.h"

namespace larkmoor {

void detail::LogListener(const BaseEvent& event) { LogFailure("listener of " + std::string(event.type)); }

void EventListeners::Add(std::string_view type, EventListener listener) {
  signals_.try_emplace(std::string(type)).first->second.Add(std::move(listener));
}

void EventListeners::Remove(std::string_view type, const EventListener& listener) {
  if (auto found = signals_.find(type); found != signals_.end()) found->second.Remove(listener);
}

void EventListeners::Remove(std::string_view type) {
  // The emptied signal stays in the map, so a pointer from Find still points to something.
  if (auto found = signals_.find(type); found != signals_.end()) found->second.Clear();
}

const Signal<const BaseEvent&>* EventListeners::Find(std::string_view type) const {
  auto found = signals_.find(type);
  // An empty signal counts as none, which lets Queue drop events that nobody would hear.
  return found == signals_.end() || found->second.Empty() ? nullptr : &found->second;
}

}  // namespace larkmoor
