#pragma once
#include <memory>
#include <vector>

#include "game/core/EventListeners.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The main bus: tells the whole game that something happened. Events wait for the next frame; those that listeners send
// meanwhile arrive in the same one, after all others.
//
//   EventDispatcher::Instance().AddEventListener(Events::CHANGE_ITEM_USE, this, &Hud::OnItemUse);
//   EventDispatcher::DispatchEvent(Events::CHANGE_ITEM_USE, itemId);
//
// OnItemUse takes nothing, or just what the event carries: `int itemId`. The listener ends with its owner.
class EventDispatcher : public Manager<EventDispatcher> {
 public:
  template <class... T, class Owner, Hears<T...> F>
  void AddEventListener(Event<T...> event, Owner* owner, F function) {
    listeners_.Add(event.name, ListenerOf(owner, function));
  }
  template <class... T, Hears<T...> F>
  void AddEventListener(Event<T...> event, F function) {
    listeners_.Add(event.name, ListenerOf(nullptr, function));
  }

  // Takes out the one added last, if it was added several times. Without a listener, all of that event.
  template <class E, class Owner, class F>
  void RemoveEventListener(E event, Owner* owner, F Owner::*function) {
    listeners_.Remove(event.name, ListenerOf(owner, function));
  }
  template <class E, class F>
  void RemoveEventListener(E event, F* function) {
    listeners_.Remove(event.name, ListenerOf(nullptr, function));
  }
  template <class E>
  void RemoveEventListener(E event) {
    listeners_.Remove(event.name);
  }

  // From any thread, and none gets lost. False if nobody listens.
  template <class... T, class... V, Giving<Gives<V, T>...> = true>
  static bool DispatchEvent(Event<T...> event, V&&... values) {
    return Queue(std::make_shared<CommonEvent<T...>>(event.name, std::forward<V>(values)...));
  }

  // Calls the listeners now.
  template <class... T, class... V, Giving<Gives<V, T>...> = true>
  void DispatchEventImmediately(Event<T...> event, V&&... values) {
    Tell(CommonEvent<T...>(event.name, std::forward<V>(values)...));
  }

  void OnWake() override;

 private:
  static bool Queue(std::shared_ptr<const BaseEvent> event);
  void Deliver();
  void Tell(const BaseEvent& event);

  EventListeners listeners_;
  std::vector<std::shared_ptr<const BaseEvent>> queue_;
};

}  // namespace larkmoor
