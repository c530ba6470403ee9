#pragma once
#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/SceneObject.h"

namespace engine {

// Operations of components that clips may call at certain times, by name. One line beside the class:
//
//   CLIP_EVENT(MergeCell, OnStage);      // void OnStage(), OnStage(int) or OnStage(std::string)
//
// The nearest component that has it hears it, from the animator's object upwards.
class ClipEvents {
 public:
  using Call = bool (*)(SceneObject& object, const std::string& argument);  // false: nobody there has it
  static bool Register(std::string_view name, Call call);
  static void Send(SceneObject& from, const std::string& name, const std::string& argument);
};

namespace detail {

template <class T, auto Operation>
bool CallFromClip(SceneObject& object, const std::string& argument) {
  auto component = object.Get<T>();
  if (!component) return false;
  if constexpr (std::is_invocable_v<decltype(Operation), T&>) {
    ((*component).*Operation)();
  } else if constexpr (std::is_invocable_v<decltype(Operation), T&, int>) {
    int number = 0;
    std::from_chars(argument.data(), argument.data() + argument.size(), number);
    ((*component).*Operation)(number);
  } else {
    ((*component).*Operation)(argument);
  }
  return true;
}

}  // namespace detail
}  // namespace engine

#define CLIP_EVENT(T, operation)                  \
  static const bool clipEvent_##T##_##operation = \
      ::engine::ClipEvents::Register(#operation, &::engine::detail::CallFromClip<T, &T::operation>)
