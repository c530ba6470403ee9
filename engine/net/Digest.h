#pragma once
#include <string>
#include <string_view>

namespace engine {

std::string ToHex(std::string_view bytes);  // lower case

// Digests of bytes as lower-case hexadecimal digits.
class Digest {
 public:
  static std::string Md5(std::string_view bytes);
  static std::string Sha1(std::string_view bytes);
  static std::string Sha256(std::string_view bytes);
};

}  // namespace engine
