#include "game/sdk/core/GooglePlayReviewManager.h"

#include <utility>

namespace larkmoor {

void GooglePlayReviewManager::Prepare() { Start(Request()); }

Routine GooglePlayReviewManager::Request() {
  co_await NextFrame{};
  prepared_ = true;
}

bool GooglePlayReviewManager::OpenReview() {
  if (!std::exchange(prepared_, false)) {
    Log::Warning("the store's review hasn't been prepared");
    return false;
  }
  Log::Info("a store would ask for its review now");
  return true;
}

}  // namespace larkmoor
