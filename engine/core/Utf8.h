#pragma once
#include <cstdint>
#include <string_view>

namespace engine {

// The character at byte `at`, which moves on to the next one. What is no proper UTF-8 gives U+FFFD, byte by byte.
inline char32_t NextCharacter(std::string_view text, size_t& at) {
  const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
  const uint8_t first = uint8_t(text[at]);
  const int more = first < 0x80                    ? 0
                   : first >= 0xC2 && first < 0xE0 ? 1
                   : (first & 0xF0) == 0xE0        ? 2
                   : first >= 0xF0 && first < 0xF5 ? 3
                                                   : -1;
  char32_t character = more <= 0 ? first : first & (0x3F >> more);
  for (int i = 1; i <= more; ++i) {
    if ((byte(at + i) & 0xC0) != 0x80) return ++at, 0xFFFD;
    character = character << 6 | (byte(at + i) & 0x3F);
  }
  static constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
  if (more < 0 || character < smallest[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
    return ++at, 0xFFFD;
  at += size_t(more) + 1;
  return character;
}

}  // namespace engine
