#pragma once
#include <charconv>
#include <optional>
#include <string_view>

namespace larkmoor {

// None unless all of the text is one.
inline std::optional<int> WholeNumber(std::string_view text) {
  int number = 0;
  const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
  return failure == std::errc{} && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// A hotel's scene says much by the names of its objects: "GuestEnter_12", "Slot_2".
struct NumberedName {
  std::string_view stem;
  int number;

  static std::optional<NumberedName> Of(std::string_view name) {
    const size_t mark = name.find('_');
    const auto number = mark == name.npos ? std::nullopt : WholeNumber(name.substr(mark + 1));
    return number ? std::optional(NumberedName{name.substr(0, mark), *number}) : std::nullopt;
  }
};

}  // namespace larkmoor
