#pragma once
#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <mutex>
#include <string>
#include <thread>

#include "engine/platform/AtomicFile.h"

namespace engine {

// Keeps a file up to date with a part of the game's state. A thread of its own writes it, so that no frame waits for
// the disk. While the disk refuses, it warns once and tries again.
class BackgroundFile {
 public:
  // `content` gives the whole text to write. It runs on the file's own thread: guard what it reads.
  BackgroundFile(std::filesystem::path file, std::function<std::string()> content,
                 AtomicFile::Old old = AtomicFile::Old::Dropped);
  ~BackgroundFile();  // writes what is left first

  void Changed();                            // on the disk within a second
  void Flush();                              // at once, without waiting
  bool FlushAndWait();                       // for leaving the game; whether it is on the disk now
  bool Refused() const { return refused_; }  // the last attempt has failed

 private:
  void Run();

  const std::filesystem::path file_;
  const std::function<std::string()> content_;
  const AtomicFile::Old old_;
  std::mutex guard_;
  std::condition_variable wake_, tried_;
  uint64_t changes_ = 0, written_ = 0, attempted_ = 0;  // counts of changes
  bool hurry_ = false, stop_ = false;
  std::atomic<bool> refused_ = false;
  std::thread thread_;
};

}  // namespace engine
