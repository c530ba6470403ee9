#pragma once
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>

#include "engine/platform/BackgroundFile.h"

namespace larkmoor {

struct SaveTree;

// How far the save game has come, here and on the server.
struct SaveVersions {
  uint64_t local = 0;  // counts changes
  uint64_t remoteAcknowledged = 0, remoteSent = 0;
};

// The save game on the disk: whole at any moment, and enciphered.
class SaveFile {
 public:
  explicit SaveFile(std::filesystem::path file);

  // Fills the tree with what is there. A damaged file is kept aside, and leaves the tree and its versions as they are.
  void Read(SaveTree& tree, SaveVersions& versions) const;

  // Notes what the tree holds now; all the rest happens on another thread, at once.
  void Write(const SaveTree& tree, const SaveVersions& versions);
  bool Wait() { return file_.FlushAndWait(); }  // whether the last one is on the disk

 private:
  struct Moment {
    std::string tree;  // as a snapshot
    SaveVersions versions;
  };
  std::string Text();

  const std::filesystem::path path_;
  std::mutex guard_;
  std::shared_ptr<const Moment> latest_;
  engine::BackgroundFile file_;  // last: it ends first and still reads the latest then
};

}  // namespace larkmoor
