#include "game/flow/DownloadUtils.h"

#include <algorithm>

#include "engine/assets/GameContent.h"
#include "game/flow/downloads/MapDownloadMgr.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/downloads/DownloadManager.h"

namespace larkmoor {
namespace {

std::vector<Download> Queue(const FileInfos& files) {
  std::vector<Download> downloads;
  for (const FileInfo& file : files) {
    if (DownloadManager::FiterUpdateFiles({{file.key, file.md5}}).empty()) {
      VersionManager::Instance().RefreshRemoteToLocal({file.key});
    } else {
      downloads.push_back(DownloadManager::Instance().DownloadAside(file.key, file.md5));
    }
  }
  return downloads;
}

// All at once, or texts and windows of two versions would meet.
bool TakeIntoUse(const std::vector<Download>& downloads) {
  std::vector<std::string> names;
  for (const Download& download : downloads) {
    if (PutInPlace(*download)) return false;
    names.push_back(download->fileName);
  }
  VersionManager::Instance().RefreshRemoteToLocal(names);
  return true;
}

}  // namespace

Routine DownloadUtils::Download(DownloadingListener& listener, Needs needs) {
  if (ContentIsPacked()) {
    VersionManager& versions = VersionManager::Instance();
    // The server may have other bundles by now than a new game's own list says.
    if (versions.ProtectMode() && !needs().value_or(FileInfos{}).empty()) versions.EndProtect();
    const auto listed = std::make_shared<std::optional<bool>>();
    versions.LoadVersionFile([listed](bool fetched) { *listed = fetched; });
    while (!*listed) co_await NextFrame{};
    if (!**listed) co_return listener.OnDownloadVersionFileFailed();
  }
  const auto files = needs();
  if (!files) co_return listener.OnDownloadResFailed();

  const auto downloads = Queue(*files);
  const auto failed = [](const auto& one) { return one->isFinished && one->result != DownloadResult::Success; };
  while (std::ranges::none_of(downloads, failed)) {
    if (std::ranges::all_of(downloads, &DownloadInfo::isFinished)) {
      if (!TakeIntoUse(downloads)) break;
      co_return listener.OnDownloadFinished();
    }
    listener.OnDownloading(MeanProgress(downloads));
    co_await NextFrame{};
  }
  listener.OnDownloadResFailed();
}

Routine DownloadUtils::DownloadRes(DownloadingListener& listener, FileInfos fileInfos) {
  return Download(listener, [fileInfos] { return LevelResVisiter::CheckNeedUpdateFile(fileInfos); });
}

Routine DownloadUtils::DownloadRes(DownloadingListener& listener, int mapId) {
  co_await Download(listener, [mapId] { return LevelResVisiter::GetMapNeedDownloadRes(mapId); });
  MapDownloadMgr::Instance().RemoveTask(std::to_string(mapId));
}

Routine DownloadUtils::DownloadRoomRes(DownloadingListener& listener, int roomId) {
  return Download(listener, [roomId] { return LevelResVisiter::GetRoomNeedDownloadRes(roomId); });
}

}  // namespace larkmoor
