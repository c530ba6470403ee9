#pragma once
#include <vector>

#include "game/config/ItemData.h"
#include "game/events/rivals/Leaderboard.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class TableView;

// The places of a board, in a window: the piece Rivals/BoardList. The player's own place stays in sight at the list's
// edge.
class BoardList : public Component {
 public:
  RECORD(BoardList)

  void Show(std::vector<Leaderboard::Row> rows, const Rivals::Tables& prizes);
  // The same, but the player's row is seen to go to its new place. `then` is called exactly once.
  void MoveTo(std::vector<Leaderboard::Row> rows, Callback<> then = {});

  void OnWake() override;

 private:
  void ShowRow(int index, const Ref<SceneObject>& cell);
  int PlayersIndex() const;

  Ref<TableView> table_;
  std::vector<Leaderboard::Row> rows_;
  const Rivals::Tables* prizes_ = nullptr;
};

// Tells what a place wins, in a bubble beside its chest.
void ShowPrizeOf(int place, const std::vector<ItemData>& items, const Ref<SceneObject>& chest);

}  // namespace larkmoor
