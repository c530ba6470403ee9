#include "game/sdk/analytics/LarkmoorBiManager.h"

#include <string>

#include "engine/app/Trace.h"

namespace larkmoor {

void LarkmoorBiManager::SendItemChangeEvent(std::string_view item, int64_t amount, int64_t current,
                                            const ItemChangeReasonArgs& args) {
  if (!args.reported) return;
  std::string line(item);
  line += (amount < 0 ? " " : " +") + std::to_string(amount) + " = " + std::to_string(current);
  line += ", reason " + std::to_string(int(args.reason));
  for (const auto& [name, value] : args.extras) line += ", " + name + " " + value;
  engine::Trace::Tell("report", line);
}

}  // namespace larkmoor
