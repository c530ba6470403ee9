#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Asks for a rating in the store without leaving the game. No store stands behind a desktop, so the question goes to
// the log; the two steps are those that a store wants.
class GooglePlayReviewManager : public Manager<GooglePlayReviewManager> {
 public:
  void Prepare();     // ahead of time: the answer takes a frame
  bool OpenReview();  // once for each Prepare that has been answered; else false, which players needn't be told

 private:
  Routine Request();

  bool prepared_ = false;
};

}  // namespace larkmoor
