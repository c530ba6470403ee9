#include "game/config/ConfigText.h"

#include "game/sdk/assets/AssetPath.h"
#include "game/sdk/assets/TextAsset.h"

namespace larkmoor {

std::string ConfigFileOf(std::string_view path) { return AssetPath(path) + ".json"; }

std::string ReadConfigText(std::string_view path) {
  const auto file = engine::LoadAsset<TextAsset>(AssetPath(path));
  return file ? file->text : "";
}

}  // namespace larkmoor
