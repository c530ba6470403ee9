#include "game/sdk/assets/TextAsset.h"

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"

template <>
std::shared_ptr<const larkmoor::TextAsset> engine::LoadAsset(const std::string& path) {
  for (const char* ending : {".json", ".txt"}) {
    if (auto text = ContentFiles::Shared().Read(path + ending)) {
      return std::make_shared<larkmoor::TextAsset>(std::move(*text));
    }
  }
  Log::Warning("there is no text '" + path + ".json'");
  return nullptr;
}
