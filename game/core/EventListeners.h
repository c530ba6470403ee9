#pragma once
#include <string>
#include <string_view>
#include <tuple>
#include <typeinfo>
#include <unordered_map>

#include "engine/core/Callback.h"
#include "game/core/Event.h"

// What both buses are made of.
namespace larkmoor {
namespace detail {

// What an event holds of a value, so that it still means something when the event arrives.
template <class T>
struct Lasting {
  using Type = T;
};
template <class T>
struct Lasting<Ref<T>> {
  using Type = Kept<T>;
};

template <class... P>
struct Types {};
template <class R, class T, class... P>
Types<std::remove_cvref_t<P>...> ParametersOf(R (T::*)(P...));
template <class R, class T, class... P>
Types<std::remove_cvref_t<P>...> ParametersOf(R (T::*)(P...) const);
template <class R, class... P>
Types<std::remove_cvref_t<P>...> ParametersOf(R (*)(P...));
template <class F>
auto ParametersOf(F) -> decltype(ParametersOf(&F::operator()));
template <class F>
using Parameters = decltype(ParametersOf(std::declval<F>()));

}  // namespace detail

// A listener takes nothing, or exactly the values that the event carries.
template <class F, class... T>
concept Hears = std::is_same_v<detail::Parameters<F>, detail::Types<>> ||
                std::is_same_v<detail::Parameters<F>, detail::Types<T...>>;

// A sender gives what becomes the event's value without loss.
template <class V, class T>
concept Gives = std::is_convertible_v<V, T> && requires(V value) { T{std::forward<V>(value)}; };
template <bool... gives>
using Giving = std::enable_if_t<(gives && ...), bool>;

// An event on its way.
struct BaseEvent {
  explicit BaseEvent(std::string_view type) : type(type) {}
  virtual ~BaseEvent() = default;
  std::string_view type;
};

template <class... T>
struct CommonEvent : BaseEvent {
  explicit CommonEvent(std::string_view type, T... values) : BaseEvent(type), values(std::move(values)...) {}
  std::tuple<typename detail::Lasting<T>::Type...> values;
};

using EventListener = Callback<const BaseEvent&>;

namespace detail {

void LogListener(const BaseEvent& event);

template <class F, class... T>
auto Unpacking(F function, Types<T...>) {
  return [function = std::move(function)](const BaseEvent& event) mutable {
    try {
      if constexpr (sizeof...(T) == 0) {
        function();
      } else {  // the cast fails only if two constants share a name
        std::apply(function, dynamic_cast<const CommonEvent<T...>&>(event).values);
      }
    } catch (...) {
      LogListener(event);
    }
  };
}

}  // namespace detail

// A member of `owner`, or a lambda that ends with it. Without an owner it listens for good.
template <class Owner, class F>
EventListener ListenerOf(Owner owner, F function) {
  if constexpr (std::is_member_pointer_v<F>) {
    auto call = [owner, function](const auto&... values) { (owner->*function)(values...); };
    return {owner, function, detail::Unpacking(call, detail::Parameters<F>())};
  } else {
    return {owner, function, detail::Unpacking(function, detail::Parameters<F>())};
  }
}

// Who listens to which name.
class EventListeners {
 public:
  void Add(std::string_view type, EventListener listener);
  void Remove(std::string_view type, const EventListener& listener);
  void Remove(std::string_view type);
  const Signal<const BaseEvent&>* Find(std::string_view type) const;  // none if nobody listens

 private:
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::unordered_map<std::string, Signal<const BaseEvent&>, Hash, std::equal_to<>> signals_;
};

}  // namespace larkmoor
