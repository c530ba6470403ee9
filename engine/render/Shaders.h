#pragma once
#include "engine/render/Material.h"

namespace engine {

// The small programs that colour pixels.
enum class Look : uint8_t {
  Picture,
  TintedPicture,
  Flat,
  Grey,
  ColorAdjust,
  Tint,
  WebLock,
  SoftHole,
  BlurDown,
  BlurUp
};

struct Shader {
  unsigned program = 0;
  int size = -1, values = -1, step = -1;  // where its settings go
};

// Made when first used. Puts it to use, for a target of this size in pixels.
const Shader& UseShader(Look look, float width, float height);

}  // namespace engine
