#include "game/sdk/assets/VersionManager.h"

#include <algorithm>

#include "engine/assets/GameContent.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/InstallPatch.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/downloads/DownloadInfo.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/OutsideAddress.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {
namespace {

constexpr double GoodFor = 86400;  // seconds
constexpr int64_t FetchEvery = 6 * 3600, LookEvery = 600;
constexpr char FetchedKey[] = "RequestRemoteVersionTime", FetchedIdKey[] = "VersionUniqueID";
constexpr const char* FileName = "Version.txt";

// Its names become paths on the device and addresses on the server.
bool IsSafe(const VersionInfo& list) {
  for (const auto& [groupName, group] : list.ResGroups) {
    for (const auto& [name, info] : group.AssetBundles) {
      if (!FilePathTools::IsPlainName(name) || !name.ends_with(".ab")) return false;
    }
  }
  return FilePathTools::IsPlainName(list.Version);
}

bool ReadList(VersionInfo& list, std::string_view text) {
  VersionInfo read;
  if (!FromJson(read, text).parsed || read.ResGroups.empty() || !IsSafe(read)) return false;
  list = std::move(read);
  return true;
}

HttpRequest ListRequest() {
  return {.url = FilePathTools::GetUrl(VersionManager::RemoteVersionFileName()),
          .connectSeconds = 5,
          .totalSeconds = 10,
          .cookies = false,
          .cache = false,
          .redirects = false};
}

}  // namespace

void VersionManager::InitImmediately() {
  LoadLocalVersionFile();
  remote_ = local_;
}

void VersionManager::LoadLocalVersionFile() {
  for (const auto& folder : {FilePathTools::DownloadFolder(), ShippedBundles()}) {
    const auto text = AtomicFile::Read(folder / FileName);
    if (!text) continue;
    if (ReadList(local_, *text)) return;
    Log::Warning("the list of bundles in " + folder.string() + " is damaged");
  }
}

VersionInfo VersionManager::BuiltInVersion() {
  VersionInfo list;
  if (!ReadList(list, AtomicFile::Read(ShippedBundles() / FileName).value_or("")))
    Log::Error("the list of bundles that came with the game is missing or damaged");
  return list;
}

void VersionManager::PatchVersionAfterOverLayInstall() {
  const auto folder = FilePathTools::DownloadFolder();
  const auto text = AtomicFile::Read(folder / FileName);
  VersionInfo before;
  if (!text) {
    StartProtect();
  } else if (!ReadList(before, *text)) {  // so nobody knows what those files are
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
  }
  remote_ = local_ = PatchDownloads(folder, before, BuiltInVersion());
  if (text != ToJson(local_) + "\n") SaveVersionFile();
}

void VersionManager::StartProtect() {
  protectedUntil_ = GameClock().Time() + GoodFor;
  remote_ = local_;
}

void VersionManager::EndProtect() {
  OfflineMode = false;
  protectedUntil_ = 0;
  remoteTime_ = -1;
}

void VersionManager::StartOfflineMode() {
  OfflineMode = true;
  remote_ = local_;  // what is here will do, though the server had something newer
  remoteTime_ = -1;
  offline_.Stop();
  offline_ = Start(ShouldQuiteOffline());
}

Routine VersionManager::ShouldQuiteOffline() {
  co_await Seconds{10};
  while (!APIManager::Instance().HasNetwork()) co_await Seconds{1};
  OfflineMode = false;
}

bool VersionManager::IsVersionInfoValid() const {
  return ProtectMode() || (remoteTime_ >= 0 && GameClock().Time() - remoteTime_ < GoodFor);
}

void VersionManager::LoadVersionFile(Callback<bool> onComplete) {
  if (IsVersionInfoValid()) return onComplete(true);
  waiting_.push_back(std::move(onComplete));
  if (waiting_.size() > 1) return;
  if (OfflineMode || FilePathTools::AssetBundleDownloadPath().empty()) {
    remote_ = local_;
    return Answer(true);
  }
  Start(LoadRemoteVersionFile());
}

Routine VersionManager::LoadRemoteVersionFile() {
  HttpReply reply;
  co_await server_.Run(ListRequest(), reply);
  const bool fetched = reply.Ok() && ReadList(remote_, reply.body);
  if (fetched) {
    remoteTime_ = GameClock().Time();
    Preferences::Shared().SetInt(FetchedKey, Utils::TotalSeconds());
    Preferences::Shared().SetText(FetchedIdKey, remote_.UniqueID);
    StorageManager::Instance().GetStorage<StorageCommon>().resVersion = remote_.Version;
  } else {
    Log::Warning("the server gave no list of bundles: " + (reply.Ok() ? "it can't be read"
                                                           : reply.end == HttpEnd::Finished
                                                               ? "status " + std::to_string(reply.status)
                                                               : reply.error));
    remote_ = local_;
  }
  Answer(fetched);
}

void VersionManager::TryLoadVersionFile(Callback<bool> onComplete) {
  const int64_t now = Utils::TotalSeconds();
  if (IsVersionInfoValid() || OfflineMode || now < lookedAt_ + LookEvery) return onComplete(true);
  if (now >= Preferences::Shared().GetInt64(FetchedKey) + FetchEvery) return LoadVersionFile(std::move(onComplete));
  lookedAt_ = now;
  Start(LookAtRemoteVersionFile());
  onComplete(true);
}

Routine VersionManager::LookAtRemoteVersionFile() {
  HttpReply reply;
  co_await server_.Run(ListRequest(), reply);
  VersionInfo list;
  if (!reply.Ok() || !ReadList(list, reply.body)) co_return;
  const bool same = list.UniqueID == Preferences::Shared().GetText(FetchedIdKey);
  Preferences::Shared().SetInt(FetchedKey, same ? Utils::TotalSeconds() : 0);
  if (same) remote_ = std::move(list);
}

void VersionManager::Answer(bool fetched) {
  for (const auto& onComplete : std::exchange(waiting_, {})) {
    Guarded("the list of bundles", [&] { onComplete(fetched); });
  }
}

std::map<std::string, std::string> VersionManager::GetUpdateFilesDict(const std::string& group,
                                                                      const std::string& bundle) const {
  std::map<std::string, std::string> needed;
  const auto found = remote_.ResGroups.find(group);
  if (found == remote_.ResGroups.end()) {
    if (!local_.ResGroups.contains(group)) Log::Error("no list of bundles has a group " + group);
    return needed;
  }
  const auto ask = [&](const std::string& name, const AssetBundleInfo& newest) {
    const AssetBundleInfo* own = local_.Find(group, name);
    const bool same = own && own->HashString == newest.HashString && FilePathTools::IsFileExists(name);
    if (!same) needed.emplace(name, newest.Md5);
  };
  const bool small = ResourcesManager::IsSdVariant();
  const std::string atlases = AtlasBundle::Beside(bundle, small), otherSize = AtlasBundle::Beside("", !small);
  for (const auto& [name, newest] : found->second.AssetBundles) {
    const bool isAsked = found->second.UpdateWholeGroup || name == bundle || name == atlases;
    if (isAsked && !name.ends_with(otherSize)) ask(name, newest);
  }
  return needed;
}

void VersionManager::RefreshRemoteToLocal(const std::vector<std::string>& bundles) {
  for (const auto& [name, group] : remote_.ResGroups) {
    for (const auto& [bundle, info] : group.AssetBundles) {
      if (std::find(bundles.begin(), bundles.end(), bundle) == bundles.end()) continue;
      VersionItemInfo& own = local_.ResGroups[name];
      own.Version = group.Version;
      own.UpdateWholeGroup = group.UpdateWholeGroup;
      own.AssetBundles[bundle] = info;
    }
  }
  SaveVersionFile();
}

void VersionManager::RecordDownload(const DownloadInfo& info) {
  if (info.result == DownloadResult::Success) Instance().RefreshRemoteToLocal({info.fileName});
}

void VersionManager::SaveVersionFile() const {
  const auto file = FilePathTools::DownloadFolder() / FileName;
  if (const auto failure = AtomicFile::Write(file, ToJson(local_) + "\n")) {
    Log::Warning("can't write " + file.string() + ": " + failure.message());
  }
}

std::string VersionManager::GetResDesplayVersion() const {
  std::string version = remote_.Version.empty() ? AssetConfigController::Instance().RootVersion : remote_.Version;
  std::replace(version.begin(), version.end(), '_', '.');
  return version;
}

std::string VersionManager::GetRemoteAssetBundleUrl(std::string_view bundle) const {
  const std::string name(bundle);
  for (const auto& [groupName, group] : remote_.ResGroups) {
    const AssetBundleInfo* info = remote_.Find(groupName, name);
    if (!info || !info->FromOutside) continue;
    const auto library = std::ranges::find(remote_.ResPublicLibraryCommits, info->AssetBundleNameOutside,
                                           &ResPublicLibraryCommit::CustomName);
    return library == remote_.ResPublicLibraryCommits.end()
               ? ""
               : OutsideAddress(library->UrlOf(info->AssetBundlePathOutside));
  }
  return FilePathTools::GetUrl(remote_.Version + "/" + name);
}

std::string VersionManager::RemoteVersionFileName() {
  return AssetConfigController::Instance().RemoteVersionFileName();
}

}  // namespace larkmoor
