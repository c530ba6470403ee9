#pragma once
#include <functional>

namespace engine {

// The one way into the game from other threads: `work` runs on the main thread, in the order of posting, early in the
// next frame. Nothing posted is ever dropped while the program runs.
void PostToMain(std::function<void()> work);

// Runs what has been posted up to now (the frame loop's part).
void RunPosted();

bool OnMainThread();

}  // namespace engine
