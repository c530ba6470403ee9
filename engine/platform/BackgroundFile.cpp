/*
 * Writes a file on its own thread whenever the count of changes is ahead of the count written.
 * Changes are gathered for half a second, or ten after a failure, unless a flush or the destructor
 * cuts that short. The guard is released during the write, so changes made meanwhile are counted
 * and lead to another round.
 */
#include "engine/platform/BackgroundFile.h"

#include "engine/core/Log.h"

using namespace std::chrono_literals;

namespace engine {

// The thread starts here, so thread_ has to stay the last member: Run uses all the others.
BackgroundFile::BackgroundFile(std::filesystem::path file, std::function<std::string()> content, AtomicFile::Old old)
    : file_(std::move(file)), content_(std::move(content)), old_(old), thread_([this] { Run(); }) {}

BackgroundFile::~BackgroundFile() {
  {
    std::lock_guard lock(guard_);
    stop_ = true;
  }
  wake_.notify_all();
  thread_.join();
}

void BackgroundFile::Changed() {
  std::lock_guard lock(guard_);
  // Only the first unwritten change needs to wake the thread: at 5 and 5 it does, at 6 and 5 the
  // thread is already busy.
  if (changes_++ == written_) wake_.notify_all();
}

void BackgroundFile::Flush() {
  {
    std::lock_guard lock(guard_);
    hurry_ = changes_ != written_;
  }
  wake_.notify_all();
}

bool BackgroundFile::FlushAndWait() {
  std::unique_lock lock(guard_);
  if (changes_ == written_) return true;
  // If an attempt at 5 is under way, this waits for 6, as that attempt may have read older
  // content. The caller must not hold a lock that `content_` takes, or neither side gets on.
  const uint64_t wanted = ++changes_;  // asks for an attempt that begins after now
  hurry_ = true;
  wake_.notify_all();
  tried_.wait(lock, [&] { return attempted_ >= wanted; });
  return written_ >= wanted;
}

void BackgroundFile::Run() {
  std::unique_lock lock(guard_);
  while (true) {
    wake_.wait(lock, [&] { return stop_ || changes_ != written_; });
    if (changes_ == written_) return;
    wake_.wait_for(lock, refused_ ? 10s : 500ms, [&] { return stop_ || hurry_; });
    hurry_ = false;
    // Taken before `content_` runs, so a change during the write stays outstanding. The state has
    // to be changed before Changed is called.
    const uint64_t target = changes_;
    lock.unlock();
    const auto failure = AtomicFile::Write(file_, content_(), old_);
    lock.lock();
    attempted_ = target;
    if (!failure) written_ = target;
    if (failure && !refused_) Log::Warning("can't write " + file_.string() + ": " + failure.message());
    refused_ = bool(failure);
    tried_.notify_all();
    // Leaving the game gets one last try; after a success the loop ends above once nothing is
    // outstanding.
    if (stop_ && failure) return;
  }
}

}  // namespace engine
