#pragma once
#include <list>
#include <map>
#include <optional>
#include <vector>

#include "game/core/Manager.h"
#include "game/sdk/downloads/DownloadInfo.h"
#include "game/sdk/network/HttpExchange.h"

namespace larkmoor {

// The queue of files to fetch from the resource server. Each record ends exactly once, and never inside the call that
// made it: also one that is aborted, has no server, or whose name could lead out of the download folder. Records of the
// same file share one transfer.
//
//   DownloadManager::Instance().DownloadInSeconds("rooms/room3.ab", md5, {this, &Lobby::OnArrived});
class DownloadManager : public Manager<DownloadManager> {
 public:
  using Files = std::map<std::string, std::string>;  // md5 by name

  // A bundle of the server's list.
  Download DownloadInSeconds(std::string filename, std::string md5, DownloadInfo::OnComplete onComplete = {});
  // One of several that fit only each other: it comes into use by PutInPlace, once all of them are there.
  Download DownloadAside(std::string filename, std::string md5);
  // A bundle of an event: "ui_Easter_v2_MD5.ab" arrives as "ui/Easter.ab".
  Download DownloadInSeconds(const std::string& directoryName, const std::string& fileNameWithMd5,
                             ActivityResType resType, DownloadInfo::OnComplete onComplete);
  // A file of any folder of the server.
  Download DownloadInSeconds(const std::string& directoryName, std::string filename, std::string md5,
                             DownloadInfo::OnComplete onComplete, DownloadInfo::OnProgress onProgressChange);

  // They end with ForceAbort. What has arrived of them is kept for the next time.
  void AbortDownloadTask(const std::string& fileName);
  void AbortAllDownloadTask();

  void SetMaxDownloadsCount(int count) { maxDownloads_ = count; }

  static Files FiterUpdateFiles(Files files);  // those that the download folder lacks, or has with another md5

  void OnUpdate() override;

 private:
  struct DownloadingTask {
    std::vector<std::shared_ptr<DownloadInfo>> records;  // the transfer fills the first
    RoutineHandle transfer;
    std::optional<DownloadResult> outcome;  // the records hear of it in the next update
    DownloadInfo& Info() const { return *records.front(); }
  };

  Download Add(DownloadInfo info);
  Routine Try(DownloadingTask& task);
  void FinishDownloadTask(const DownloadingTask& task);

  int maxDownloads_ = 4;
  std::list<DownloadingTask> tasks_;  // in the order of their turns
  HttpExchange server_;
};

}  // namespace larkmoor
