#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace larkmoor {

// Words that no name may hold, in any case and also as a part of others.
class MaskWord {
 public:
  static void SetWords(const std::vector<std::string>& words);        // adds them
  static bool Check(std::string_view text);                           // whether it is clean
  static std::string Format(std::string_view text, char mask = '*');  // a mask for each letter of such words
};

}  // namespace larkmoor
