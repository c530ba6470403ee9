#include "game/flow/PreloadSubSystem.h"

#include "engine/assets/Template.h"
#include "engine/platform/Preferences.h"
#include "game/sdk/assets/ResourcesManager.h"

namespace larkmoor {

constexpr char ExceptTagKey[] = "Shop_TimeLimit_ExceptTag";

void PreloadSubSystem::PreloadAsset(const std::vector<std::string>& paths) {
  templates_.clear();
  for (const std::string& path : paths) templates_[path] = ResourcesManager::Instance().LoadResource<Template>(path);
}

std::shared_ptr<const Template> PreloadSubSystem::GetTemplate(const std::string& path) const {
  const auto found = templates_.find(path);
  return found == templates_.end() ? nullptr : found->second;
}

int PreloadSubSystem::ExceptTag() { return int(Preferences::Shared().GetInt(ExceptTagKey)); }
void PreloadSubSystem::SetExceptTag(int tag) { Preferences::Shared().SetInt(ExceptTagKey, tag); }

}  // namespace larkmoor
