#include "server/Route.h"

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"

namespace larkmoor::server {

namespace {

std::string TextOf(const std::filesystem::path& file) {
  auto text = engine::AtomicFile::Read(file);
  if (!text) throw std::runtime_error("there is no " + file.string());
  return std::move(*text);
}

// Names each key that no field has, most often a slip of the pen.
void NameUnknown(const engine::Type& type, const engine::Json& json, std::string_view file) {
  for (const engine::Json& item : json.Items()) {
    if (type.item) NameUnknown(*type.item, item, file);
  }
  for (const auto& [key, value] : json.Members()) {
    const engine::Field* field = type.FindField(key);
    if (const engine::Type* next = field ? field->type : type.item) {
      NameUnknown(*next, value, file);
    } else {
      engine::Log::Warning(std::string(file) + ".json: nobody knows '" + key + "' in " + json.Text());
    }
  }
}

}  // namespace

void Call::ReadInto(engine::ValueRef record, std::string_view name) const {
  const auto file = (Folder() / name) += ".json";
  const std::string text = TextOf(file);
  if (const auto read = engine::FromJson(record, text); !read)
    throw std::runtime_error(file.string() + ": " + read.problem);
  NameUnknown(*record.type, engine::Json::Parse(text), name);
}

engine::Json::Array Call::RowsOf(std::string_view name) const {
  const auto file = (Folder() / name) += ".json";
  std::string problem;
  const engine::Json rows = engine::Json::Parse(TextOf(file), &problem);
  if (!rows.IsArray()) throw std::runtime_error(file.string() + " is no list: " + problem);
  return rows.Items();
}

bool Call::FillRow(engine::ValueRef row, const engine::Json& json, std::string_view name) {
  NameUnknown(*row.type, json, name);
  const auto read = engine::FromJson(row, json.Text());
  if (!read) engine::Log::Error(std::string(name) + ".json: " + read.problem + " in " + json.Text());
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
