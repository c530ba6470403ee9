#include "server/Route.h"

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"

namespace larkmoor::server {

namespace {

// Names each key that no field has, most often a slip of the pen.
void NameUnknown(const engine::Type& type, const engine::Json& json, const std::string& file) {
  for (const engine::Json& item : json.Items()) {
    if (type.item) NameUnknown(*type.item, item, file);
  }
  for (const auto& [key, value] : json.Members()) {
    const engine::Field* field = type.FindField(key);
    if (const engine::Type* next = field ? field->type : type.item) {
      NameUnknown(*next, value, file);
    } else {
      engine::Log::Warning(file + "nobody knows '" + key + "' in " + json.Text());
    }
  }
}

}  // namespace

engine::Json Call::File(std::string_view name) const {
  const auto file = (Folder() / name) += ".json";
  std::string problem;
  engine::Json json = engine::Json::Parse(engine::AtomicFile::Read(file).value_or(""), &problem);
  if (!problem.empty()) throw std::runtime_error(file.string() + ": " + problem);
  return json;
}

engine::Json::Array Call::RowsOf(std::string_view name) const {
  const engine::Json file = File(name);
  if (file.IsArray()) return file.Items();
  for (const auto& [key, value] : file.Members()) {
    if (value.IsArray()) return value.Items();  // beside it there may be notes
  }
  throw std::runtime_error(std::string(name) + ".json has no list of rows");
}

bool Call::Fill(engine::ValueRef record, const engine::Json& json, std::string_view name) {
  const std::string file = std::string(name) + ".json: ";
  NameUnknown(*record.type, json, file);
  const auto read = engine::FromJson(record, json.Text());
  if (!read) engine::Log::Error(file + read.problem + " in " + json.Text());
  return bool(read);
}

std::vector<Route>& Routes::All() {
  static std::vector<Route> all;
  return all;
}

std::vector<Page>& Routes::Pages() {
  static std::vector<Page> all;
  return all;
}

}  // namespace larkmoor::server
