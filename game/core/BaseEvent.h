#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <tuple>

#include "engine/core/Ref.h"

namespace larkmoor {
using namespace engine;

// A notice on the main bus, see EventDispatcher. Those with a few plain values are CommonEvents; others derive a class
// of their own, which gives its name to this constructor.
class BaseEvent {
 public:
  explicit BaseEvent(std::string_view type) : type(type) {}
  virtual ~BaseEvent() = default;

  std::string type;

 protected:
  friend class EventDispatcher;
  static bool Queue(std::shared_ptr<const BaseEvent> event);  // for the next frame; false if nobody listens
};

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

}  // namespace detail

//   CommonEvent<>::DispatchEvent(Events::DOWNLOAD_FINISH);
//   CommonEvent<int>::DispatchEvent(Events::CHANGE_ITEM_USE, itemId);
//   CommonEvent<Ref<Guest>, int>::DispatchEvent(Events::GUEST_EXIT, guest, tip);
//
// An object that is gone by the time the event arrives tests as none there, and its Remains() still tell who it was.
template <class... T>
class CommonEvent : public BaseEvent {
  static_assert((!std::is_pointer_v<T> && ...) && (!std::is_same_v<T, std::string_view> && ...),
                "the event arrives later: send a Ref for an object, a std::string for a text");

 public:
  explicit CommonEvent(std::string_view type, T... values) : BaseEvent(type), values(std::move(values)...) {}

  // From any thread. False if nobody listens.
  static bool DispatchEvent(std::string_view type, T... values) {
    return Queue(std::make_shared<CommonEvent>(type, std::move(values)...));
  }

  std::tuple<typename detail::Lasting<T>::Type...> values;
};

}  // namespace larkmoor
