#include "game/sdk/core/TableManager.h"

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/types/Json.h"
#include "game/sdk/assets/AssetPath.h"

namespace larkmoor {

std::string TableManager::PathOf(std::string_view rowType) {
  constexpr std::string_view Prefix = "Table";
  if (rowType.starts_with(Prefix)) rowType.remove_prefix(Prefix.size());
  std::string path = AssetPath("Configs/home/");
  for (char c : rowType) path += char(std::tolower(static_cast<unsigned char>(c)));
  return path;
}

void TableManager::ReadRows(engine::ValueRef rows, std::string_view rowType) {
  const std::string path = PathOf(rowType) + ".json";
  auto text = engine::ContentFiles::Shared().Read(path);
  if (!text) return;
  if (text->starts_with("{")) {
    if (const auto table = engine::Json::Parse(*text); table.Has("v")) text = table["v"].Text();
  }
  if (const auto read = engine::FromJson(rows, *text); !read) engine::Log::Error(path + ": " + read.problem);
}

}  // namespace larkmoor
