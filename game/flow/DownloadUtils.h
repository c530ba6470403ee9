#pragma once
#include "game/core/Manager.h"
#include "game/flow/LevelResVisiter.h"

namespace larkmoor {

// Hears how a download goes: its progress once a frame, and then one of the three ends.
class DownloadingListener {
 public:
  virtual void Prepare2Download(bool /*isDownloadingStarter*/) {}  // for the listener's own use
  virtual void OnDownloadVersionFileFailed() { OnDownloadResFailed(); }
  virtual void OnDownloadResFailed() = 0;
  virtual void OnDownloadFinished() = 0;  // at once, if nothing is needed
  virtual void OnDownloading(float rate) = 0;

 protected:
  ~DownloadingListener() = default;
};

// Routines that fetch what something needs; the listener must live as long as they run. The files come into use
// together, when the last one is there; what has arrived before a failure is kept for the next try. What has no row
// fails.
namespace DownloadUtils {

using Needs = std::function<std::optional<FileInfos>()>;  // asked once the server's list is there
Routine Download(DownloadingListener& listener, Needs needs);

Routine DownloadRes(DownloadingListener& listener, FileInfos fileInfos);
Routine DownloadRes(DownloadingListener& listener, int mapId);
Routine DownloadRoomRes(DownloadingListener& listener, int roomId);

}  // namespace DownloadUtils
}  // namespace larkmoor
