/*
 * Replaces a file by filling a draft beside it, forcing that to the disk and renaming it over the
 * old name. Writers share one draft name and lock it; the lock lasts until the Descriptor in Write
 * closes. Failures travel through errno, so LastError has to read it before another call changes
 * it, and ReadIfThere relies on what Read leaves there.
 */
#include "engine/platform/AtomicFile.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/Log.h"

namespace engine {
namespace {

std::error_code LastError() { return {errno, std::generic_category()}; }

struct Descriptor {
  int number;
  ~Descriptor() {
    if (number >= 0) close(number);
  }
};

// Writers of the same file, also of other processes, take turns at one name beside it. So a killed one leaves no heap
// of forgotten files.
int OpenDraft(const std::filesystem::path& draft) {
  while (true) {
    // No O_TRUNC: another writer may still be filling this draft, so Write empties it only once
    // the lock is held. The mode 0600 goes with the file through the rename.
    int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0600);
    if (file < 0) return file;
    struct stat opened, named;
    // flock locks the opened file, not its name. If the writer before us renamed it while we
    // waited, the name is gone or has another inode, and writing on would destroy the finished
    // file.
    bool ours = flock(file, LOCK_EX) == 0 && fstat(file, &opened) == 0 && stat(draft.c_str(), &named) == 0 &&
                opened.st_ino == named.st_ino;
    if (ours) return file;
    close(file);  // the one before us has just renamed it
  }
}

}  // namespace

std::error_code AtomicFile::Write(const std::filesystem::path& file, std::string_view content, Old old) {
  std::error_code failure;
  // Absolute, because a bare "save.txt" has an empty parent path.
  const auto folder = std::filesystem::absolute(file).parent_path();
  std::filesystem::create_directories(folder, failure);
  if (failure) return failure;

  const auto draft = DraftOf(file);
  Descriptor out{OpenDraft(draft)};
  if (out.number < 0 || ftruncate(out.number, 0) != 0) return LastError();
  while (!content.empty()) {
    ssize_t count = write(out.number, content.data(), content.size());
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) {
      failure = LastError();
      unlink(draft.c_str());  // on a full disk every byte counts
      return failure;
    }
    content.remove_prefix(count);
  }
  // Before the rename, or a power cut could leave the file's name on content that never reached
  // the disk.
  if (fsync(out.number) != 0) return LastError();
  if (old == Old::Kept) {
    std::error_code ignored;  // the first content has none before it
    std::filesystem::remove(PreviousOf(file), ignored);
    // A second name for the old content, which the rename below leaves alone; `file` itself never
    // goes missing.
    std::filesystem::create_hard_link(file, PreviousOf(file), ignored);
  }
  if (rename(draft.c_str(), file.c_str()) != 0) return LastError();
  // The rename changes the folder, so that is synced as well; a failure here isn't reported.
  Descriptor parent{open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
  if (parent.number >= 0) fsync(parent.number);
  return {};
}

std::optional<std::string> AtomicFile::Read(const std::filesystem::path& file) {
  Descriptor in{open(file.c_str(), O_RDONLY | O_CLOEXEC)};
  struct stat about;
  if (in.number < 0 || fstat(in.number, &about) != 0 || !S_ISREG(about.st_mode)) return {};
  std::string content(about.st_size, '\0');
  size_t length = 0;
  while (length < content.size()) {
    ssize_t count = read(in.number, content.data() + length, content.size() - length);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) return {};
    if (count == 0) break;
    length += count;
  }
  content.resize(length);
  return content;
}

std::optional<std::string> AtomicFile::ReadIfThere(const std::filesystem::path& file) {
  errno = EINVAL;  // for what is there, but is no file
  auto content = Read(file);
  // ENOTDIR: a part of the path is no folder, so nothing can be there.
  if (content || errno == ENOENT || errno == ENOTDIR) return content;
  throw std::runtime_error(file.string() + " can't be read: " + LastError().message());
}

void AtomicFile::KeepAside(const std::filesystem::path& file) {
  std::filesystem::path aside;
  // Takes the first free number, since rename would replace an older file: with 1 and 2 there, it
  // is 3.
  for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number) {
    aside = file;
    aside += ".damaged-" + std::to_string(number);
  }
  std::error_code failure;
  std::filesystem::rename(file, aside, failure);
  Log::Warning(file.string() + " is damaged; " +
               (failure ? "it can't be moved: " + failure.message() : "it is now " + aside.filename().string()));
}

}  // namespace engine
