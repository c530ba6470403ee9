#include "game/sdk/analytics/LarkmoorBiManager.h"

#include <string>

#include "engine/app/Trace.h"
#include "engine/types/Values.h"

namespace larkmoor {
namespace {

void Tell(std::string line, const std::map<std::string, std::string>& extras) {
  for (const auto& [name, value] : extras) line += ", " + name + " " + value;
  engine::Trace::Tell("report", line);
}

}  // namespace

void LarkmoorBiManager::SendItemChangeEvent(std::string_view item, int64_t amount, int64_t current,
                                            const ItemChangeReasonArgs& args) {
  if (!args.reported) return;
  std::string line(item);
  line += (amount < 0 ? " " : " +") + std::to_string(amount) + " = " + std::to_string(current);
  line += ", reason " + std::to_string(int(args.reason));
  Tell(std::move(line), args.extras);
}

void LarkmoorBiManager::SendGameEvent(BiEventLarkmoor::GameEventType type,
                                      const std::map<std::string, std::string>& extras) {
  Tell(engine::GetText(type), extras);
}

}  // namespace larkmoor
