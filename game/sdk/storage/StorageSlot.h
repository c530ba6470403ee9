#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

// How lists and maps of the save game hold their items. Records keep their addresses; and they need not be complete
// where a list or map of them is declared, so that only those who use it include their header.
template <class T, bool isRecord = std::is_class_v<T> && !std::is_same_v<T, std::string>>
struct StorageSlot {
  using Given = std::unique_ptr<T>;
  using Held = std::unique_ptr<StorageBase>;  // the same for all, which saves a lot of compiling

  static Held New() { return Held(new T); }
  static Held Hold(Given record) {
    if (!record) throw std::invalid_argument("the save game can't hold a missing record");
    return record;
  }
  static T& In(const Held& held) { return static_cast<T&>(*held); }
  static Given Take(Held held) { return Given(static_cast<T*>(held.release())); }
};

// Numbers and texts.
template <class T>
struct StorageSlot<T, false> {
  using Given = T;
  struct Held {  // or bools would share a byte
    T value{};
  };

  static Held New() { return {}; }
  static Held Hold(Given value) { return {std::move(value)}; }
  static T& In(Held& held) { return held.value; }
  static const T& In(const Held& held) { return held.value; }
  static Given Take(Held held) { return std::move(held.value); }
};

// One record that is always there, and whose header only those include who use it.
template <class T>
class StorageApart {
 public:
  StorageApart() : held_(StorageSlot<T>::New()) {}
  T* operator->() const { return &StorageSlot<T>::In(held_); }
  T& operator*() const { return StorageSlot<T>::In(held_); }

 private:
  typename StorageSlot<T>::Held held_;
};

}  // namespace larkmoor

template <class T>
struct engine::TypeShape<larkmoor::StorageApart<T>> {
  using Apart = larkmoor::StorageApart<T>;
  static constexpr Type Describe() {
    return {.name = "record apart",
            .kind = Kind::Optional,
            .size = sizeof(Apart),
            .item = &TypeInfo<T>::type,
            .optional = &access};
  }
  static void* Inside(void* apart) { return &**static_cast<Apart*>(apart); }
  static constexpr OptionalAccess access = {Inside, Inside,
                                            [](void* apart) { CopyValue(**static_cast<Apart*>(apart), T()); }};
};
