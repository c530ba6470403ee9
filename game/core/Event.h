#pragma once
#include <string_view>

#include "engine/core/Ref.h"

// An event's constant says what it carries, so a sender or a listener with other values doesn't compile. The constants
// of the main bus lie in game/core/events, by subject:
//
//   inline constexpr Event<Ref<Guest>, int /*tip*/> GUEST_EXIT{"GUEST_EXIT"};
//
// Only the names count on a bus, and in scripts. Some differ from their constants, and a few really do end in a blank.
namespace larkmoor {
using namespace engine;

// For EventDispatcher, which delivers it in the next frame. An object that is gone by then tests as none, and its
// Remains() still tell who it was.
template <class... T>
struct Event {
  static_assert((!std::is_pointer_v<T> && ...) && (!std::is_same_v<T, std::string_view> && ...),
                "the event arrives later: send a Ref for an object, a std::string for a text");
  std::string_view name;
};

// For GameEventDispatcher, which delivers it at once.
template <class... T>
struct GameEvent {
  std::string_view name;
};

}  // namespace larkmoor
