#include "game/core/TextParse.h"

#include <algorithm>
#include <charconv>
#include <cstdint>

#include "engine/core/Log.h"

namespace larkmoor::CommonUtils {
namespace {

// Takes off what whole numbers may have around their digits.
std::string Plain(std::string_view text) {
  const size_t point = text.find('.');
  if (point != text.npos && point > 0 && text.find_first_not_of('0', point + 1) == text.npos)
    text = text.substr(0, point);
  std::string plain;
  for (char each : text) {
    if (each != ',' || plain.empty()) plain += each;
  }
  return plain;
}

bool IsLetter(char each) { return (each >= 'a' && each <= 'z') || (each >= 'A' && each <= 'Z'); }
bool IsDigit(char each) { return each >= '0' && each <= '9'; }
bool IsLetterOrDigit(char each) { return IsLetter(each) || IsDigit(each); }

// Begins and ends with a letter or digit and has nothing but those and `others` between.
bool IsName(std::string_view text, std::string_view others) {
  if (text.empty() || !IsLetterOrDigit(text.front()) || !IsLetterOrDigit(text.back())) return false;
  for (char each : text) {
    if (!IsLetterOrDigit(each) && others.find(each) == others.npos) return false;
  }
  return true;
}

}  // namespace

std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view Blanks = " \t\r\n";
  const size_t begin = text.find_first_not_of(Blanks);
  return begin == text.npos ? "" : text.substr(begin, text.find_last_not_of(Blanks) + 1 - begin);
}

template <class T>
std::optional<T> ParseExactly(std::string_view text) {
  text = Trimmed(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  const std::string plain = std::is_integral_v<T> ? Plain(text) : std::string(text);
  const char *begin = plain.data(), *end = begin + plain.size();
  T value{};
  const auto [stop, error] = std::from_chars(begin, end, value);
  if (error != std::errc() || stop != end || begin == end) return {};
  return value;
}
template std::optional<int> ParseExactly(std::string_view);
template std::optional<int64_t> ParseExactly(std::string_view);
template std::optional<uint64_t> ParseExactly(std::string_view);
template std::optional<float> ParseExactly(std::string_view);
template std::optional<double> ParseExactly(std::string_view);

std::vector<std::string> Split(std::string_view text, char mark) {
  std::vector<std::string> pieces;
  while (!text.empty()) {
    const size_t end = std::min(text.find(mark), text.size());
    pieces.emplace_back(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return pieces;
}

std::vector<int> StringToIntList(std::string_view text) {
  std::vector<int> list;
  for (const std::string& number : Split(text, ',')) list.push_back(Parse(number));
  return list;
}

engine::Color HexToColor(std::string_view digits) {
  std::string padded(digits);
  if (padded.size() < 6) padded.resize(6, '0');
  if (padded.size() < 8) padded.resize(8, 'F');
  uint32_t value = 0;
  const char* end = padded.data() + padded.size();
  if (const auto read = std::from_chars(padded.data(), end, value, 16); read.ec == std::errc() && read.ptr == end) {
    return engine::Color::Hex(value);
  }
  engine::Log::Warning("no colour: " + std::string(digits));
  return {};
}

bool IsEmail(std::string_view text) {
  text = Trimmed(text);
  const size_t at = text.find('@');
  if (at == text.npos || !IsName(text.substr(0, at), "-._")) return false;
  std::string_view domain = text.substr(at + 1);
  bool subdomains = false;
  for (size_t point; (point = domain.find('.')) != domain.npos; domain.remove_prefix(point + 1)) {
    if (point < 2 || !IsName(domain.substr(0, point), "-_")) return false;
    subdomains = true;
  }
  if (!subdomains || domain.size() < 2 || domain.size() > 9) return false;
  for (char each : domain) {
    if (!IsLetter(each)) return false;
  }
  return true;
}

}  // namespace larkmoor::CommonUtils
