#pragma once
#include <string>

#include "engine/assets/Asset.h"

namespace larkmoor {

// A text of the content: LoadResource<TextAsset>("Configs/home/room").
struct TextAsset {
  std::string text;
};

}  // namespace larkmoor

template <>
std::shared_ptr<const larkmoor::TextAsset> engine::LoadAsset(const std::string& path);
