#pragma once
#include <set>
#include <string_view>
#include <vector>

#include "game/config/MergeTables.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

enum class eAdReward;

// What sets one board apart from the others. The main board is one kind; an event with a board of its own brings
// another:
//
//   static PlumbingBoard plumbing;
//   REGISTER(BoardKindEntry, BoardType::plumbing, &plumbing);
class BoardKind {
 public:
  // The board as a new player finds it. Cells past the last row are empty.
  struct Layout {
    int width = 0, height = 0;
    std::vector<BoardGrid> cells;
    int bagCapacity = 0;
  };
  // The items that get a mark on the board.
  struct Demands {
    std::set<int> orders, epic;
    std::set<int> dirty;  // which an order wants clean
  };

  // So many of one thing that an item takes in.
  struct Need {
    int id, has, wants;
  };
  // Sprites, for what lies behind the board and for its tiles.
  struct Scenery {
    std::string_view backdrop = "Merge/storeroom", light = "Merge/tile_light", dark = "Merge/tile_dark";
  };

  virtual bool IsOpen() const { return true; }  // or it can't be entered, and takes no gifts
  virtual Scenery Looks() const { return {}; }
  virtual Layout FirstLayout() const = 0;
  virtual StorageMergeBoard* Stored() const = 0;  // none if the save has none
  virtual StorageMergeBoard& Enter() = 0;         // it becomes current; a record without cells gets the first layout
  virtual Demands Wanted() const = 0;

  // Items that take others in: dirty ones their cleaning things, eggs their paint. Deliver follows a yes of Takes.
  virtual bool IsDirtyItem(int /*id*/) const { return false; }
  virtual bool Needs(int /*targetId*/, int /*heldId*/) const { return false; }             // at all
  virtual bool Takes(const MergeCell& /*target*/, int /*heldId*/) const { return false; }  // one more
  virtual std::vector<Need> NeedsOf(const MergeCell& /*target*/) const { return {}; }
  virtual void Deliver(int /*target*/, int /*held*/) {}

  // A window that shows how a thing is made which comes from no producer.
  virtual std::string_view ChartOf(int /*itemId*/) const { return {}; }

  virtual void OnMerged() {}
  virtual void OnArrive() const {}  // the player stands before the board: its guides, if one is due

  // What its screen has in place of the bag: a template, below the window's "Events" (EventBoardControls.h).
  virtual std::string_view Controls() const { return {}; }
  virtual eAdReward SpeedUpVideo() const;  // for a producer that recharges

 protected:
  ~BoardKind() = default;
};

struct BoardKindEntry {
  BoardType type;
  BoardKind* kind;

  static BoardKind* Find(BoardType type);
};

}  // namespace larkmoor
