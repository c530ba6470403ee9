#pragma once
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

struct JsonOptions {
  bool writeNulls = true;       // else empty optionals are left out
  bool writeEnumNames = false;  // else numbers; both can be read
  // Leaves out what is zero or empty in the records of lists and maps. They are made anew when they are read, so this
  // is for those whose fields begin so.
  bool skipZeros = false;
  bool pretty = false;
  bool ignoreCase = false;   // for a field that has no key spelt exactly so
  bool ignoreNulls = false;  // else a null empties a text, list, map or optional
};

// Fields in the order of declaration, inherited ones first. References to scene objects are left out.
std::string ToJson(ConstValueRef value, const JsonOptions& options = {});

struct [[nodiscard]] JsonResult {
  bool parsed = false;  // else the text is no JSON, and the value is as it was
  std::string problem;  // the first one, with its place
  explicit operator bool() const { return problem.empty(); }
};

// Fills the value in place: missing fields keep what they have, unknown keys are skipped, lists and maps are replaced.
// A single value that doesn't fit its field is reported and skipped; the rest is read.
JsonResult FromJson(ValueRef value, std::string_view text, const JsonOptions& options = {});

// Whether Json::Parse would give an object. That takes no more memory than the text, whatever it holds.
bool IsJsonObject(std::string_view text);

// A template only so that it may hold a Json before that is complete.
template <class Value>
struct JsonMember {
  std::string key;
  Value value;
  friend bool operator==(const JsonMember&, const JsonMember&) = default;
};

// A JSON document without a type of its own. Reading what isn't there, or is something else, gives null or the
// alternative that the caller names.
class Json {
 public:
  using Member = JsonMember<Json>;
  using Array = std::vector<Json>;
  using Object = std::vector<Member>;  // in the order of insertion

  Json() = default;
  Json(std::nullptr_t) {}
  template <std::integral T>
  Json(T value) {
    if constexpr (std::is_same_v<T, bool>) {
      value_ = value;
    } else if (std::in_range<int64_t>(value)) {
      value_ = static_cast<int64_t>(value);
    } else {
      value_ = static_cast<uint64_t>(value);
    }
  }
  Json(double value) : value_(value) {}
  Json(std::string value) : value_(std::move(value)) {}
  Json(std::string_view value) : value_(std::string(value)) {}
  Json(const char* value) : value_(std::string(value)) {}
  Json(Array items);
  Json(Object members);

  static Json Parse(std::string_view text, std::string* problem = nullptr);  // null if the text is broken
  std::string Text(bool pretty = false) const;

  bool IsNull() const { return value_.index() == 0; }
  bool IsNumber() const;
  bool IsString() const { return std::holds_alternative<std::string>(value_); }
  bool IsArray() const { return std::holds_alternative<Array>(value_); }
  bool IsObject() const { return std::holds_alternative<Object>(value_); }

  bool AsBool(bool otherwise = false) const;
  int64_t AsInt(int64_t otherwise = 0) const;
  uint64_t AsUnsigned(uint64_t otherwise = 0) const;
  double AsDouble(double otherwise = 0) const;
  std::string AsString(std::string_view otherwise = {}) const;

  const Array& Items() const;     // none unless an array
  const Object& Members() const;  // none unless an object
  const Json& operator[](size_t index) const;
  const Json& operator[](std::string_view key) const;
  bool Has(std::string_view key) const;

  Json& Set(std::string_view key, Json value);  // makes this an object; returns this
  Json& Add(Json item);                         // makes this an array; returns this

  friend bool operator==(const Json&, const Json&) = default;

 private:
  // Whole numbers are unsigned only when they are too large for the signed form.
  std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, Array, Object> value_;
};

}  // namespace engine
