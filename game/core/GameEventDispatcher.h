#pragma once
#include "game/core/EventListeners.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The second bus, for neighbours that must agree at once: a dispatch calls the listeners before it returns. Its
// constants stand beside their senders.
//
//   inline constexpr GameEvent<int /*cell*/> MERGE_BOARD_REFRESH{"MERGE_BOARD_REFRESH"};
//   GameEventDispatcher::Instance().AddListener(MERGE_BOARD_REFRESH, this, &BoardView::OnCell);
//   GameEventDispatcher::Instance().Dispatch(MERGE_BOARD_REFRESH, cell);
//
// Listeners take nothing or exactly those values, and end with their owner.
class GameEventDispatcher : public Manager<GameEventDispatcher> {
 public:
  template <class... T, class Owner, Hears<T...> F>
  void AddListener(GameEvent<T...> event, Owner* owner, F function) {
    listeners_.Add(event.name, ListenerOf(owner, function));
  }
  template <class... T, Hears<T...> F>
  void AddListener(GameEvent<T...> event, F function) {
    listeners_.Add(event.name, ListenerOf(nullptr, function));
  }
  template <class... T, class Owner, class F>
  void RemoveListener(GameEvent<T...> event, Owner* owner, F Owner::*function) {
    listeners_.Remove(event.name, ListenerOf(owner, function));
  }
  template <class... T, class F>
  void RemoveListener(GameEvent<T...> event, F* function) {
    listeners_.Remove(event.name, ListenerOf(nullptr, function));
  }

  template <class... T, class... V, Giving<Gives<V, T>...> = true>
  void Dispatch(GameEvent<T...> event, V&&... values) const {
    const auto* listeners = listeners_.Find(event.name);
    if (listeners) (*listeners)(CommonEvent<T...>(event.name, std::forward<V>(values)...));
  }

 private:
  EventListeners listeners_;
};

}  // namespace larkmoor
