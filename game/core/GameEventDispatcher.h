#pragma once
#include "game/core/EventListeners.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The second bus, for neighbours that must agree at once: a dispatch calls the listeners before it returns.
//
//   GameEventDispatcher::Instance().AddListener(MergeEvent::MERGE_BOARD_REFRESH, this, &BoardView::OnCell);
//   GameEventDispatcher::Instance().Dispatch(MergeEvent::MERGE_BOARD_REFRESH, index, from, source);
//
// Listeners take nothing or exactly those values, and end with their owner.
class GameEventDispatcher : public Manager<GameEventDispatcher> {
 public:
  template <class... Listener>
  void AddListener(std::string_view eventKey, Listener... listener) {
    listeners_.Add(eventKey, ListenerOf(listener...));
  }
  template <class... Listener>
  void RemoveListener(std::string_view eventKey, Listener... listener) {
    static_assert((!std::is_class_v<Listener> && ...), "a lambda equals no other: give it an owner, or use a function");
    listeners_.Remove(eventKey, ListenerOf(listener...));
  }

  template <class... T>
  void Dispatch(std::string_view eventKey, T... values) const {
    const auto* listeners = listeners_.Find(eventKey);
    if (listeners) (*listeners)(CommonEvent<T...>(eventKey, std::move(values)...));
  }

 private:
  EventListeners listeners_;
};

}  // namespace larkmoor
