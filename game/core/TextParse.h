#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Math.h"

// Texts from tables, saves and players as numbers and colours, the same in every country.
namespace larkmoor::CommonUtils {

std::string_view Trimmed(std::string_view text);  // without the blanks around it

// None unless all of the text is a number of that type. "+5", " 1,000 " and "7.0" are whole numbers, too.
template <class T>
std::optional<T> ParseExactly(std::string_view text);

template <class T = int>
T Parse(std::string_view text, std::type_identity_t<T> otherwise = {}) {
  return ParseExactly<T>(text).value_or(otherwise);
}

std::vector<std::string> Split(std::string_view text, char mark);  // an empty text has no pieces

std::vector<int> StringToIntList(std::string_view text);  // "1,2,3"; what is no number counts as 0

engine::Color HexToColor(std::string_view digits);  // "FF8800" or with the alpha behind; white if it is none

bool IsEmail(std::string_view text);  // blanks around it don't matter

}  // namespace larkmoor::CommonUtils
