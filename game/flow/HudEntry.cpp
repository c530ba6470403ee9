#include "game/flow/HudEntry.h"

#include <algorithm>
#include <tuple>

#include "game/config/RavadIvodConfigManager.h"

namespace larkmoor {

std::vector<const HudEntry*> HudEntriesOf(HudSide side) {
  std::vector<const HudEntry*> entries;
  for (const HudEntry& entry : Registered<HudEntry>()) {
    if (entry.side == side) entries.push_back(&entry);
  }
  std::ranges::sort(entries, {}, [](const HudEntry* entry) {
    const MainBtnConfig* row = RavadIvodConfigManager::Instance().MainBtnConfigList.Find(int(entry->type));
    return std::tuple(entry->order >= 0, !row, row ? -int64_t(row->Order) : 0, entry->type, entry->order, entry->name);
  });
  return entries;
}

}  // namespace larkmoor
