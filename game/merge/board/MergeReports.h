#pragma once
#include "game/config/MergeTables.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

// The shapes in which the board reports on its items.
namespace larkmoor::MergeReports {

inline MergeEventArgs::Item Of(const MergeItem& row) { return {row.In_ine, row.Level}; }

inline void Changed(MergeEventType type, const MergeItem& row, ReportExtras extras = {}) {
  LarkmoorBiManager::SendMergeEvent({.type = type, .a = Of(row), .isChange = true, .extras = std::move(extras)});
}

inline void Moved(MergeEventType type, const MergeItem& row, const char* from, const char* to) {
  LarkmoorBiManager::SendMergeEvent({.type = type, .a = Of(row), .extras = {{"from", from}, {"to", to}}});
}

}  // namespace larkmoor::MergeReports
