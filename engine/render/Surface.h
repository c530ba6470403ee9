#pragma once
#include <SDL_surface.h>

#include <memory>
#include <string_view>

namespace engine {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// A picture file's pixels: rows from the top; red, green, blue, alpha. None, with a log line, if it is no picture.
Surface ReadSurface(std::string_view file, std::string_view what);

}  // namespace engine
