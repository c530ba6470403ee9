#include "game/sdk/protocol/ErrorCode.h"

#include "engine/types/Type.h"

namespace larkmoor {

std::string ToString(ErrorCode code) {
  const std::string_view name = engine::NameOf(code);
  return name.empty() ? std::to_string(int(code)) : std::string(name);
}

}  // namespace larkmoor
