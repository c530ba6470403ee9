#pragma once
#include <memory>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/sdk/assets/AssetPath.h"

namespace larkmoor {

struct DownloadFileEvent;

// Gives the game its assets by their paths, which AssetPath.h explains:
//
//   auto cell = ResourcesManager::Instance().LoadResource<Template>("UI/Merge/Item1");
//   auto icon = ResourcesManager::Instance().GetSprite("Merge/Merge", "towel");
//
// Each is loaded once, and stays until UnLoadAllCache finds that nobody uses it any more. What is missing gives none,
// and a line in the log at the first time.
class ResourcesManager : public Manager<ResourcesManager> {
 public:
  template <class T>
  std::shared_ptr<const T> LoadResource(std::string_view path) {
    return Assets::Get<T>(AssetPath(path));
  }

  // Only the last name of an atlas' path counts.
  std::shared_ptr<const SpriteAtlas> LoadSpriteAtlas(std::string_view atlasPath);
  SpritePtr GetSprite(std::string_view atlasPath, std::string_view spriteName);

  // Atlases of half the size, for devices with little memory.
  static void UseSDAtlas(bool small) { SpriteAtlas::PreferSmall(small); }
  static bool IsSdVariant() { return SpriteAtlas::PrefersSmall(); }

  // Lets go of one asset early, if nobody holds it any more. What only it has used goes with the next UnLoadAllCache.
  void ReleaseRes(std::string_view path) { Assets::Unload(AssetPath(path)); }
  void UnLoadAllCache();

  void InitImmediately() override;

 private:
  void OnDownloaded(const DownloadFileEvent& event);
};

}  // namespace larkmoor
