#pragma once
#include <string_view>

#include "game/core/Registry.h"

namespace larkmoor {

// What a merge counts for a live event, shown over it as a "+1". An event that isn't on answers 0:
//
//   REGISTER(MergeBadge, .order = 1, .icon = "party", .count = [] { return Feast().MergesCount(); });
struct MergeBadge {
  int order = 0;
  std::string_view icon;
  int (*count)() = nullptr;
};

}  // namespace larkmoor
