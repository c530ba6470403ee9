#pragma once
#include <chrono>

#include "engine/core/Clock.h"
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

using Moment = std::chrono::sys_time<std::chrono::milliseconds>;

using std::chrono::days;
using std::chrono::milliseconds;
using std::chrono::seconds;

// Of 100 ns. In these the save counts from the year 1, in all others from 1970.
using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
template <class Unit>
inline constexpr int64_t at1970 = 0;
template <>
inline constexpr int64_t at1970<Ticks> = 621'355'968'000'000'000;

struct Never {  // as a moment that has not been; it says 0
  consteval Never(int zero) {
    if (zero != 0) throw "a moment is no mere number: say seconds(5)";
  }
};

// How the registry of types knows a moment: whoever walks over the save finds all of them.
struct MomentMark {
  engine::Clock::Source clock;
  int64_t unit;    // ticks
  int64_t at1970;  // units
};

// A moment in a record: the number of such units, by the server's clock or the device's. Once it is in the past, a
// wrong date leaves it there (Calendar).
//
//   FIELD(buyTime, ServerMoment<uint64_t, seconds>);
//   offer.buyTime = ServerNow();
//   if (ServerNow() >= offer.buyTime.When() + 72h) ...
//
// It takes a mere number only where that is milliseconds, and 0 for never.
template <class T, class Unit, engine::Clock::Source clock, Force force>
class SavedMoment : public Saved<T, force> {
 public:
  SavedMoment& operator=(Never) {
    this->Set(0);
    return *this;
  }
  SavedMoment& operator=(T number)
    requires std::same_as<Unit, milliseconds>
  {
    this->Set(number);
    return *this;
  }
  template <class U, class OtherUnit, engine::Clock::Source other, Force otherForce>
    requires(!std::same_as<Unit, OtherUnit>)
  SavedMoment& operator=(const SavedMoment<U, OtherUnit, other, otherForce>&) = delete;  // assign its When()
  SavedMoment& operator=(Moment moment) {
    this->Set(T(std::chrono::floor<Unit>(moment).time_since_epoch().count() + at1970<Unit>));
    return *this;
  }
  Moment When() const { return Moment(std::chrono::floor<milliseconds>(Unit(this->Get() - at1970<Unit>))); }

  static constexpr MomentMark mark = {clock, Ticks(Unit(1)).count(), at1970<Unit>};
};

template <class T, class Unit = milliseconds, Force force = Force::None>
using ServerMoment = SavedMoment<T, Unit, engine::Clock::Source::Server, force>;
template <class T, class Unit = milliseconds, Force force = Force::None>
using DeviceMoment = SavedMoment<T, Unit, engine::Clock::Source::Device, force>;

// A map of them, which reads and writes them as numbers: SavedMoments<std::string, DeviceMoment<int64_t, seconds>>
template <class K, class SavedMoment>
class SavedMoments : public StorageDictionary<K, int64_t> {};

}  // namespace larkmoor

template <class T, class Unit, engine::Clock::Source clock, larkmoor::Force force>
struct engine::TypeShape<larkmoor::SavedMoment<T, Unit, clock, force>> {
  static constexpr Type Describe() {
    Type type = TypeShape<T>::Describe();
    type.mark = &larkmoor::SavedMoment<T, Unit, clock, force>::mark;
    return type;
  }
};

template <class K, class SavedMoment>
struct engine::TypeShape<larkmoor::SavedMoments<K, SavedMoment>> {
  static constexpr Type Describe() {
    Type type = TypeShape<larkmoor::StorageDictionary<K, int64_t>>::Describe();
    type.item = &TypeInfo<SavedMoment>::type;
    return type;
  }
};
