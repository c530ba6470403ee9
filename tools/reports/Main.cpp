#include <cstdio>

#include "engine/types/Json.h"
#include "game/sdk/analytics/BiEventCommon.h"
#include "game/sdk/analytics/BiEventLarkmoor.h"
#include "game/sdk/protocol/Bi.h"
#include "server/Database.h"

namespace {
using namespace engine;
using namespace larkmoor;

constexpr char Help[] = R"(larkmoor-reports DIR [--all]

Lists the reports that the server in this data folder has kept: a JSON object a line, the oldest first.
--all adds all that each says of the player and the device.
)";

Json AsJson(ConstValueRef record) { return Json::Parse(ToJson(record, {.writeNulls = false, .writeEnumNames = true})); }

template <class Payload>
Json Decoded(const std::string& bytes) {
  Payload payload;
  return FromWire(payload, bytes) ? AsJson(payload) : "damaged";
}

Json Line(const server::Database::Row& row, bool all) {
  Json line;
  line.Set("received", row.Number(0)).Set("player", row.Number(1));
  BiEvent event;
  if (!FromWire(event, row.Text(2))) return line.Set("report", "damaged");
  if (event.Common) line.Set("sequence", event.Common->Sequence);
  line.Set("type", event.PayloadType);
  if (event.PayloadType == BiEventCommon::PayloadType)
    line.Set("report", Decoded<BiEventCommon::Payload>(event.Payload));
  if (event.PayloadType == BiEventLarkmoor::PayloadType)
    line.Set("report", Decoded<BiEventLarkmoor::Payload>(event.Payload));
  if (all && event.Common) line.Set("from", AsJson(*event.Common));
  return line;
}

}  // namespace

int main(int count, char** words) try {
  const bool all = count == 3 && std::string_view(words[2]) == "--all";
  const auto file = count == 2 || all ? std::filesystem::path(words[1]) / "server.db" : "";
  if (!exists(file)) {
    std::fputs(Help, stderr);
    return 2;
  }
  server::Database db(file);
  for (int64_t last = 0;;) {  // a few at a time: there may be gigabytes
    const auto rows =
        db.Run("SELECT received, player, message, id FROM reports WHERE id > ? ORDER BY id LIMIT 100", last);
    if (rows.empty()) return 0;
    for (const auto& row : rows) std::puts(Line(row, all).Text().c_str());
    last = rows.back().Number(3);
  }
} catch (const std::exception& failure) {
  std::fprintf(stderr, "%s\n", failure.what());
  return 1;
}
