#include "game/config/ConfigModule.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "game/config/ConfigText.h"
#include "game/config/TableCheck.h"
#include "game/config/remote/RemoteFiles.h"

namespace larkmoor {
using namespace engine;

namespace {

std::vector<ConfigModule*>& Modules() {
  static std::vector<ConfigModule*> modules;
  return modules;
}

}  // namespace

AnyConfigTable::AnyConfigTable(ConfigModule& module, std::string key) : module_(module), key_(std::move(key)) {
  module.tables_.push_back(this);
}

void AnyConfigTable::Index() {
  places_.clear();
  const Field& id = RowType().fields.front();
  if (id.type != &TypeOf<int>()) return;
  for (size_t i = 0; i < Count(); ++i) places_.try_emplace(*static_cast<const int*>(id.In(Row(i).data)), i);
}

const void* AnyConfigTable::Found(int id) const {
  const auto place = places_.find(id);
  return place == places_.end() ? nullptr : Row(place->second).data;
}

ConstValueRef AnyConfigTable::FindRow(int id) const { return {RowType(), Found(id)}; }

ConfigModule::ConfigModule(std::string path, std::string remoteKey)
    : path_(std::move(path)), remoteKey_(std::move(remoteKey)) {
  Modules().push_back(this);
}

ConfigModule::~ConfigModule() { Retire(); }

void ConfigModule::Retire() { std::erase(Modules(), this); }

const std::vector<ConfigModule*>& ConfigModule::All() { return Modules(); }

void ConfigModule::InitConfig(std::string_view configJson) {
  refusal_.clear();
  if (!configJson.empty()) {
    const std::string fault = Take(configJson);
    if (fault.empty()) return;
    Log::Warning("the server's tables for " + ConfigFileOf(path_) + " are refused: " + fault);
  }
  if (const std::string remote = RemoteFiles::TextOf(remoteKey_); !remote.empty()) {
    if ((refusal_ = Take(remote)).empty()) return;
  }

  ConfigFromRemote = false;
  taken_.clear();
  const std::string text = ReadConfigText(path_);
  if (text.empty()) return;
  if (const std::string fault = Parse(text); !fault.empty()) Log::Error(ConfigFileOf(path_) + ": " + fault);
  const auto hasRows = [](AnyConfigTable* table) {
    const ValueRef& rows = table->incoming_;
    return rows.type->list->count(rows.data) > 0;
  };
  if (std::none_of(tables_.begin(), tables_.end(), hasRows)) return;
  for (AnyConfigTable* table : tables_) table->TakeIncoming();
}

bool ConfigModule::Use(std::string_view configJson) {
  if (configJson != taken_) InitConfig(configJson);
  return ConfigFromRemote;
}

std::string ConfigModule::Text() const { return ConfigFromRemote ? taken_ : ReadConfigText(path_); }

// Answers the first fault. Rules look at the rows in place, so after a fault others must be read.
std::string ConfigModule::Take(std::string_view text) {
  std::string fault;
  const Json given = Json::Parse(text, &fault);
  if (!fault.empty()) return fault;
  const auto has = [](const Json& file, const AnyConfigTable* table) { return file[table->Key()].IsArray(); };
  for (const AnyConfigTable* table : tables_) {
    if (!has(given, table) && has(Json::Parse(ReadConfigText(path_)), table))
      return "there is no table " + table->Key();
  }
  fault = Parse(text);
  for (AnyConfigTable* table : tables_) fault.empty() ? table->TakeIncoming() : table->DropIncoming();
  if (!fault.empty()) return fault;
  for (const TableRules& rules : Registered<TableRules>()) {
    if (rules.name != rules_) continue;
    if (const auto faults = rules.faults(); !faults.empty()) return faults.front();
  }
  ConfigFromRemote = true;
  taken_ = text;
  return {};
}

// To the reader the module is one record, with a list for each table.
std::string ConfigModule::Parse(std::string_view text) {
  std::vector<Field> fields;
  for (AnyConfigTable* table : tables_) {
    const auto offset = static_cast<char*>(table->incoming_.data) - reinterpret_cast<char*>(this);
    fields.push_back({table->key_, table->incoming_.type, uint32_t(offset)});
  }
  const Type file{.name = "file of tables", .kind = Kind::Record, .fields = fields};
  return FromJson({file, this}, text, {.ignoreCase = true}).problem;
}

}  // namespace larkmoor
