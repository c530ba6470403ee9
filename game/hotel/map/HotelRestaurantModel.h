#pragma once
#include <algorithm>
#include <map>

#include "game/config/WorldTables.h"
#include "game/flow/DownloadUtils.h"
#include "game/hotel/map/HotelMapModel.h"

namespace larkmoor {

using RestaurantDownloadingListener = DownloadingListener;

// One hotel of the world map, and who wants to hear of its download.
class HotelRestaurantModel {
 public:
  explicit HotelRestaurantModel(const HotelWorldMapConfig& config) : StaticData(config) {}

  bool IsComingSoon() const { return !StaticData.IsInGame; }
  bool IsUnlocked() const { return HotelMapModel::Instance().IsUnlock(StaticData.MapId); }

  void AddDownloadingListener(RestaurantDownloadingListener& listener) {
    if (std::ranges::count(listeners_, &listener) == 0) listeners_.push_back(&listener);
  }
  void RemoveDownloadingListener(RestaurantDownloadingListener& listener) { std::erase(listeners_, &listener); }
  const std::vector<RestaurantDownloadingListener*>& DownloadingListeners() const { return listeners_; }

  // Adds what the map lacks, with or without its rooms, to a list of md5 by bundle. What is in the list stays.
  static void MergeNeedDownloadFiles(int mapId, std::map<std::string, std::string>& files,
                                     bool onlyDownloadGameSceneRes) {
    using namespace LevelResVisiter;
    const auto needed = onlyDownloadGameSceneRes ? CheckNeedUpdateFile({MapBundle(mapId)})
                                                 : GetMapNeedDownloadRes(mapId).value_or(FileInfos{});
    for (const FileInfo& file : needed) files.emplace(file.key, file.md5);
  }

  const HotelWorldMapConfig& StaticData;

 private:
  std::vector<RestaurantDownloadingListener*> listeners_;
};

}  // namespace larkmoor
