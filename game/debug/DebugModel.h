#pragma once
#include <string_view>
#include <vector>

#include "game/core/Event.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

namespace Events {
inline constexpr Event<> DebugModelRefreshUI{"DebugModelRefreshUI"};  // entries have come or gone
}

struct DebugTabCfg {
  DebugTab tab;
  std::string_view TitleStr, english;
  std::vector<DebugCfg> Cfg{};
};

// Gathers what the features have registered for the debug menu.
namespace DebugModel {

std::vector<DebugTabCfg> GetCfg();  // the tabs that have entries, as things are now

// Uses an entry as scripts do, by either of its names and its values: "add item 601 3". Throws a DebugRefusal.
DebugCall Run(std::string_view line);

void OpenMenu();

}  // namespace DebugModel
}  // namespace larkmoor
