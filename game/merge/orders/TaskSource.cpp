/*
 * Finds the first registered source whose board type is the one MergeManager has now; null without
 * a match.
 */
#include "game/merge/orders/TaskSource.h"

#include "game/merge/board/MergeManager.h"

namespace larkmoor {

const TaskSource* TaskSource::Current() {
  for (const TaskSource& source : Registered<TaskSource>()) {
    if (source.board == MergeManager::Instance().boardType()) return &source;
  }
  return nullptr;
}

}  // namespace larkmoor
