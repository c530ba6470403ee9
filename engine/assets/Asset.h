#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/types/Type.h"

namespace engine {

// How a kind of asset comes from the content: specialised beside the kind. None if it is missing or broken, with a line
// in the log.
template <class T>
std::shared_ptr<const T> LoadAsset(const std::string& path);

// Everything that is loaded from the content, by its path: each asset once, for as long as it is needed.
//
//   auto coin = Assets::Get<Sprite>("icons/coin");
//
// What is missing gives none, and is looked for again after Unload. A field of the type std::shared_ptr<const T> is
// written in templates as the asset's path.
class Assets {
 public:
  template <class T>
  static std::shared_ptr<const T> Get(std::string_view path) {
    return std::static_pointer_cast<const T>(
        shelf<T>.Get(path, [](const std::string& name) -> std::shared_ptr<const void> { return LoadAsset<T>(name); }));
  }
  template <class T>
  static std::string PathOf(const std::shared_ptr<const T>& asset) {
    return shelf<T>.PathOf(asset.get());
  }
  // For assets that the game makes itself, such as a photo: known by this path from now on.
  template <class T>
  static void Put(std::string path, std::shared_ptr<const T> asset) {
    shelf<T>.Put(std::move(path), std::move(asset));
  }
  static void Unload();                       // all that nobody uses now
  static void Unload(std::string_view path);  // only this, likewise

 private:
  class Shelf {
   public:
    Shelf();
    using Loader = std::shared_ptr<const void> (*)(const std::string& path);
    std::shared_ptr<const void> Get(std::string_view path, Loader load);
    void Put(std::string path, std::shared_ptr<const void> asset);
    std::string PathOf(const void* asset) const;
    bool Tidy();
    void Tidy(std::string_view path);

   private:
    struct Hash : std::hash<std::string_view> {
      using is_transparent = void;
    };
    std::unordered_map<std::string, std::shared_ptr<const void>, Hash, std::equal_to<>> assets_;
    std::unordered_map<const void*, std::string> paths_;
  };
  static std::vector<Shelf*>& Shelves();
  template <class T>
  static inline Shelf shelf;
};

template <class T>
struct TypeShape<std::shared_ptr<const T>> : NamedShape<std::shared_ptr<const T>> {
  static std::string Write(const std::shared_ptr<const T>& asset) { return Assets::PathOf(asset); }
  static bool Read(std::shared_ptr<const T>& asset, std::string_view path) {
    asset = path.empty() ? nullptr : Assets::Get<T>(path);
    return asset || path.empty();
  }
};

}  // namespace engine
