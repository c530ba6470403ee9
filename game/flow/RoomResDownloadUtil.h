#pragma once
#include <map>

#include "game/flow/DownloadUtils.h"

namespace larkmoor {

// Fetches rooms whether or not the screen that asked stays: one download for each room, and all who asked hear of it.
class RoomResDownloadUtil : public Manager<RoomResDownloadUtil> {
 public:
  void StartDownload(int roomId, Callback<float /*part*/> onDownloading = {}, Callback<bool /*success*/> onFinish = {});
  // If so, the callbacks hear of it from now on.
  bool IsRoomDownloading(int roomId, Callback<float> onDownloading = {}, Callback<bool> onFinish = {});

 private:
  struct DownloadItem final : DownloadingListener {
    void OnDownloading(float rate) override { onDownloading(rate); }
    void OnDownloadFinished() override { success = true; }
    void OnDownloadResFailed() override {}

    Signal<float> onDownloading;
    Signal<bool> onFinish;
    bool success = false;
  };
  Routine Run(int roomId);

  std::map<int, DownloadItem> downloading_;
};

}  // namespace larkmoor
