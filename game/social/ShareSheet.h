#pragma once
#include <string>

#include "engine/render/Sprite.h"

namespace larkmoor {

// What a player hands to others by a way of their own. The window shows it, and copies its address to be pasted.
struct ShareSheet {
  std::string title, text;
  std::string address;             // a web page, or a file on this machine
  std::string imageUrl = {};       // what the others will see, as an address
  engine::SpritePtr picture = {};  // or at hand

  void Open() const;
};

}  // namespace larkmoor
