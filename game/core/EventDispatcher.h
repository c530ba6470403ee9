#pragma once
#include <memory>
#include <vector>

#include "game/core/EventListeners.h"
#include "game/core/Events.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The main bus: tells the whole game that something happened. Events wait for the next frame; those that listeners send
// meanwhile arrive in the same one, after all others.
//
//   EventDispatcher::Instance().AddEventListener(Events::CHANGE_ITEM_USE, this, &Hud::OnItemUse);
//
// OnItemUse takes nothing, a `const BaseEvent&` (or the event's own class), or just what the event carries: `int id`.
// The listener ends with its owner. One that takes other values than were sent is not called, and the log says so.
class EventDispatcher : public Manager<EventDispatcher> {
 public:
  // An owner and a function, or a function alone.
  template <class... Listener>
  void AddEventListener(std::string_view type, Listener... listener) {
    listeners_.Add(type, ListenerOf(listener...));
  }
  // Takes out the one added last, if it was added several times.
  template <class... Listener>
  void RemoveEventListener(std::string_view type, Listener... listener) {
    static_assert((!std::is_class_v<Listener> && ...), "a lambda equals no other: give it an owner, or use a function");
    listeners_.Remove(type, ListenerOf(listener...));
  }
  void RemoveEventListener(std::string_view type) { listeners_.Remove(type); }
  void ClearEvent() { listeners_.Clear(); }

  // Queues an event of a class of its own; CommonEvents have a shorter way. From any thread, none gets lost. False if
  // nobody listens.
  template <class E>
  requires std::is_base_of_v<BaseEvent, E>
  static bool DispatchEvent(E event) { return BaseEvent::Queue(std::make_shared<E>(std::move(event))); }

  // Calls the listeners now.
  void DispatchEventImmediately(const BaseEvent& event);

  void OnWake() override;

 private:
  friend class BaseEvent;
  void Deliver();

  EventListeners listeners_;
  std::vector<std::shared_ptr<const BaseEvent>> queue_;
};

}  // namespace larkmoor
