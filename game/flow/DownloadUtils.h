#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Hears how a download goes.
class DownloadingListener {
 public:
  virtual void Prepare2Download(bool isDownloadingStarter) = 0;
  virtual void OnDownloadVersionFileFailed() = 0;
  virtual void OnDownloadResFailed() = 0;
  virtual void OnDownloadFinished() = 0;
  virtual void OnDownloading(float rate) = 0;

 protected:
  ~DownloadingListener() = default;
};

// Not open yet: fetches what a map needs. Everything comes with the game.
namespace DownloadUtils {

inline Routine DownloadRes(DownloadingListener& listener, int /*mapId*/) {
  listener.OnDownloadFinished();
  co_return;
}

}  // namespace DownloadUtils
}  // namespace larkmoor
