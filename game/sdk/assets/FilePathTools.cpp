#include "game/sdk/assets/FilePathTools.h"

#include <algorithm>

#include "engine/assets/GameContent.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/core/ConfigurationController.h"

namespace fs = std::filesystem;

namespace larkmoor {

fs::path FilePathTools::DownloadFolder() { return engine::Device::DataFolder() / "DownLoad" / "android"; }

std::optional<fs::path> FilePathTools::GetDownloadPath(std::string_view bundle) {
  return engine::PathInside(DownloadFolder(), bundle);
}

std::optional<fs::path> FilePathTools::GetBundleLoadPath(std::string_view bundle) {
  std::error_code ignored;
  for (const fs::path& folder : {DownloadFolder(), engine::ShippedBundles()}) {
    const auto file = engine::PathInside(folder, bundle);
    if (!file || fs::is_regular_file(*file, ignored)) return file;
  }
  return {};
}

std::string FilePathTools::AssetBundleDownloadPath() {
  const std::string server = ConfigurationController::Instance().ResServerURL;
  return server.empty() ? server : server + "android";
}

bool FilePathTools::IsPlainName(std::string_view name) {
  const auto plain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_' || c == '.' || c == '/'; };
  return engine::IsPlainPath(name) && std::ranges::all_of(name, plain);
}

std::string FilePathTools::GetUrl(std::string_view name) {
  const std::string server = AssetBundleDownloadPath();
  return server.empty() || !IsPlainName(name) ? "" : server + "/" + std::string(name);
}

std::string AssetUtils::BuildFileMd5(const fs::path& file) {
  const auto bytes = engine::AtomicFile::Read(file);
  return bytes ? engine::Digest::Md5(*bytes) : "";
}

}  // namespace larkmoor
