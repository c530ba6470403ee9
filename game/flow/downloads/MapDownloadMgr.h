#pragma once
#include <map>
#include <vector>

#include "game/core/Manager.h"
#include "game/sdk/downloads/DownloadInfo.h"

namespace larkmoor {

float MeanProgress(const std::vector<Download>& downloads);  // 0 to 1

// Small signs with a bar for downloads that no window shows. Each goes when its downloads have ended.
class MapDownloadMgr : public Manager<MapDownloadMgr> {
 public:
  void AddTask(const std::string& tag, std::vector<Download> tasks, Callback<float> onProgress = {});  // one a tag
  void RemoveTask(const std::string& tag);

 private:
  Routine Show(std::string tag, Ref<SceneObject> sign, std::vector<Download> tasks, Callback<float> onProgress);

  Ref<SceneObject> content_;
  std::map<std::string, Ref<SceneObject>> signs_;
};

}  // namespace larkmoor
