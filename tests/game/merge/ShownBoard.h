/*
 * Starts the game headless, at a fixed time and from a cleared save, and covers cells 10 to 49
 * with assorted items. Open comes before Board or Point, since both dereference the board's view.
 * Point turns a cell index into the canvas position for the mouse.
 */
#pragma once
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelEnergyModel.h"
#include "tests/game/Program.h"

namespace larkmoor {

// The game with a board in the middle of play: every kind of cell, and hardly an empty one.
struct ShownBoard : Program {
  MergeManager& merge = MergeManager::Instance();
  Input& mouse = app.world.input;

  ShownBoard() : Program({.headless = true, .now = 1'800'000'000'000}) {
    // Cleared first, or it would wipe out the energy and the items set below.
    StorageManager::Instance().Clear();
    HotelEnergyModel::Instance().SetEnergy(900);
    constexpr int Things[] = {30204, 31201, 31201, 31402, 31402, 30404, 31501,
                              31501, 31603, 10102, 31203, 30504, 10202};
    // The 13 ids repeat: cell 27 gets Things[1], as 27 % 13 is 1, and is the one bubble. Cells 10,
    // 20, 30 and 40 are locked.
    for (int index = 10; index < 50; ++index) {
      const MergeItemStatus state = index % 10 == 0 ? MergeItemStatus::locked
                                    : index == 27   ? MergeItemStatus::bubble
                                                    : MergeItemStatus::open;
      merge.SetNewBoardItem(index, Things[index % std::size(Things)], state, RefreshItemSource::notDeal);
    }
  }

  void Open() { UIManager::Instance().OpenWindow(UINameConst::MergeMain, UIWindowType::Fixed); }
  static MergeBoard& Board() { return *MergeBoard::Instance(); }
  Vec2 Point(int index) { return app.screen.ToCanvas(Board().Object(), Board().IndexToPos(index)); }
};

}  // namespace larkmoor
