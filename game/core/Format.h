#pragma once
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace larkmoor {

// A number or words for a place in a text.
class FormatValue {
 public:
  template <std::integral N>
  FormatValue(N number) : value_(int64_t(number)) {}
  FormatValue(double number) : value_(number) {}
  FormatValue(float number);
  FormatValue(std::string_view words) : value_(words) {}
  FormatValue(const std::string& words) : value_(std::string_view(words)) {}
  FormatValue(const char* words) : value_(std::string_view(words ? words : "")) {}

  // False if the pattern is none that fits.
  bool Write(std::string& text, std::string_view pattern) const;

 private:
  std::variant<int64_t, double, std::string_view> value_;
};

std::string FormatWith(std::string_view text, std::span<const FormatValue> values);

// Fills values into a text, the same in every country:
//
//   Format("{0}/{1}", 3, 20)      3/20         Format("{0:D2}:{1:D2}", 5, 7)   05:07
//   Format("{0:0.##}", 1.5)       1.5          Format("{0:F1}K", 12.34)        12.3K
//   Format("{0:N0}", 1234567)     1,234,567    Format("%s of %s", 3, 20)       3 of 20
//
// "{{" is a brace. What is wrong or has no value stays as it is, with a line in the log: translators make mistakes.
template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
  if constexpr (sizeof...(values) == 0) {
    return FormatWith(text, {});
  } else {
    const FormatValue list[] = {values...};
    return FormatWith(text, list);
  }
}

}  // namespace larkmoor
