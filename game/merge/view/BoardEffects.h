#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

class MergeBoard;
class MergeBoardItem;
struct MergeBadge;

// How the board shows what has happened in the model: movements, sparks and sounds. Nothing depends on them.
class BoardEffects {
 public:
  explicit BoardEffects(MergeBoard& board) : board_(board) {}

  void Listen();
  void Arrive(MergeBoardItem& view, int from, RefreshItemSource source, MergeItemStatus before);
  void PlayMergeActivityAddAnimation(int index);  // what the merge counts for the events that are on

 private:
  void Burst(std::string_view particles, int index);
  void Sound(const std::string& name);  // several boxes that open together are heard once
  void Fly(MergeBoardItem& view, engine::Vec2 from);
  void Used(int index);
  void Sold(int index);
  void PlayTimeSpeedAnimation(int index);
  void ShowBadge(int index, const MergeBadge& badge, int count, float delay);

  MergeBoard& board_;
  std::string lastSound_;
  int64_t lastSoundIn_ = -1;
};

}  // namespace larkmoor
