#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "engine/app/Script.h"
#include "engine/types/Json.h"
#include "game/config/ConfigCheck.h"
#include "game/config/ConfigText.h"
#include "game/config/Configs.h"
#include "game/config/HotelConfigManager.h"

// For scripts:
//
//   table                  all tables, with their files and numbers of rows
//   table mergeitem        the rows of one
//   table mergeitem 30101  one row, by its id
//   table level 11061      a level, also one that comes round again
//   check                  what is wrong in all of them

namespace larkmoor {
namespace {

void Print(engine::ConstValueRef row) { std::printf("%s\n", engine::ToJson(row).c_str()); }

void PrintLevel(int id) {
  HotelConfigManager& configs = HotelConfigManager::Instance();
  const HotelLevelConfig* level = configs.GetHotelLevelConfigById(id);
  if (!level) throw std::runtime_error("there is no level " + std::to_string(id));
  if (const int round = configs.GetLoopLevelId(id)) {
    const int repeated = configs.SetOf(id / 1000)->BaseLevelId(id);
    std::printf("level %d repeats %d with looplevel %d\n", id, repeated, round);
  }
  Print(*level);
}

void Table(const std::string& rest) {
  InitConfigs();
  std::istringstream words(rest);
  std::string key;
  int id = 0;
  words >> key;
  const bool one = bool(words >> id);
  if (one && key == "level" && id > 1000) return PrintLevel(id);
  bool found = key.empty();
  for (const ConfigModule* module : ConfigModule::All()) {
    for (const AnyConfigTable* table : module->Tables()) {
      if (key.empty()) {
        std::printf("%-24s %4zu  %s\n", table->Key().c_str(), table->Count(), ConfigFileOf(module->Path()).c_str());
      } else if (key != table->Key()) {
        continue;
      } else if (!one) {
        for (size_t i = 0; i < table->Count(); ++i) Print(table->Row(i));
        found = true;
      } else if (const engine::ConstValueRef row = table->FindRow(id)) {
        Print(row);
        found = true;
      }
    }
  }
  if (!found) throw std::runtime_error("there is no " + rest);
}

void Check(const std::string&) {
  const auto faults = CheckConfigs();
  for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
  if (!faults.empty()) throw std::runtime_error(std::to_string(faults.size()) + " faults in the tables");
}

const bool tableCommands = engine::Script::Add("table", Table) && engine::Script::Add("check", Check);

}  // namespace
}  // namespace larkmoor
