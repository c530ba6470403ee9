#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <string>

#include "engine/platform/BackgroundFile.h"

namespace engine {
struct JsonResult;
}

namespace larkmoor {

struct SaveTree;

// How far the save game has come, here and on the server.
struct SaveVersions {
  uint64_t local = 0;  // counts changes
  uint64_t remoteAcknowledged = 0, remoteSent = 0;
};

enum class SaveDamage {
  None,
  Partly,  // values that can't be read are missing; the server may have them
  Mended,  // the game goes on from a moment before
  Lost     // it begins anew, unless the server has a copy
};

// Fills the tree with the text of a save, whoever has written it.
engine::JsonResult ReadSave(SaveTree& tree, std::string_view json);

// The save game on the disk: whole at any moment, and enciphered.
class SaveFile {
 public:
  explicit SaveFile(std::filesystem::path file);

  // Fills the tree with what is there. A damaged file is kept aside, and the one before it takes its place, as it does
  // when there is none. Throws, and touches nothing, if the file may well be sound but can't be read now.
  SaveDamage Read(SaveTree& tree, SaveVersions& versions) const;

  // Notes what the tree holds now; all the rest happens on another thread, at once.
  void Write(const SaveTree& tree, const SaveVersions& versions);
  bool Wait() { return file_.FlushAndWait(); }  // whether the last one is on the disk
  bool Refused() const { return file_.Refused(); }
  std::function<std::string()> LatestJson() const;  // makes that of the last Write up to now, on any thread

 private:
  struct Moment {
    std::string tree;  // as a snapshot
    SaveVersions versions;
    std::string Json() const;
  };
  std::string Text();
  void KeepPartlyRead(const std::string& text, const std::string& problem) const;

  const std::filesystem::path path_;
  std::mutex guard_;
  std::shared_ptr<const Moment> latest_;
  engine::BackgroundFile file_;  // last: it ends first and still reads the latest then
};

}  // namespace larkmoor
