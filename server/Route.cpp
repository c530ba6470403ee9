#include "server/Route.h"

#include "engine/platform/AtomicFile.h"
#include "engine/types/Json.h"

namespace larkmoor::server {

std::filesystem::path Call::Folder() const { return settings.content.empty() ? SERVER_CONTENT : settings.content; }

void Call::ReadInto(engine::ValueRef record, std::string_view name) const {
  const auto file = (Folder() / name) += ".json";
  const auto text = engine::AtomicFile::Read(file);
  if (!text) throw std::runtime_error("there is no " + file.string());
  if (const auto read = engine::FromJson(record, *text); !read)
    throw std::runtime_error(file.string() + ": " + read.problem);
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
