#include "game/sdk/downloads/DownloadManager.h"

#include <algorithm>

#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/downloads/BreakPointDownloader.h"

namespace larkmoor {
namespace {

std::string WithSlashes(std::string name) {
  std::ranges::replace(name, '\\', '/');
  return name;
}

// Takes the last of the parts that "_" separates.
std::string TakeLast(std::string& name) {
  const size_t separator = name.rfind('_');
  std::string last = name.substr(separator + 1);
  name.resize(separator == name.npos ? 0 : separator);
  return last;
}

}  // namespace

Download DownloadManager::DownloadInSeconds(std::string filename, std::string md5,
                                            DownloadInfo::OnComplete onComplete) {
  filename = WithSlashes(std::move(filename));
  return Add({filename, std::move(md5), VersionManager::Instance().GetRemoteAssetBundleUrl(filename), onComplete});
}

Download DownloadManager::DownloadAside(std::string filename, std::string md5) {
  filename = WithSlashes(std::move(filename));
  const std::string url = VersionManager::Instance().GetRemoteAssetBundleUrl(filename);
  return Add({.fileName = filename, .fileMd5 = std::move(md5), .url = url, .aside = true});
}

Download DownloadManager::DownloadInSeconds(const std::string& directoryName, const std::string& fileNameWithMd5,
                                            ActivityResType resType, DownloadInfo::OnComplete onComplete) {
  std::string name = fileNameWithMd5.substr(0, fileNameWithMd5.rfind('.'));
  const std::string md5 = TakeLast(name);
  TakeLast(name);  // its version is the event's to note
  std::ranges::replace(name, '_', '/');
  const std::string folder = (resType == ActivityResType::Bundle ? "bundles/" : "activities/") + directoryName;
  const bool known = resType != ActivityResType::Non && !name.empty();
  return Add({name + ".ab", md5, known ? FilePathTools::GetUrl(folder + "/" + fileNameWithMd5) : "", onComplete});
}

Download DownloadManager::DownloadInSeconds(const std::string& directoryName, std::string filename, std::string md5,
                                            DownloadInfo::OnComplete onComplete,
                                            DownloadInfo::OnProgress onProgressChange) {
  filename = WithSlashes(std::move(filename));
  const std::string url = FilePathTools::GetUrl(directoryName + "/" + filename);
  return Add({filename, std::move(md5), url, onComplete, onProgressChange});
}

Download DownloadManager::Add(DownloadInfo info) {
  const auto record = std::make_shared<DownloadInfo>(std::move(info));
  record->fileMd5 = std::string(CommonUtils::Trimmed(record->fileMd5));
  const auto file = FilePathTools::GetDownloadPath(record->fileName);
  const auto partial = file ? FilePathTools::GetDownloadPath(record->fileName + ".temp") : std::nullopt;
  if (partial) record->savePath = *file, record->tempPath = *partial;

  const auto twin = std::ranges::find_if(tasks_, [&](const DownloadingTask& task) {
    const DownloadInfo& other = task.Info();
    return other.fileName == record->fileName && other.fileMd5 == record->fileMd5 && !task.outcome;
  });
  DownloadingTask& task = twin == tasks_.end() ? tasks_.emplace_back() : *twin;
  task.records.push_back(record);
  task.Info().aside &= record->aside;
  SetEnabled(true);
  return record;
}

void DownloadManager::OnUpdate() {
  std::list<DownloadingTask> ended;
  for (auto task = tasks_.begin(); task != tasks_.end();) {
    const DownloadInfo& info = task->Info();
    for (const auto& record : task->records) {
      record->downloadSize = info.downloadSize;
      record->downloadedSize = info.downloadedSize;
      record->currProgress = info.currProgress;
    }
    task->outcome ? ended.splice(ended.end(), tasks_, task++) : void(++task);
  }
  for (const DownloadingTask& task : ended) FinishDownloadTask(task);

  const auto runs = [](const DownloadingTask& task) { return task.transfer.Running(); };
  for (DownloadingTask& task : tasks_) {
    if (std::ranges::count_if(tasks_, runs) >= maxDownloads_) break;
    // Two versions of one file would write into the same partial one.
    const auto hasFile = [&](const auto& other) {
      return runs(other) && other.Info().fileName == task.Info().fileName;
    };
    if (!task.outcome && std::ranges::none_of(tasks_, hasFile)) task.transfer = Start(Try(task));
  }
  SetEnabled(!tasks_.empty());
}

Routine DownloadManager::Try(DownloadingTask& task) {
  DownloadInfo& info = task.Info();
  if (info.url.empty() || info.savePath.empty()) {
    task.outcome = DownloadResult::Failed;
    co_return;
  }
  BreakPointDownloader downloader(info, server_);
  co_await downloader.StartDownload();
  // A line that is slow or breaks now and then gets there in the end: only tries that bring nothing count.
  const bool counts = !downloader.GotFurther();
  if (info.result == DownloadResult::Success || (counts && info.retry == 0)) {
    task.outcome = info.result;
    co_return;
  }
  if (counts) --info.retry;
  tasks_.splice(tasks_.end(), tasks_, std::ranges::find_if(tasks_, [&](const auto& other) { return &other == &task; }));
}

void DownloadManager::FinishDownloadTask(const DownloadingTask& task) {
  const DownloadResult result = *task.outcome;
  if (result != DownloadResult::Success && result != DownloadResult::ForceAbort)
    Log::Warning(Format("can not download : {0}", task.Info().fileName));
  for (const auto& record : task.records) {
    record->result = result;
    record->isFinished = true;
    Guarded("the end of a download", [&] { record->onComplete(*record); });
  }
}

void DownloadManager::AbortDownloadTask(const std::string& fileName) {
  for (DownloadingTask& task : tasks_) {
    DownloadInfo& info = task.Info();
    if (info.fileName != fileName || task.outcome) continue;
    if (task.transfer.Running())
      BIManager::SendCommonGameEvent(CommonGameEventType::HeadFileAbort, {fileName, 0, info.retry});
    task.transfer.Stop();
    task.outcome = DownloadResult::ForceAbort;
  }
}

void DownloadManager::AbortAllDownloadTask() {
  for (const DownloadingTask& task : tasks_) AbortDownloadTask(task.Info().fileName);
}

DownloadManager::Files DownloadManager::FiterUpdateFiles(Files files) {
  std::erase_if(files, [](const auto& entry) {
    const auto file = FilePathTools::GetDownloadPath(entry.first);
    const std::string md5 = file ? AssetUtils::BuildFileMd5(*file) : "";
    return !md5.empty() && md5 == CommonUtils::Trimmed(entry.second);
  });
  return files;
}

}  // namespace larkmoor
