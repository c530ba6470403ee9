#pragma once
#include <vector>

#include "engine/types/Record.h"
#include "game/core/TransformBind.h"
#include "game/merge/board/MergeTypes.h"
#include "game/merge/view/BoardEffects.h"
#include "game/merge/view/BoardHints.h"
#include "game/merge/view/BoardMarks.h"
#include "game/merge/view/BoardPopups.h"

namespace larkmoor {

class MergeBoardItem;

// The board on the screen (content/ui/Merge/Board.ui). Each time it is shown it takes up the model's current board, of
// whatever size, and then follows that one's events with movements and sounds. So whoever changes the model is done.
class MergeBoard : public Component {
 public:
  RECORD(MergeBoard)
  FIELD(rewardOrigin, Ref<SceneObject>);  // what comes from the reward list flies out of this
  static inline Vec2 bagItemPostion;      // and what comes from the bag, out of this point of the world
  static constexpr float CellSize = 86;

  static Ref<MergeBoard> Instance();  // none unless it is shown
  // It is shown, and its board is still the model's current one. Otherwise it stands still and takes no taps.
  bool IsLive() const;

  BoardHints hints{*this};
  BoardMarks marks{*this};
  BoardPopups popups{*this};
  BoardEffects effects{*this};

  // --- Places. The first row is the lowest.
  Vec2 IndexToPos(int index) const;  // from the middle of the board
  int PosToIndex(Vec2 place) const;  // NoCell outside
  Vec2 WorldPosition(int index) const;
  Vec2 ToPlace(Vec2 worldPosition) const;
  Ref<SceneObject> Tile(int index) const { return tiles_->Find(std::to_string(index)); }
  Ref<MergeBoardItem> GetGridByIndex(int index) const;  // none for an empty cell
  const std::vector<Ref<MergeBoardItem>>& Grids() const { return grids_; }

  // --- For guides: the first such cell, or NoCell
  int GetGridById(int id) const;                  // that is open
  int FindOneProductItem(int id = NoItem) const;  // an open producer, of any id without one
  int FindPadItem() const;
  int GetOneBoxItem() const;          // a chest that waits to be activated
  int GetOneBoxItemActive() const;    // one that has been
  int GetOneBoxItemInActive() const;  // one whose clock runs

  // --- What the player does
  int SelectIndex() const { return selectIndex_; }
  void SelectFocus(int index);  // as a first tap does; NoCell for none
  void Focus(int index);        // the same, without the item's answer
  void Use(int index);          // as a tap on the selected cell does
  void OperateItem(int index, RefreshItemSource source = RefreshItemSource::product);
  void Drop(int from, int to);
  void MoveHome(int index);
  void ShowFocus(bool shown);  // not while the item is carried

  int activeIndex = NoCell;  // the cell that is held
  // Something else that items can be dropped on: see MERGE_BOARD_POINTERUP.
  void AddEventObject(Ref<SceneObject> area) { areas_.push_back(std::move(area)); }
  Ref<SceneObject> GetEventObject(Vec2 worldPosition) const;

  void OnWake() override;
  void OnEnable() override;

 private:
  void LayOut();
  void Tick();
  void OnRefresh(int index, int from, RefreshItemSource source);
  void OnSwap(int from, int to);
  void RefreshOneProduct(int index);
  void RefreshAllProductCd();
  Ref<MergeBoardItem> MakeView(int index);
  void AskForWildcard(int from, int to);
  void Combine(int from, int to);

  TransformBind<SceneObject> main_{this, "Main"};
  TransformBind<SceneObject> tiles_{this, "Main/Bg"};
  TransformBind<SceneObject> content_{this, "Main/Content"};
  TransformBind<SceneObject> focus_{this, "Main/Focus"};

  BoardType type_ = BoardType::none;
  int width_ = 0, height_ = 0, selectIndex_ = NoCell;
  std::vector<Ref<MergeBoardItem>> grids_;
  std::vector<Ref<SceneObject>> areas_;
};

}  // namespace larkmoor
