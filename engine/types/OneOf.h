#pragma once
#include <variant>

#include "engine/types/Wire.h"

// A field of a message that holds one of several messages, or none. Each has a number of its own on the wire:
//
//   ONEOF(Payload, Case<8, CLogin>, Case<16, CGetProfile>);
//
//   request.Payload.Set(CLogin{});
//   if (const CLogin* login = request.Payload.Get<CLogin>()) ...
#define ONEOF(name, ...) WIRE(engine::SeveralNumbers, name, engine::OneOf<__VA_ARGS__>)

namespace engine {

template <int Number, class T>
struct Case {
  static constexpr int number = Number;
  using Held = T;
};

template <class... Cases>
class OneOf {
 public:
  int Case() const { return std::array{0, Cases::number...}[held_.index()]; }  // its number; 0 for none
  void Clear() { held_ = {}; }

  template <class T>
  T& Set(T value) {
    return held_.template emplace<T>(std::move(value));
  }
  template <class T>
  T* Get() {  // none unless that is what it holds
    return std::get_if<T>(&held_);
  }
  template <class T>
  const T* Get() const {
    return std::get_if<T>(&held_);
  }

 private:
  std::variant<std::monostate, typename Cases::Held...> held_;
};

// The registry sees a record of optional fields that all lie in the same place, so that making one ends the other.
template <class... Cases>
struct TypeShape<OneOf<Cases...>> {
  using Whole = OneOf<Cases...>;

  template <class T>
  static constexpr OptionalAccess access = {
      [](void* whole) -> void* { return static_cast<Whole*>(whole)->template Get<T>(); },
      [](void* whole) -> void* {
        T* held = static_cast<Whole*>(whole)->template Get<T>();
        return held ? held : &static_cast<Whole*>(whole)->Set(T());
      },
      [](void* whole) {
        if (static_cast<Whole*>(whole)->template Get<T>()) static_cast<Whole*>(whole)->Clear();
      },
  };
  template <class T>
  static constexpr Type optional = {.name = "optional",
                                    .kind = Kind::Optional,
                                    .size = sizeof(Whole),
                                    .item = &TypeInfo<T>::type,
                                    .optional = &access<T>};
  static constexpr Field fields[] = {
      {Cases::Held::RecordName_(), &optional<typename Cases::Held>, 0, Cases::number}...};

  static constexpr Type Describe() {
    return {.name = "oneof", .kind = Kind::Record, .size = sizeof(Whole), .fields = fields};
  }
};

template <class... Cases>
constexpr bool Sendable<OneOf<Cases...>> = true;

}  // namespace engine
