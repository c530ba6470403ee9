#pragma once
#include "game/merge/board/BoardKind.h"

namespace larkmoor {

class MergeBoard;

// The small signs on items: an order wants this one; the pad has news; tap this producer.
class BoardMarks {
 public:
  explicit BoardMarks(MergeBoard& board) : board_(board) {}

  void RefreshTask();  // all of them; TASK_REFRESH does it, too
  void SetPadNewStatus();

  void Listen();
  void CellChanged(int index);

 private:
  void RefreshGridState(int index);
  void ShowTapImages();

  MergeBoard& board_;
  BoardKind::Demands wanted_;
};

}  // namespace larkmoor
