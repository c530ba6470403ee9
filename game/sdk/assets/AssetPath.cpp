#include "game/sdk/assets/AssetPath.h"

#include <algorithm>

namespace larkmoor {
namespace {

constexpr struct {
  std::string_view begins, ours;
  bool lastNameOnly = false;
} Places[] = {
    {"ui/", ""},                        // templates
    {"roomres/prefabs/", ""},           // templates
    {"configs/", "tables/"},            // texts
    {"roomres/configs/", "tables/"},    // texts
    {"roomres/textures/", ""},          // sprites
    {"roomres/animations/", "", true},  // clips
    {"audios/", "", true},              // sounds
    {"spriteatlas/", "", true},         // atlases
    {"textures/", ""},                  // sprites
    {"dialoguecharacter/", ""},         // figures
};

char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; }

bool BeginsWith(std::string_view path, std::string_view lowerBeginning) {
  return path.size() >= lowerBeginning.size() && std::equal(lowerBeginning.begin(), lowerBeginning.end(), path.begin(),
                                                            [](char lower, char c) { return lower == Lower(c); });
}

}  // namespace

std::string AssetPath(std::string_view path) {
  std::string tidy;
  if (path.find('\\') != path.npos || path.find("//") != path.npos) {
    for (char c : path) {
      if (c == '\\') c = '/';
      if (c != '/' || !tidy.ends_with('/')) tidy += c;
    }
    path = tidy;
  }
  constexpr std::string_view Shipped = "export/";
  if (BeginsWith(path, Shipped)) path.remove_prefix(Shipped.size());
  for (const auto& place : Places) {
    if (!BeginsWith(path, place.begins)) continue;
    path.remove_prefix(place.lastNameOnly ? path.rfind('/') + 1 : place.begins.size());
    return std::string(place.ours).append(path);
  }
  return std::string(path);
}

}  // namespace larkmoor
