#pragma once

// The words that everything on and around the merge board uses. The numbers stand in saves and tables.
namespace larkmoor {

struct MergeItem;
struct StorageMergeBoard;
struct StorageMergeItem;
class MergeManager;

inline constexpr int NoCell = -1, NoItem = -1;

enum class BoardType { none = -1, defaultBoard, plumbing, easter };

enum class MergeItemStatus {
  box = -1,  // opens when something merges beside it
  locked,    // under a web, until its equal is merged onto it
  open,
  bubble,  // bursts unless it is paid for
  time,    // waits to be activated
};

enum class MergeItemType {
  none,
  item,
  box,  // a chest
  tools,
  locked,
  energy,
  coin,
  diamonds,
  exp,
  wildcard,
  timeSkip,
  pad = 12,  // leads to the epic orders
  spinner,   // a producer whose outputs come under a web
};

enum class ActiveCostType {
  none,
  diamonds,
  coin,
  time_active,    // its clock runs from the start
  time_inactive,  // the player starts its clock
};

// Why a cell has changed; the screen chooses its animation by it.
enum class RefreshItemSource {
  remove,
  product,
  timeProduct,
  unlock,
  rewards,
  bag,
  deathAdd,
  merge,
  notDeal,
  mergeOk,
  mergeOk_omnipoten,
  mergeBubble,
  exp,
  webUnlock,
  newGuide,
  clean,
  painted,
  rvLvUp,
  bubbleBurst,
};

// Items that the rules themselves name.
namespace MergeIds {
inline constexpr int Experience = 10001, BurstBubble = 10203, Pad = 11001, MysteryBox = 20101;
inline constexpr int CleanerSeed = 30101, Cleaner = 30104, ClothSeed = 30701, Cloth = 30704;  // lines that guides teach
}  // namespace MergeIds

// What becomes of a wish on the board. It tests as true once all is paid, changed and reported; otherwise nothing at
// all has happened, and this says why not.
struct MergeAnswer {
  enum Reason {
    Done,
    Impossible,  // not with this item, or not in its state
    BoardFull,
    BagFull,
    Waiting,     // it recharges, or its clock runs
    ClockTaken,  // another chest is being opened
    NothingWaits,
    NoEnergy,
    NoCoins,
    NoDiamonds,
  };
  MergeAnswer(Reason reason, int cell = NoCell) : reason(reason), cell(cell) {}
  explicit operator bool() const { return reason == Done; }

  Reason reason;
  int cell;  // where an item has arrived, if one has
};

// A countdown, in seconds. It tests as true while it runs.
struct MergeWait {
  int left = 0, total = 0;
  explicit operator bool() const { return left > 0; }
  float ShareLeft() const { return total > 0 ? float(left) / float(total) : 0; }
};

// A cell with the row of its item. It tests as false if it is empty or lies outside of the board. Don't keep it: the
// next change of the board may end it.
struct MergeCell {
  int index = NoCell;
  StorageMergeItem* record = nullptr;
  const MergeItem* row = nullptr;

  explicit operator bool() const { return row; }
  int Id() const;  // NoItem without one
  MergeItemType Type() const;
  bool Is(MergeItemStatus status) const;
  bool IsOpen() const { return Is(MergeItemStatus::open) || Is(MergeItemStatus::time); }
};

// One group of the board's rules. They keep all their state in the save, and work on the board that is current.
class BoardRules {
 public:
  explicit BoardRules(MergeManager& board) : board_(board) {}
  BoardRules(const BoardRules&) = delete;

 protected:
  MergeManager& board_;
};

}  // namespace larkmoor
