#pragma once
#include <charconv>
#include <cstdint>
#include <string>
#include <string_view>

// A player's number as the settings show it, and as operators write it: "b2c3d5".
namespace larkmoor::PlayerId {

inline constexpr uint64_t First = 11715540;

inline std::string Shown(uint64_t player) {
  char text[16];
  return {text, std::to_chars(text, std::end(text), player + First, 16).ptr};
}

inline uint64_t From(std::string_view shown) {  // 0 if it is none
  uint64_t number = 0;
  const auto [end, failure] = std::from_chars(shown.data(), shown.data() + shown.size(), number, 16);
  return failure == std::errc() && end == shown.data() + shown.size() ? number - First : 0;
}

}  // namespace larkmoor::PlayerId
