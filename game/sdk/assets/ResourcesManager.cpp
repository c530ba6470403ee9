#include "game/sdk/assets/ResourcesManager.h"

#include "engine/assets/ContentFiles.h"
#include "engine/assets/GameContent.h"
#include "engine/platform/Memory.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"

namespace larkmoor {
namespace {

constexpr std::string_view BundleEnding = ".ab";

// Atlases that the game's code names, whose sprites lie in another.
constexpr std::pair<std::string_view, std::string_view> Aliases[] = {
    {"VexloCommon", "icons"}, {"NormalAtlas", "icons"}, {"Merge", "icons"}};

std::string AtlasOf(std::string_view path) {
  path.remove_prefix(path.rfind('/') + 1);
  for (const auto& [alias, atlas] : Aliases) {
    if (path == alias) return std::string(atlas);
  }
  return std::string(path);
}

// Newer bundles win over the shipped ones, but not over the files that someone is working on.
void OpenDownloaded(const std::filesystem::path& bundle) {
  ContentFiles& content = ContentFiles::Shared();
  ContentIsPacked() ? content.AddRootInFront(bundle) : content.AddRoot(bundle);
}

}  // namespace

void ResourcesManager::InitImmediately() {
  if (ContentIsPacked()) VersionManager::Instance().PatchVersionAfterOverLayInstall();
  std::error_code none;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(FilePathTools::DownloadFolder(), none)) {
    if (entry.path().extension() == BundleEnding) OpenDownloaded(entry.path());
  }
  EventManager::Subscribe(this, &ResourcesManager::OnDownloaded);
}

// What was missing until now may be in it.
void ResourcesManager::OnDownloaded(const DownloadFileEvent& event) {
  if (event.stage != "finish" || !event.name.ends_with(BundleEnding)) return;
  if (const auto bundle = FilePathTools::GetDownloadPath(event.name)) OpenDownloaded(*bundle);
  Assets::Unload();
}

void ResourcesManager::UnLoadAllCache() {
  Assets::Unload();
  ReturnFreeMemory();
}

std::shared_ptr<const SpriteAtlas> ResourcesManager::LoadSpriteAtlas(std::string_view atlasPath) {
  return Assets::Get<SpriteAtlas>(AtlasOf(atlasPath));
}

SpritePtr ResourcesManager::GetSprite(std::string_view atlasPath, std::string_view spriteName) {
  return Assets::Get<Sprite>(AtlasOf(atlasPath).append("/").append(spriteName));
}

}  // namespace larkmoor
