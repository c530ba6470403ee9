#include "game/flow/LevelResVisiter.h"

#include <algorithm>

#include "engine/assets/GameContent.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/core/TableManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/ui/Dialogs.h"

namespace larkmoor::LevelResVisiter {
namespace {

constexpr int NoPictures = 999999;  // the RoomRes_id of a room that is still to be drawn

FileInfo BundleOf(const std::string& group, int number) {
  return {group, AssetConfigController::Instance().BundleOf(group, number)};
}

bool IsReady(const std::optional<FileInfos>& needed) { return needed && needed->empty(); }

}  // namespace

FileInfo MapBundle(int mapId) { return BundleOf("MapRes", mapId); }

FileInfos CheckNeedUpdateFile(const FileInfos& bundles) {
  FileInfos needed;
  if (!ContentIsPacked()) return needed;
  for (const FileInfo& bundle : bundles) {
    for (const auto& [name, md5] : VersionManager::Instance().GetUpdateFilesDict(bundle.group, bundle.key)) {
      if (std::ranges::count(needed, name, &FileInfo::key) == 0) needed.push_back({bundle.group, name, md5});
    }
  }
  return needed;
}

std::optional<FileInfos> GetRoomNeedDownloadRes(int roomId) {
  const auto rooms = TableManager::GetTable<TableRoom>();
  const auto room = std::ranges::find(rooms, roomId, &TableRoom::id);
  if (room == rooms.end() || room->RoomRes_id == NoPictures) return {};
  return CheckNeedUpdateFile({BundleOf("HomeRes", room->RoomRes_id), MapBundle(room->mapId)});
}

std::optional<FileInfos> GetMapNeedDownloadRes(int mapId) {
  if (!HotelConfigManager::Instance().GetMapConfig(mapId)) return {};
  FileInfos bundles{MapBundle(mapId)};
  for (const TableRoom& room : TableManager::GetTable<TableRoom>()) {
    if (room.mapId == mapId) bundles.push_back(BundleOf("HomeRes", room.RoomRes_id));
  }
  return CheckNeedUpdateFile(bundles);
}

std::optional<FileInfos> GetWorldNeedDownloadRes(int worldId) {
  if (!HotelConfigManager::Instance().HotelWorldConfigs.Find(worldId)) return {};
  return CheckNeedUpdateFile({BundleOf("WorldRes", worldId)});
}

FileInfos GetSharedNeedDownloadRes() {
  FileInfos groups;
  for (const BundleGroup& group : AssetConfigController::Instance().Groups) {
    if (group.UpdateWholeAB) groups.push_back({group.GroupName});
  }
  return CheckNeedUpdateFile(groups);
}

bool IsRoomResReady(int roomId) { return IsReady(GetRoomNeedDownloadRes(roomId)); }
bool IsMapResReady(int mapId) { return IsReady(GetMapNeedDownloadRes(mapId)); }

bool HasMapScene(int mapId) {
  const auto isHere = [](const FileInfo& bundle) { return FilePathTools::IsFileExists(bundle.key); };
  return std::ranges::all_of(CheckNeedUpdateFile({MapBundle(mapId)}), isHere);
}

void TipDownLoadError(Callback<> retry, Callback<> giveUp) {
  const bool offline = !APIManager::Instance().HasNetwork() || VersionManager::Instance().OfflineMode;
  CommonUtils::OpenCommonConfirmWindow({.DescString = offline ? "UI_no_internet_tips"
                                                      : retry ? "UI_download_resources_error"
                                                              : "UI_download_failed",
                                        .OKCallback = retry ? retry : giveUp,
                                        .OKButtonText = retry ? "UI_button_retry_text" : "UI_button_ok",
                                        .HasCancelButton = bool(retry),
                                        .CancelCallback = giveUp,
                                        .CancelButtonText = "UI_download_later",
                                        .HasCloseButton = false,
                                        .IsLockSystemBack = true,  // somebody waits for the answer
                                        .IsHighSortingOrder = true});
}

}  // namespace larkmoor::LevelResVisiter
