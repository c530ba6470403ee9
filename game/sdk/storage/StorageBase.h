#pragma once
#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/types/Values.h"

namespace larkmoor {
using namespace engine;

// The save game is a tree of records, and each change of it is on the disk within a second. Nobody asks for that: game
// code just changes the tree.
//
//   struct StorageLikeUs : StorageBase {
//     SAVE_RECORD(StorageLikeUs)
//     FIELD(isLiked, Saved<bool>);                     // starts at 0, false or empty
//     FIELD(dt, Saved<int64_t>) = 5;                   // or at this, but not in a record of a list or map
//     FIELD(playerId, Saved<uint64_t, Force::Local>);  // a change of it doesn't wait even that second
//     FIELD(marketing, StorageMarketing);
//     FIELD(fashions, StorageList<StorageFashionItem>);
//     FIELD(extensions, StorageDictionary<std::string, std::string, Force::Upload>);
//   };
//
// The names of the fields are the keys in the stored text, in this order: renaming one forgets what players have.

// What a change asks for besides being saved soon.
enum class Force {
  None,
  Local,   // the save is written in the same frame
  Upload,  // that, and sent to the server at once
};

// What has changed since when: the storage manager acts on it.
struct StorageChanges {
  static inline uint64_t localVersion = 0;  // counts changes
  static inline bool syncForce = false, syncForceRemote = false;

  static void Count(Force force) {
    ++localVersion;
    if (force != Force::None) syncForce = true;
    if (force == Force::Upload) syncForceRemote = true;
  }
};

// Keep a record by reference, or as Ref<T> where it may go meanwhile: a member of a class, a lambda. Records in lists
// and maps go when they are removed, and all of them when the server's copy of the save is taken.
class StorageBase : public Referable {
 public:
  ~StorageBase() override = default;

 protected:
  StorageBase() = default;

  // Sets all to 0, false or empty, whatever it started at. Child records stay where they are.
  static void ClearRecord(ValueRef record);
};

template <class T>
concept StorageRecord = std::is_base_of_v<StorageBase, T>;

// A template only so that the record's table isn't built for those who just include it.
#define SAVE_RECORD(Self)                     \
  RECORD(Self)                                \
  template <class Whole_ = Self>              \
  void Clear() {                              \
    ClearRecord(static_cast<Whole_&>(*this)); \
  }

// A record with the same content, for another place in the tree.
template <StorageRecord T>
std::unique_ptr<T> CopyOf(const T& record) {
  auto copy = std::make_unique<T>();
  CopyValue(*copy, record);
  return copy;
}

// A number, bool or text in a record. It reads as its value; assigning another one counts as a change.
//
//   hotel.maxLevel = level;
//   hotel.maxLevel += 1;
//   if (common.email->empty()) ...
template <class T, Force force = Force::None>
class Saved {
  using Read = std::conditional_t<std::is_arithmetic_v<T>, T, const T&>;

 public:
  Saved() = default;
  Saved(T value) : value_(std::move(value)) {}
  Saved(const Saved&) = default;

  Read Get() const { return value_; }
  operator Read() const { return value_; }
  Read operator*() const { return value_; }
  const T* operator->() const { return &value_; }

  void Set(T value) {
    if (value == value_) return;
    value_ = std::move(value);
    StorageChanges::Count(force);
  }
  Saved& operator=(T value) {
    Set(std::move(value));
    return *this;
  }
  Saved& operator=(const Saved& other) { return *this = other.value_; }

  template <class U>
  Saved& operator+=(const U& more) {
    return *this = static_cast<T>(value_ + more);
  }
  template <class U>
  Saved& operator-=(const U& less) {
    return *this = static_cast<T>(value_ - less);
  }
  Saved& operator++() { return *this += 1; }
  Saved& operator--() { return *this -= 1; }

  template <std::convertible_to<std::string_view> Text>
  friend bool operator==(const Saved& a, const Text& b)
    requires std::same_as<T, std::string>
  {
    return a.value_ == std::string_view(b);
  }
  friend bool operator==(const Saved& a, const Saved& b)
    requires std::same_as<T, std::string>
  {
    return a.value_ == b.value_;
  }

 private:
  T value_{};
};

}  // namespace larkmoor

// The registry reads and writes the value inside, which counts as no change.
template <class T, larkmoor::Force force>
struct engine::TypeShape<larkmoor::Saved<T, force>> : engine::WrapperShape<T, 0> {};
