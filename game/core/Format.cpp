/*
 * Fills the places in a text with values. FormatWith scans the text and has FormatValue::Write
 * append each value; for a number, Read turns the pattern into a Pattern, Digits makes the plain
 * digits and Draw trims, pads and groups them. A place that can't be filled stays as it was
 * written.
 */
#include "game/core/Format.h"

#include <charconv>
#include <cmath>

#include "engine/core/Log.h"

namespace larkmoor {
namespace {

template <class... Arguments>
std::string Digits(Arguments... arguments) {
  // Room for the longest case: 309 digits of the largest double, a sign, a point and the 20
  // decimals that Read allows at most.
  char buffer[400];
  return {buffer, std::to_chars(buffer, std::end(buffer), arguments...).ptr};
}

struct Pattern {
  int whole = 1;                      // digits before the point, at least
  int decimals = 0, decimalsMax = 0;  // after it
  bool grouped = false;
};

// "D2", "F1", "N0", or drawn with digits: "00", "0.##", "#,##0.0".
bool Read(std::string_view text, Pattern& pattern) {
  const char kind = text.empty() ? 'D' : char(std::toupper(text[0]));
  if (kind == 'D' || kind == 'F' || kind == 'N') {
    // Used if no number follows the letter: "N" means two decimals, "D" one digit.
    int digits = kind == 'D' ? 1 : 2;
    if (text.size() > 1) {
      const auto end = text.data() + text.size();
      if (auto [stop, error] = std::from_chars(text.data() + 1, end, digits);
          error != std::errc() || stop != end || digits < 0 || digits > 20)
        return false;
    }
    (kind == 'D' ? pattern.whole : pattern.decimals) = digits;
    pattern.decimalsMax = pattern.decimals;
    pattern.grouped = kind == 'N';
    return true;
  }
  pattern.whole = 0;
  bool fraction = false;
  for (char each : text) {
    if (each == '.' && !fraction) {
      fraction = true;
    } else if (each == ',' && !fraction) {
      pattern.grouped = true;
    } else if (each == '0' || each == '#') {
      if (fraction) ++pattern.decimalsMax;
      // A 0 after the point makes all decimals up to it compulsory: "0.0#" gives decimals 1 and
      // decimalsMax 2.
      if (each == '0') fraction ? pattern.decimals = pattern.decimalsMax : ++pattern.whole;
    } else {
      return false;
    }
  }
  return pattern.decimalsMax <= 20;
}

// Expects digits already rounded to decimalsMax. With "#,##0.##", 1234.50 loses its last zero and
// gets a comma: 1,234.5.
std::string Draw(std::string digits, const Pattern& pattern) {
  const bool negative = digits.starts_with('-');
  if (negative) digits.erase(0, 1);
  size_t point = std::min(digits.find('.'), digits.size());
  if (point < digits.size()) {
    while (digits.size() - point - 1 > size_t(pattern.decimals) && digits.back() == '0') digits.pop_back();
    if (digits.back() == '.') digits.pop_back();
  }
  // Without a compulsory whole digit, 0.5 becomes .5, but a lone 0 stays, so the text is never
  // empty.
  if (pattern.whole == 0 && point == 1 && digits[0] == '0' && digits.size() > 1) digits.erase(0, 1), point = 0;
  if (point < size_t(pattern.whole))
    digits.insert(0, size_t(pattern.whole) - point, '0'), point = size_t(pattern.whole);
  if (pattern.grouped) {
    // Goes from right to left, so that a comma doesn't shift the places still to come: 1234567
    // gets one at 4, then at 1.
    for (size_t at = point; at > 3;) digits.insert(at -= 3, 1, ',');
  }
  // Rounding can leave a minus before nothing: -0.004 with "F2" would be -0.00 and is written
  // 0.00.
  const bool zero = digits.find_first_not_of("0.,") == digits.npos;
  return negative && !zero ? "-" + digits : digits;
}

}  // namespace

// Through its shortest text, so that 4.99f stays 4.99.
FormatValue::FormatValue(float number) {
  const std::string digits = Digits(number);
  double value = number;
  std::from_chars(digits.data(), digits.data() + digits.size(), value);
  value_ = value;
}

bool FormatValue::Write(std::string& text, std::string_view pattern) const {
  if (const auto* words = std::get_if<std::string_view>(&value_)) {
    text += *words;
    return true;
  }
  const auto* whole = std::get_if<int64_t>(&value_);
  const double number = whole ? double(*whole) : std::get<double>(value_);
  Pattern wanted;
  // Returns before anything is appended, as FormatWith then copies the place itself.
  if (!Read(pattern, wanted)) return false;
  // Whole numbers skip the double where they can, since it can't hold every int64_t exactly.
  if (whole && wanted.decimals == 0) {
    text += Draw(Digits(*whole), wanted);
  } else if (pattern.empty() || !std::isfinite(number)) {
    text += Digits(number, std::chars_format::fixed);
  } else {
    // Halves go up, as people expect, not to the even digit.
    const double scale = std::pow(10, wanted.decimalsMax);
    // std::round takes 2.5 to 3 with "F0", where std::to_chars alone would give 2. Larger numbers
    // are left alone, because the product would near the limit up to which a double holds each
    // whole number.
    const double rounded = std::abs(number) < 1e15 / scale ? std::round(number * scale) / scale : number;
    text += Draw(Digits(rounded, std::chars_format::fixed, wanted.decimalsMax), wanted);
  }
  return true;
}

std::string FormatWith(std::string_view text, std::span<const FormatValue> values) {
  std::string result;
  result.reserve(text.size() + 16);
  size_t next = 0;  // for %s
  bool faulty = false;
  for (size_t at = 0; at < text.size();) {
    const char here = text[at], after = at + 1 < text.size() ? text[at + 1] : 0;
    // Each %s takes the next value, independent of the indices in braces. When none is left, it
    // stays in the text.
    if (here == '%' && (after == 's' || after == 'S') && next < values.size()) {
      values[next++].Write(result, {});
      at += 2;
    } else if (here == '%' && after == '%') {
      // Both signs stay, and passing them together keeps the s of "%%s" from taking a value.
      result += "%%";
      at += 2;
    } else if ((here == '{' || here == '}') && after == here) {
      result += here;
      at += 2;
    } else if (here == '{') {
      const size_t end = text.find_first_of("{}", at + 1);
      const std::string_view inside = text.substr(at + 1, end == text.npos ? end : end - at - 1);
      const size_t colon = std::min(inside.find(':'), inside.size());
      size_t index = 0;
      const auto read = std::from_chars(inside.data(), inside.data() + colon, index);
      // The order matters: the index is checked before it is used, and Write comes last because it
      // appends. "{0:F1}" with 2.25 gives 2.3.
      const bool fits = end != text.npos && text[end] == '}' && read.ec == std::errc() &&
                        read.ptr == inside.data() + colon && index < values.size() &&
                        values[index].Write(result, inside.substr(std::min(colon + 1, inside.size())));
      if (fits) {
        at = end + 1;
      } else {
        faulty = true;
        // Only the brace is copied, so what follows is scanned again and a %s in it is still
        // filled.
        result += here;
        ++at;
      }
    } else {
      faulty |= here == '}';
      result += here;
      ++at;
    }
  }
  // Without values, braces count as plain text and nothing is logged.
  if (faulty && !values.empty()) engine::Log::Warning("a text with places that can't be filled: " + std::string(text));
  return result;
}

}  // namespace larkmoor
