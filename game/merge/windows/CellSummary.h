#pragma once

#include <optional>
#include <string>

#include "game/merge/board/CellActions.h"

namespace larkmoor {

enum class eAdReward;

// What there is to say about one cell of the current board, and what the player can do with it just now.
struct CellSummary {
  explicit CellSummary(int index);

  const MergeItem* row = nullptr;  // none for an empty cell, and for a box, which keeps its secret
  std::string description;
  int secondsLeft = 0;  // of its bubble, its activation or its recharge

  int sellFor = 0;
  CellActions::Price speedUp;
  std::string speedUpCaption, videoCaption;
  std::optional<eAdReward> video;  // where a video would do the same
  bool offersVideo = false;
  int clockMinutes = 0;  // of a chest whose clock the player can start
  bool splits = false, leadsToEpicTasks = false;

  static std::string Describe(const MergeItem& row);
  static std::string ConvertTime(int seconds);  // "45s", "05m 7s", "25h5m"
};

}  // namespace larkmoor
