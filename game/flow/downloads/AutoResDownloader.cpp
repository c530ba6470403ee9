/*
 * Loads what a room needs ahead of time, with two routines. One polls the current room and queues
 * the files it lacks, the other takes files from that queue one after another. Ending the work
 * empties both the queue and the set of rooms already asked for, so the next start looks at the
 * current room afresh.
 */
#include "game/flow/downloads/AutoResDownloader.h"

#include "game/core/Format.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/downloads/DownloadManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"

namespace larkmoor {
namespace {

constexpr double SecondsBetweenPolls = 5;

}  // namespace

int DownloadRecorder::GetDownloadTime(const std::string& key) const {
  const auto start = started_.find(key);
  // Both times are cut to whole seconds before they are subtracted: from 10.9 to 12.1 counts as 2.
  return start == started_.end() ? 0 : int(GameClock().Time()) - start->second;
}

int DownloadRecorder::End(const std::string& key) {
  const int seconds = GetDownloadTime(key);
  started_.erase(key);
  return seconds;
}

void SingleResDownloader::StartWork() {
  if (!worker_.Running()) worker_ = Start(Work());
}

void SingleResDownloader::EndWork() {
  worker_.Stop();
  waiting_.clear();
}

Routine SingleResDownloader::Work() {
  while (true) {
    co_await Until{[this] { return !waiting_.empty() && APIManager::Instance().HasNetwork(); }};
    // A copy, because the entry is popped before it may be pushed again. The reference to the file
    // points into the copy, so it outlasts the wait even if EndWork clears the queue.
    Info info = waiting_.front();
    const FileInfo& file = info.fileInfo;
    recorder_.Start(file.key);
    const Download download =
        DownloadManager::Instance().DownloadInSeconds(file.key, file.md5, VersionManager::RecordDownload);
    co_await Until{[&download] { return download->isFinished; }};

    const bool success = download->result == DownloadResult::Success;
    Log::Info(Format("in the background, {0} {1} after {2} s", file.key, success ? "arrived" : "failed",
                     recorder_.End(file.key)));
    waiting_.pop_front();
    // The count is tested before it is lowered: 3, 2 and 1 each give another turn, 0 doesn't, so a
    // file that keeps failing is tried four times.
    if (!success && info.tryTimes-- > 0) waiting_.push_back(info);
  }
}

void AutoResDownloader::StartWork() {
  if (StopAutoDownload) return;
  downloader_->StartWork();
  if (!poll_.Running()) poll_ = Start(Poll());
}

void AutoResDownloader::EndWork() {
  if (StopAutoDownload) return;
  downloader_->EndWork();
  poll_.Stop();
  queuedRooms_.clear();
}

Routine AutoResDownloader::Poll() {
  while (true) {
    const int roomId = HomeSave().currentRoom;
    // The mode is checked first, so a room entered offline isn't marked as queued and gets its
    // turn once the mode is off.
    if (!VersionManager::Instance().OfflineMode && queuedRooms_.insert(roomId).second) {
      for (FileInfo& file : LevelResVisiter::GetRoomNeedDownloadRes(roomId).value_or(FileInfos{}))
        downloader_->AddDownloadRes(std::move(file));
    }
    co_await Seconds{SecondsBetweenPolls};
  }
}

}  // namespace larkmoor
