#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"

namespace larkmoor {

struct FileInfo {
  std::string group, key;  // the bundle's name is its key
  std::string md5;
};
using FileInfos = std::vector<FileInfo>;

// Which bundles a room, a map or a world still needs: those that the device lacks, or that are newer on the server.
// None for an id without a row. A game that runs from the sources needs nothing.
namespace LevelResVisiter {

std::optional<FileInfos> GetRoomNeedDownloadRes(int roomId);  // with its hotel, whose upgrades the home shows
std::optional<FileInfos> GetMapNeedDownloadRes(int mapId);    // with its rooms
std::optional<FileInfos> GetWorldNeedDownloadRes(int worldId);
FileInfos GetSharedNeedDownloadRes();  // what every scene uses

// Those of these that are needed, each once and with the md5 that it should have.
FileInfos CheckNeedUpdateFile(const FileInfos& bundles);
FileInfo MapBundle(int mapId);

bool IsRoomResReady(int roomId);
bool IsMapResReady(int mapId);
inline bool TryShowHomeLackRes(int roomId) { return !IsRoomResReady(roomId); }  // the caller tells the player
bool HasMapScene(int mapId);                                                    // in whatever version

// Tells that a download has failed. With `retry` it offers another try; `giveUp` is called if there is to be none.
void TipDownLoadError(engine::Callback<> retry = {}, engine::Callback<> giveUp = {});

}  // namespace LevelResVisiter
}  // namespace larkmoor
