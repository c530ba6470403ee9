#pragma once
#include <string>
#include <string_view>

#include "game/core/Registry.h"

namespace larkmoor {

// What a merge counts for a live event, shown over it as a "+1". An event that isn't on counts 0:
//
//   REGISTER(MergeBadge, .order = 1, .icon = "party", .count = [] { return Feast().MergesCount(); });
struct MergeBadge {
  int order = 0;
  std::string_view icon;
  int (*count)() = nullptr;
  std::string (*standing)() = nullptr;  // how far that has brought the player: "12/20"
};

}  // namespace larkmoor
