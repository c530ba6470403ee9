/*
 * Keeps a locked list of work that other threads add to and RunPosted empties, running it in
 * order.
 */
#include "engine/core/MainThread.h"

#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Log.h"

namespace engine {
namespace {

std::mutex guard;
std::vector<std::function<void()>> posted;
const std::thread::id mainThread = std::this_thread::get_id();  // static initialisation runs on it

}  // namespace

void PostToMain(std::function<void()> work) {
  std::lock_guard lock(guard);
  posted.push_back(std::move(work));
}

void RunPosted() {
  // Taken out under the lock but run without it, so that work may post more; that waits for the
  // next RunPosted.
  std::vector<std::function<void()>> taken;
  {
    std::lock_guard lock(guard);
    taken.swap(posted);
  }
  for (auto& work : taken) Guarded("posted work", work);
}

bool OnMainThread() { return std::this_thread::get_id() == mainThread; }

}  // namespace engine
