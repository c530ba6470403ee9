#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/platform/BackgroundFile.h"

namespace engine {

struct Notice {
  int id = 0;
  int64_t time = 0;  // Unix time in seconds
  std::string title, text;

  bool operator==(const Notice&) const = default;
};

// Notices for the player's desktop at a set time, kept over restarts.
class Notices {
 public:
  static Notices& Shared();  // the game's own, in Device::DataFolder()
  explicit Notices(std::filesystem::path file);

  void Schedule(Notice notice);  // takes the place of one with the same id
  void Cancel(int id);
  void CancelAll();
  static bool CanBeSeen();                       // the desktop has a way to show them
  void SetMuted(bool muted) { muted_ = muted; }  // what falls due then passes unseen
  std::vector<Notice> List() const;              // the next one first

  // Shows what is due, on the desktop if there is one. Call it every second or so, also while minimised. What fell due
  // before the first call is dropped: the player is here already.
  void Update(int64_t unixSeconds);
  int64_t ShownAt() const { return shownAt_; }  // the time of the last one; 0: none since the start

 private:
  std::string Text() const;

  mutable std::mutex guard_;
  std::map<int, Notice> notices_;
  bool running_ = false, muted_ = false;
  int64_t shownAt_ = 0;
  BackgroundFile file_;  // last: it ends first and still reads the notices then
};

}  // namespace engine
