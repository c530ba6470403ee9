#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/core/Callback.h"

namespace larkmoor {

enum class DownloadResult { Unknown = -1, Success, Failed, TimeOut, ServerUnreachable, Md5Error, ForceAbort };
enum class ActivityResType { Non = -1, Activity, Bundle };

// One file on its way from the server. With Success it lies whole at `savePath` and has its md5; until then, whatever
// lay there stays as it was.
struct DownloadInfo {
  using OnComplete = engine::Callback<const DownloadInfo&>;
  using OnProgress = engine::Callback<int64_t /*downloaded*/, int64_t /*of*/>;

  std::string fileName;  // below the download folder
  std::string fileMd5;
  std::string url;
  OnComplete onComplete;
  OnProgress onProgressChange;

  bool aside = false;  // with Success, too, it stays at `tempPath`: see PutInPlace

  std::filesystem::path savePath, tempPath;  // empty if the name was refused
  int64_t downloadSize = 0, downloadedSize = 0;
  int retry = 3;           // tries that are left after this one
  float currProgress = 0;  // 0 to 1
  bool isFinished = false;
  DownloadResult result = DownloadResult::Unknown;
};

using Download = std::shared_ptr<const DownloadInfo>;

std::error_code PutInPlace(const DownloadInfo& info);  // gives a file that is whole its name, and so into use

}  // namespace larkmoor
