#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Gzip {
 public:
  static std::string Pack(std::string_view bytes);

  // None if the bytes are damaged or would unpack to more than `limit`.
  static std::optional<std::string> Unpack(std::string_view bytes, size_t limit = 64 << 20);
};

}  // namespace engine
