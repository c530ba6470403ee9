#include "game/events/frame/ResHotUpdate.h"

#include <algorithm>
#include <fstream>

#include "engine/core/Log.h"
#include "game/events/frame/ActivityModel.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/downloads/DownloadManager.h"

namespace larkmoor::Activity {
namespace {

bool IsPlain(std::string_view part) {
  const auto plain = [](unsigned char letter) {
    return std::isalnum(letter) || std::string_view("-_.").find(letter) != std::string_view::npos;
  };
  return !part.empty() && part[0] != '.' && std::ranges::all_of(part, plain);
}

bool IsOnDisk(const std::string& resource) {
  const auto marker = ResHotUpdate::MarkerOf(resource);
  std::error_code ignored;
  return marker && std::filesystem::exists(*marker, ignored);
}

}  // namespace

std::optional<std::filesystem::path> ResHotUpdate::MarkerOf(const std::string& resource) {
  constexpr std::string_view Extension = ".ab";
  if (!resource.ends_with(Extension)) return {};
  std::vector<std::string> parts(1);
  for (const char letter : resource.substr(0, resource.size() - Extension.size())) {
    letter == '_' ? void(parts.emplace_back()) : parts.back().push_back(letter);
  }
  if (parts.size() < 3 || !std::ranges::all_of(parts, IsPlain)) return {};

  const size_t version = parts.size() - 2;
  std::string bundle = parts[0];
  for (size_t i = 1; i < version; ++i) bundle += "/" + parts[i];
  return FilePathTools::GetDownloadPath(bundle + ".ab." + parts[version]);
}

void ResHotUpdate::SetResources(const std::string& activityId, std::vector<std::string> resources) {
  const bool safe = resources.empty() || (IsPlain(activityId) && std::ranges::all_of(resources, [](const auto& name) {
                                            return MarkerOf(name).has_value();
                                          }));
  if (safe) {
    resources_[activityId] = std::move(resources);
  } else {
    Log::Warning("a run of an event stays closed: its bundles have malformed names");
    resources_.erase(activityId);
  }
  CheckActivityResState();
}

void ResHotUpdate::CheckActivityResState() {
  complete_.clear();
  for (const auto& [activityId, resources] : resources_) {
    if (std::ranges::all_of(resources, IsOnDisk)) complete_.insert(activityId);
  }
}

void ResHotUpdate::TryPullActivityRes() {
  for (const auto& [activityId, resources] : resources_) {
    for (const std::string& resource : resources) {
      if (!IsOnDisk(resource) && underway_.insert(resource).second) Fetch(activityId, resource);
    }
  }
}

void ResHotUpdate::Fetch(const std::string& activityId, const std::string& resource) {
  const auto onEnd = [this, resource](const DownloadInfo& file) {
    const bool arrived = file.result == DownloadResult::Success;
    if (!arrived && file.result != DownloadResult::ForceAbort) Log::Warning("can not download : " + file.url);
    OnFetched(resource, arrived);
  };
  DownloadManager::Instance().DownloadInSeconds(activityId, resource, ActivityResType::Activity,
                                                {&Model::Instance(), onEnd});
}

void ResHotUpdate::OnFetched(const std::string& resource, bool arrived) {
  underway_.erase(resource);
  if (!arrived) return;
  if (!std::ofstream(*MarkerOf(resource))) Log::Warning("the arrival of " + resource + " can't be noted");
  CheckActivityResState();
}

}  // namespace larkmoor::Activity
