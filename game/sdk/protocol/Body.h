#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace larkmoor {

// A message's bytes as they travel: packed if that pays, then enciphered with the secret that game and server share.
// That cipher only keeps the curious out; what protects a request on its way is TLS.
struct Body {
  static constexpr size_t MostBytes = 8 << 20;  // packed or not

  static Body Seal(std::string bytes, std::string_view secret, bool mayPack);
  std::optional<std::string> Open(std::string_view secret) const;  // none if it doesn't unpack, or to too much

  std::string bytes;
  bool packed = false;
};

}  // namespace larkmoor
