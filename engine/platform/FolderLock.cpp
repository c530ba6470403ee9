/*
 * Keeps an flock on a descriptor of the folder itself for as long as the object lives, so the
 * system lets go of it even when the process dies. A second program's constructor throws Taken,
 * and its Knock can leave a word in the file "knock" there. The holder has to ask HearKnock again
 * and again; its removal of the file is the answer.
 */
#include "engine/platform/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "engine/platform/AtomicFile.h"

namespace engine {
namespace {

std::filesystem::path DoorOf(const std::filesystem::path& folder) { return folder / "knock"; }

}  // namespace

FolderLock::Taken::Taken(const std::filesystem::path& folder)
    : runtime_error("it is running already, with the folder " + folder.string()), folder(folder) {}

bool FolderLock::Taken::Knock(const std::string& word) const {
  constexpr std::chrono::milliseconds Patience{3000}, Glance{20};
  const auto door = DoorOf(folder);
  if (AtomicFile::Write(door, word)) return false;
  const auto end = std::chrono::steady_clock::now() + Patience;
  while (std::filesystem::exists(door) && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(Glance);
  // remove gives false when the file is gone already, so the holder has taken the word. After the
  // wait has run out, it withdraws the word.
  return !std::filesystem::remove(door);
}

std::optional<std::string> FolderLock::HearKnock() const {
  auto word = AtomicFile::Read(DoorOf(folder_));
  if (word) std::filesystem::remove(DoorOf(folder_));
  return word;
}

FolderLock::FolderLock(const std::filesystem::path& folder) : folder_(folder) {
  std::error_code ignored;  // where there is no folder, nobody can write into it either
  std::filesystem::create_directories(folder, ignored);
  descriptor_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (descriptor_ < 0 || flock(descriptor_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  close(descriptor_);
  throw Taken(folder);
}

FolderLock::~FolderLock() {
  if (descriptor_ >= 0) close(descriptor_);
}

}  // namespace engine
