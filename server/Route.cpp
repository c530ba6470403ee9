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

}  // namespace

void Call::ReadInto(engine::ValueRef record, std::string_view name) const {
  const auto file = (Folder() / name) += ".json";
  if (const auto read = engine::FromJson(record, TextOf(file)); !read)
    throw std::runtime_error(file.string() + ": " + read.problem);
}

engine::Json::Array Call::RowsOf(std::string_view name) const {
  const auto file = (Folder() / name) += ".json";
  std::string problem;
  const engine::Json rows = engine::Json::Parse(TextOf(file), &problem);
  if (!rows.IsArray()) throw std::runtime_error(file.string() + " is no list: " + problem);
  return rows.Items();
}

bool Call::FillRow(engine::ValueRef row, const engine::Json& json, std::string_view name) {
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
