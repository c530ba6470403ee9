#include "game/config/ConfigModule.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "game/config/ChangeableConfig.h"
#include "game/config/ConfigText.h"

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
  const std::string remote = remoteKey_.empty() ? "" : ChangeableConfig::Instance().GetRemoteStringValue(remoteKey_);
  ConfigFromRemote = true;
  for (std::string_view text : {configJson, std::string_view(remote)}) {
    if (Holds(text) && Read(text, path_ + " (remote)")) return;
  }
  ConfigFromRemote = false;
  if (const std::string text = ReadConfigText(path_); !text.empty()) Read(text, ConfigFileOf(path_));
}

bool ConfigModule::Holds(std::string_view text) const {
  if (text.empty()) return false;
  const Json given = Json::Parse(text);
  return std::all_of(tables_.begin(), tables_.end(), [&](auto* table) { return given[table->Key()].IsArray(); });
}

// To the reader the module is one record, with a list for each table.
bool ConfigModule::Read(std::string_view text, std::string_view source) {
  std::vector<Field> fields;
  for (AnyConfigTable* table : tables_) {
    const auto offset = static_cast<char*>(table->incoming_.data) - reinterpret_cast<char*>(this);
    fields.push_back({table->key_, table->incoming_.type, uint32_t(offset)});
  }
  const Type file{.name = "file of tables", .kind = Kind::Record, .fields = fields};
  const JsonResult result = FromJson({file, this}, text, {.ignoreCase = true});
  if (!result) Log::Error(std::string(source) + ": " + result.problem);
  const auto hasRows = [](AnyConfigTable* table) {
    const ValueRef& rows = table->incoming_;
    return rows.type->list->count(rows.data) > 0;
  };
  if (std::none_of(tables_.begin(), tables_.end(), hasRows)) return false;
  for (AnyConfigTable* table : tables_) table->TakeIncoming();
  return true;
}

}  // namespace larkmoor
