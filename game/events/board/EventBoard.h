#pragma once
#include <string>

#include "game/config/ItemCounts.h"
#include "game/events/frame/ModelBase.h"
#include "game/merge/board/BoardKind.h"

namespace larkmoor {

// The board of an event. Each run has one of its own. Some of its items take
// others in, and become something else: a dirty pipe is cleaned, a bare egg painted. An event says what:
//
//   class PlumbingBoard final : public EventBoard {
//     PlumbingBoard() : EventBoard({.width = 8, .height = 6, .made = RefreshItemSource::clean}) {}
//     Activity::CurrentRun& Event() const override { return MergePlumbingModel::Instance(); }
//     std::vector<Making> MakingsOf(int itemId) const override { … }
//   };
class EventBoard : public BoardKind {
 public:
  // What an item becomes once it has taken in all of `needs`.
  struct Making {
    ItemCounts needs;
    int result = NoItem;
  };
  struct Shape {
    int width, height;
    RefreshItemSource made;  // how a new thing shows itself
    Scenery looks;
  };

  explicit EventBoard(Shape shape) : shape_(shape) {}

  bool IsOpen() const override { return Event().IsActivityOpened(); }
  Scenery Looks() const override { return shape_.looks; }
  Layout FirstLayout() const override { return {shape_.width, shape_.height, FirstCells(), 0}; }
  StorageMergeBoard* Stored() const override;
  StorageMergeBoard& Enter() override;
  Demands Wanted() const override;  // by its TaskSource, also what becomes that once it is clean

  // Of several makings, those are left that want all that the item has taken in.
  bool Needs(int targetId, int heldId) const override;
  bool Takes(const MergeCell& target, int heldId) const override;
  std::vector<Need> NeedsOf(const MergeCell& target) const override;
  void Deliver(int target, int held) override;
  void OnMerged() override;

  void Leave() const;     // the main board is current again, if this one was
  void LeaveOld() const;  // the same, if it is an earlier run's
  void Remove() const;    // the run's

 protected:
  ~EventBoard() = default;

  virtual Activity::CurrentRun& Event() const = 0;
  virtual std::vector<BoardGrid> FirstCells() const = 0;
  virtual std::vector<Making> MakingsOf(int itemId) const = 0;  // none for most
  virtual bool IsTeaching() const { return false; }             // guides wait for merges and deliveries

 private:
  std::vector<Making> OpenMakings(const MergeCell& cell) const;
  void EndGuideStep() const;

  const Shape shape_;
  std::string entered_;  // the run
};

}  // namespace larkmoor
