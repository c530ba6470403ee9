#pragma once
#include <any>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"

namespace larkmoor {

// What the opener of a window hands to it:
//
//   UIManager::Instance().OpenWindow("Merge/Item", {itemId, "board"});
//   void OnOpenWindow(const OpenArgs& args) override { item_ = args.Get<int>(0); }
class OpenArgs {
 public:
  OpenArgs() = default;
  template <class... T>
    requires(sizeof...(T) > 0 && (!std::is_same_v<std::remove_cvref_t<T>, OpenArgs> && ...))
  OpenArgs(T&&... values) : values_{std::any(Stored(std::forward<T>(values)))...} {}

  size_t Count() const { return values_.size(); }

  // `otherwise` if there are fewer. Numbers of any kind fit each other; other types must be the same.
  template <class T>
  T Get(size_t index, T otherwise = {}) const {
    if (index >= values_.size()) return otherwise;
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
      if (auto* number = std::any_cast<double>(&values_[index])) return T(*number);
      if (auto* flag = std::any_cast<bool>(&values_[index])) return T(*flag);
    } else {
      if (auto* value = std::any_cast<T>(&values_[index])) return *value;
    }
    engine::Log::Error("a window was opened with something else than " + engine::TypeName<T>());
    return otherwise;
  }

  bool IsTrue(size_t index) const {  // a number is not
    const auto* flag = index < values_.size() ? std::any_cast<bool>(&values_[index]) : nullptr;
    return flag && *flag;
  }

 private:
  template <class T>
  static auto Stored(T&& value) {
    using Value = std::remove_cvref_t<T>;
    if constexpr (std::is_same_v<Value, bool>) {
      return bool(value);
    } else if constexpr (std::is_arithmetic_v<Value> || std::is_enum_v<Value>) {
      return double(value);
    } else if constexpr (std::is_convertible_v<Value, std::string_view>) {
      return std::string(std::string_view(value));
    } else {
      return Value(std::forward<T>(value));
    }
  }

  std::vector<std::any> values_;
};

}  // namespace larkmoor
