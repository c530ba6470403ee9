#pragma once
#include "engine/core/Callback.h"
#include "engine/core/MainThread.h"

namespace larkmoor {
using namespace engine;

// The bus on which the services below the game tell what happened; SDKEvents.h lists it all. Listeners are called at
// once, in the order in which they subscribed, and end with their owners.
//
//   EventManager::Subscribe(this, &LoginWindow::OnLogin);  // void OnLogin(const LoginEvent&)
//   EventManager::Trigger(LoginEvent{});
class EventManager {
 public:
  template <class T, class B, class E>
  static void Subscribe(T* owner, void (B::*listener)(const E&)) {
    Unsubscribe(owner, listener);  // nobody hears an event twice
    Listeners<E>().Add(owner, listener);
  }
  template <class T, class B, class E>
  static void Unsubscribe(T* owner, void (B::*listener)(const E&)) {
    Listeners<E>().Remove({owner, listener});
  }

  template <class E>
  static void Trigger(const E& event) {
    Listeners<E>()(event);
  }
  template <class E>
  static void TriggerInMainThread(E event) {  // from any thread; heard in the next frame
    PostToMain([event = std::move(event)] { Trigger(event); });
  }

 private:
  template <class E>
  static Signal<const E&>& Listeners() {
    static Signal<const E&> listeners;
    return listeners;
  }
};

}  // namespace larkmoor
