#pragma once
#include "game/shop/store/Ware.h"

namespace larkmoor {

// A section of a shop window: places, each of which knows what stands there now.
struct Shelf {
  struct Place {
    std::string name;  // of its cell: the row's id, "Flash0", "Video1"...
    bool big = false;
    std::function<Ware()> ware;
  };
  std::string name;
  std::string title;  // a key
  std::string card;   // the sprite that its cells stand on
  std::vector<Place> places;
};

// What each of the shop's windows holds.
namespace Shelves {

bool IsFullShop();  // else the main one has only diamonds and coins

std::vector<Shelf> Main();    // bundles, daily deals, flash sale, diamonds, coins
std::vector<Shelf> Legacy();  // the same without videos, and with the end of adverts after the flash sale
std::vector<Shelf> Compact(const std::function<bool()>& expanded);  // bundles, diamonds; at first only the main page

}  // namespace Shelves
}  // namespace larkmoor
