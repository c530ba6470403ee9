/*
 * Keeps loaded assets by path, one shelf for each asset type, with a second map that leads from an
 * asset's address back to its path. Get loads what its shelf doesn't know and files the result
 * through Put, even if it is none. Unload asks the shelves to drop what nobody but the shelf
 * itself holds.
 */
#include "engine/assets/Asset.h"

namespace engine {

// Shelves are static objects that enter themselves here while they are constructed, in no set
// order, so the list is made at its first use.
std::vector<Assets::Shelf*>& Assets::Shelves() {
  static std::vector<Shelf*> shelves;
  return shelves;
}

// One asset may hold another, so this goes on until nothing more comes free.
void Assets::Unload() {
  for (bool freed = true; freed;) {
    freed = false;
    for (Shelf* shelf : Shelves()) freed |= shelf->Tidy();
  }
}

void Assets::Unload(std::string_view path) {
  for (Shelf* shelf : Shelves()) shelf->Tidy(path);
}

Assets::Shelf::Shelf() { Shelves().push_back(this); }

std::shared_ptr<const void> Assets::Shelf::Get(std::string_view path, Loader load) {
  if (auto known = assets_.find(path); known != assets_.end()) return known->second;
  std::string name(path);
  // Loading may come back to this shelf for another asset, so nothing is entered until it is done.
  auto asset = load(name);
  Put(std::move(name), asset);
  return asset;
}

void Assets::Shelf::Put(std::string path, std::shared_ptr<const void> asset) {
  auto& place = assets_[path];
  paths_.erase(place.get());
  place = std::move(asset);
  if (place) paths_.emplace(place.get(), std::move(path));
}

std::string Assets::Shelf::PathOf(const void* asset) const {
  auto path = paths_.find(asset);
  return path == paths_.end() ? "" : path->second;
}

bool Assets::Shelf::Tidy() {
  return std::erase_if(assets_, [&](const auto& entry) {
           if (entry.second.use_count() > 1) return false;
           paths_.erase(entry.second.get());
           return true;
         }) > 0;
}

void Assets::Shelf::Tidy(std::string_view path) {
  const auto entry = assets_.find(path);
  if (entry == assets_.end() || entry->second.use_count() > 1) return;
  paths_.erase(entry->second.get());
  assets_.erase(entry);
}

}  // namespace engine
