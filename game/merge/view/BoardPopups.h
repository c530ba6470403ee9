#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class MergeBoard;

// What pops up at a cell: its video offer, a refill, or the way from the pad to the epic orders. One at a time, until
// something else on the board is touched.
class BoardPopups {
 public:
  explicit BoardPopups(MergeBoard& board) : board_(board) {}

  void ShowFor(int index);           // the offer that runs on this cell, if there is one
  void ShowRechargeView(int index);  // of a dry producer, unless a better offer is shown
  void Hide();

  void ShowEpicTaskBubble(int index);
  Ref<SceneObject> PadEntress() const;  // its button
  void OnShowEpicTaskBubbleClick();

  // A producer has given its last charge: the bundle of its line is offered, and after that a double recharge.
  void ShowBuildingBundle(int index, int id);

  void Listen();

 private:
  void Place(SceneObject& popup, int index);
  void OfferDoubleRecharge(int index, int id);

  MergeBoard& board_;
};

}  // namespace larkmoor
