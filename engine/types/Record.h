#pragma once
#include <cstddef>
#include <cstdint>
#include <string_view>

// Everything a header needs to declare records and enumerations. Whoever reads or writes them by their tables includes
// Type.h, Values.h or Json.h.
//
//   struct LevelRow {
//     RECORD(LevelRow)                       // RECORD(Derived, Base) when it inherits another record
//     FIELD(Id, int) = 0;
//     FIELD(Names, std::map<int, std::string>);
//     WIRE(3, Count, int64_t) = 0;           // with its number in server messages
//   };
//   ENUM(LoginStatus, LOGOUT, LOGIN_LOCKING, LOGIN = 5)   // an enum class; outside of classes
//
// Fields may be private, and records may be templates, but not declared inside a function. A field that is called like
// its type names that in full: FIELD(Color, engine::Color). An underscore at the end is no part of the name that files
// and templates use: `speed_` is "speed", and `default_` is how a field gets to be called "default".

namespace engine {

struct Type;

struct Field {
  std::string_view name;
  const Type* type = nullptr;
  uint32_t offset = 0;
  int wire = 0;  // 0: not sent

  void* In(void* record) const { return static_cast<char*>(record) + offset; }
  const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

template <int>
struct FieldPlace {};
struct NoField {};
struct RecordAccess;
template <class B = void>
using RecordBase = B;

template <class T>
constexpr Field MakeField(std::string_view name, size_t offset, int wire);

// Each enumerator is declared once more as a variable of this type, which notes down the value that it gets.
class [[maybe_unused]] EnumEntry {
 public:
  EnumEntry();
  EnumEntry(int64_t value);
  EnumEntry(const EnumEntry& other) : EnumEntry(other.value_) {}
  operator int64_t() const { return value_; }

 private:
  int64_t value_;
};

}  // namespace engine

// A field is a tiny function, overloaded on its place in the record. Being a template, it costs nothing until someone
// asks for the table, and then also serves derived records, where the field lies elsewhere.
#define RECORD(Self, ...)                                           \
  friend struct engine::RecordAccess;                               \
  using Record_ = Self;                                             \
  using RecordBase_ = engine::RecordBase<__VA_ARGS__>;              \
  static constexpr std::string_view RecordName_() { return #Self; } \
  static constexpr int firstField_ = __COUNTER__ + 1;               \
  static engine::NoField Field_(...);

#define FIELD(name, ...) WIRE(0, name, __VA_ARGS__)

#define WIRE(number, name, ...)    \
  NAMED_FIELD(number, #name, name) \
  __VA_ARGS__ name

// One more name by which files may call a field: OTHER_NAME(Rank, RewardRange)
#define OTHER_NAME(other, name) NAMED_FIELD(0, #other, name)

#define NAMED_FIELD(number, title, name)                                                          \
  template <class Whole_>                                                                         \
  static constexpr engine::Field Field_(engine::FieldPlace<__COUNTER__ - firstField_>, Whole_*) { \
    return engine::MakeField<decltype(Whole_::name)>(title, offsetof(Whole_, name), number);      \
  }

#define ENUM(Name, ...)                                          \
  enum class Name { __VA_ARGS__ };                               \
  constexpr std::string_view EnumTitle_(Name*) { return #Name; } \
  inline std::string_view EnumEntries_(Name*) {                  \
    engine::EnumEntry __VA_ARGS__;                               \
    return #__VA_ARGS__;                                         \
  }
