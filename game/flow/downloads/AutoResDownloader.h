#pragma once
#include <deque>
#include <map>
#include <set>

#include "game/core/Manager.h"
#include "game/flow/LevelResVisiter.h"
#include "game/sdk/downloads/DownloadInfo.h"

namespace larkmoor {

// How many whole seconds of game time downloads have taken; 0 for one that never began.
class DownloadRecorder {
 public:
  void Start(const std::string& key) { started_[key] = int(GameClock().Time()); }
  int GetDownloadTime(const std::string& key) const;
  int End(const std::string& key);

 private:
  std::map<std::string, int> started_;
};

// Fetches files one at a time, so that little of the line is taken from what the player waits for. One that fails gets
// three more turns, behind the others.
class SingleResDownloader : public Component {
 public:
  void StartWork();
  void EndWork();
  void AddDownloadRes(FileInfo fileInfo) { waiting_.push_back({std::move(fileInfo)}); }

 private:
  struct Info {
    FileInfo fileInfo;
    int tryTimes = 3;
  };
  Routine Work();

  std::deque<Info> waiting_;  // the first is on its way
  DownloadRecorder recorder_;
  RoutineHandle worker_;
};

// While it works, it fetches in the background what the player's room needs, once for each room.
class AutoResDownloader : public Manager<AutoResDownloader> {
 public:
  void StartWork();
  void EndWork();
  void InitImmediately() override { downloader_ = Object().Add<SingleResDownloader>(); }

  bool StopAutoDownload = false;  // it can't be started or ended

 private:
  Routine Poll();

  Ref<SingleResDownloader> downloader_;
  std::set<int> queuedRooms_;
  RoutineHandle poll_;
};

}  // namespace larkmoor
