#pragma once
#include <string>

#include "tools/bake/Image.h"

namespace bake {

// The image as a PNG file whose rows are stored as they are, without PNG's filters. Drawings get a tenth smaller so,
// and the game has them unpacked in a quarter of the time (engine/render/Texture.cpp).
std::string Png(const Image& image);

}  // namespace bake
