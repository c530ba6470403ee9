#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Base64 {
 public:
  static std::string Encode(std::string_view bytes);
  static std::optional<std::string> Decode(std::string_view text);  // white space is skipped; none if broken
};

}  // namespace engine
