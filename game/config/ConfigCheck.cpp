#include "game/config/ConfigCheck.h"

#include <set>

#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "game/config/ConfigText.h"
#include "game/config/Configs.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

// What holds for every file: no table and no column that nobody knows, no id twice.
CHECK_TABLES(Columns) {
  for (const ConfigModule* module : ConfigModule::All()) {
    Need(module->Refusal().empty(), module->Refusal());
    const engine::Json file = engine::Json::Parse(module->Text());
    for (const auto& [key, rows] : file.Members()) {
      const auto table =
          std::find_if(module->Tables().begin(), module->Tables().end(), [&](auto* t) { return t->Key() == key; });
      if (table == module->Tables().end()) {
        Need(!mindsUnknown, ConfigFileOf(module->Path()) + ": nobody knows a table " + key);
        continue;
      }
      std::set<std::string> known;
      for (const engine::Field& column : (*table)->RowType().fields) known.emplace(column.name);
      std::set<std::string> ids;
      place_ = {NameOf(**table)};
      for (const engine::Json& row : rows.Items()) {
        if (place_.number == (*table)->Count()) break;
        place_.row = (*table)->Row(place_.number++);
        for (const auto& column : row.Members())
          Need(!mindsUnknown || known.contains(column.key), "nobody knows a column " + column.key);
        const engine::Field& first = place_.row.type->fields.front();
        const std::string_view id = first.name;
        if (id.ends_with("Id") || id.ends_with("_id")) {
          // The egg hunt has a row for each way to paint an egg.
          const bool many = id == "ChapterId" || id == "LevelId" || id == "ItemId" ||
                            place_.table.ends_with("eventmergeeaster.json, mergeitem");
          Need(many || ids.insert(engine::GetText({*first.type, first.In(place_.row.data)})).second,
               "there is another row with this id");
        }
      }
      place_ = {};
    }
  }
}

std::vector<std::string> CheckConfigs() {
  InitConfigs();
  HotelConfigManager& hotel = HotelConfigManager::Instance();
  for (const HotelWorldMapConfig& map : hotel.HotelWorldMapConfigs) hotel.SetOf(map.MapId);
  // A file is read once rules ask for its tables, so what holds for every file comes last.
  std::vector<TableRules> all = Registered<TableRules>();
  std::ranges::partition(all, [](const TableRules& rules) { return rules.name != "Columns"; });
  std::vector<std::string> faults;
  for (const TableRules& rules : all) std::ranges::move(rules.faults(), std::back_inserter(faults));
  return faults;
}

}  // namespace larkmoor
