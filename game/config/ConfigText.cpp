#include "game/config/ConfigText.h"

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"

namespace larkmoor {

std::string ConfigFileOf(std::string_view path) {
  constexpr std::string_view Root = "Configs/";
  if (path.starts_with(Root)) path.remove_prefix(Root.size());
  return "tables/" + std::string(path) + ".json";
}

std::string ReadConfigText(std::string_view path) {
  const std::string file = ConfigFileOf(path);
  auto text = engine::ContentFiles::Shared().Read(file);
  if (!text || text->empty()) engine::Log::Error("there are no tables " + file);
  return std::move(text).value_or("");
}

}  // namespace larkmoor
