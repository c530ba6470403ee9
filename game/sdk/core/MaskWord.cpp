#include "game/sdk/core/MaskWord.h"

#include <locale.h>
#include <wctype.h>

#include <algorithm>
#include <map>

#include "engine/core/Utf8.h"

namespace larkmoor {
namespace {

// A tree of letters: following the text down it costs no more than the longest beginning of a word that it holds.
struct Letters {
  std::map<char32_t, Letters> next;
  bool wordEnds = false;
};

Letters& Words() {
  static Letters words;
  return words;
}

char32_t Lower(char32_t letter) {
  static const locale_t everywhere = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return everywhere ? char32_t(towlower_l(wint_t(letter), everywhere)) : letter;
}

// Where the longest word ends that begins at byte `at`; `at` itself if none does.
size_t WordEnd(std::string_view text, size_t at) {
  size_t end = at;
  const Letters* letters = &Words();
  while (at < text.size()) {
    const auto next = letters->next.find(Lower(engine::NextCharacter(text, at)));
    if (next == letters->next.end()) break;
    letters = &next->second;
    if (letters->wordEnds) end = at;
  }
  return end;
}

}  // namespace

void MaskWord::SetWords(const std::vector<std::string>& words) {
  for (const std::string& word : words) {
    Letters* letters = &Words();
    for (size_t at = 0; at < word.size();) letters = &letters->next[Lower(engine::NextCharacter(word, at))];
    if (!word.empty()) letters->wordEnds = true;
  }
}

bool MaskWord::Check(std::string_view text) {
  for (size_t at = 0; at < text.size(); engine::NextCharacter(text, at)) {
    if (WordEnd(text, at) != at) return false;
  }
  return true;
}

std::string MaskWord::Format(std::string_view text, char mask) {
  std::string shown;
  for (size_t at = 0; at < text.size();) {
    const size_t end = WordEnd(text, at);
    if (end == at) {
      const size_t letter = at;
      engine::NextCharacter(text, at);
      shown += text.substr(letter, at - letter);
    }
    while (at < end) {
      engine::NextCharacter(text, at);
      shown += mask;
    }
  }
  return shown;
}

}  // namespace larkmoor
