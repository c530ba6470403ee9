#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/core/Callback.h"
#include "game/core/BaseEvent.h"

namespace larkmoor {

using EventListener = Callback<const BaseEvent&>;

namespace detail {

template <class... P>
struct Parameters {};
template <class R, class T, class... P>
Parameters<P...> ParametersOf(R (T::*)(P...));
template <class R, class T, class... P>
Parameters<P...> ParametersOf(R (T::*)(P...) const);
template <class R, class... P>
Parameters<P...> ParametersOf(R (*)(P...));
template <class F>
auto ParametersOf(F) -> decltype(ParametersOf(&F::operator()));

[[noreturn]] void FailUnexpected(const BaseEvent& event, const std::type_info& wanted);
void LogListener(const BaseEvent& event);

template <class E>
const E& Expect(const BaseEvent& event) {
  if (typeid(event) == typeid(E)) return static_cast<const E&>(event);  // nearly always, and much faster
  auto* expected = dynamic_cast<const E*>(&event);
  if (!expected) FailUnexpected(event, typeid(E));
  return *expected;
}

template <class F>
void Call(F& function, const BaseEvent&, Parameters<>) {
  function();
}
template <class F, class P>
requires std::is_base_of_v<BaseEvent, std::remove_cvref_t<P>>
void Call(F& function, const BaseEvent& event, Parameters<P>) { function(Expect<std::remove_cvref_t<P>>(event)); }
template <class F, class... P>
void Call(F& function, const BaseEvent& event, Parameters<P...>) {
  std::apply(function, Expect<CommonEvent<std::remove_cvref_t<P>...>>(event).values);
}

template <class F, class P>
auto Unpacking(F function, P parameters) {
  return [function = std::move(function), parameters](const BaseEvent& event) mutable {
    try {
      Call(function, event, parameters);
    } catch (...) {
      LogListener(event);
    }
  };
}

}  // namespace detail

// A function that hears events: a member of `owner`, or a lambda that ends with it. It takes nothing, the event, or
// exactly the values that the event carries.
template <class T, class F>
EventListener ListenerOf(T* owner, F function) {
  using Parameters = decltype(detail::ParametersOf(function));
  if constexpr (std::is_member_pointer_v<F>) {
    auto call = [owner, function](const auto&... values) { (owner->*function)(values...); };
    return {owner, function, detail::Unpacking(call, Parameters())};
  } else {
    return {owner, function, detail::Unpacking(function, Parameters())};
  }
}
template <class F>
EventListener ListenerOf(F function) {
  return {nullptr, function, detail::Unpacking(function, decltype(detail::ParametersOf(function))())};
}

// Who listens to which name.
class EventListeners {
 public:
  void Add(std::string_view type, EventListener listener);
  void Remove(std::string_view type, const EventListener& listener);
  void Remove(std::string_view type);
  void Clear();
  const Signal<const BaseEvent&>* Find(std::string_view type) const;  // none if nobody listens

 private:
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::unordered_map<std::string, Signal<const BaseEvent&>, Hash, std::equal_to<>> signals_;
};

}  // namespace larkmoor
