#include "engine/types/Type.h"
#include "engine/ui/PointerEvent.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/view/MergeBoardItem.h"

namespace larkmoor {

// The player's hand on the board. A press selects an item, and a tap on the selected one uses it; once the pointer has
// moved far enough the item is carried, and where it is let go the board's rules decide. The model changes at once, so
// nothing that still flies or glides has to be waited for.
class BoardHand : public Component, public PressHandler, public DragHandler {
 public:
  RECORD(BoardHand)

  void OnWake() override { board_ = Object().GetAbove<MergeBoard>(); }
  void OnEnable() override { LetGo(); }  // the board may have been left in the middle of a drag

  void OnPointerDown(const PointerEvent& event) override {
    if (!board_->IsLive()) return;
    pressedAt_ = board_->ToPlace(event.WorldPosition());
    const int index = board_->PosToIndex(pressedAt_);
    board_->hints.Touched();
    held_ = board_->GetGridByIndex(index);
    board_->activeIndex = held_ ? index : NoCell;
    if (!held_) return board_->popups.Hide();
    again_ = index == board_->SelectIndex();
    if (!again_) board_->SelectFocus(index);
  }

  void OnDrag(const PointerEvent& event) override {
    if (!Holds()) return LetGo();
    pointer_ = board_->ToPlace(event.WorldPosition());
    if (!carrying_) {
      const Vec2 way = pointer_ - pressedAt_;
      if (std::max(std::abs(way.x), std::abs(way.y)) < DragLock) return;
      again_ = false;
      if (!MergeManager::Instance().moves.CanCarry(held_->Index())) return;
      PickUp();
    }
    MergeEvent::Raise(MergeEvent::MERGE_BOARD_DRAGIN, board_->GetEventObject(event.WorldPosition()));
    Aim(FindSameIndex(pointer_));
  }

  void OnPointerUp(const PointerEvent& event) override {
    if (carrying_ && Holds()) {
      // A listener may take the item, as the bag does.
      MergeEvent::Raise(MergeEvent::MERGE_BOARD_POINTERUP, board_->GetEventObject(event.WorldPosition()));
    }
    if (!Holds()) return LetGo();
    const int from = held_->Index(), to = FindSameIndex(board_->ToPlace(event.WorldPosition()));
    const bool dropped = carrying_, used = again_;
    LetGo();
    if (dropped) {
      board_->Drop(from, to);
    } else if (used) {
      board_->Use(from);
    }
  }

  // The item follows at once, slips from where it was gripped to under the pointer, and leans into the movement.
  void OnUpdate() override {
    if (!carrying_) return;
    if (!Holds()) return LetGo();
    SceneObject& item = held_->Object();
    const float delta = GameClock().Delta(), ease = 1 - std::exp(-Stiffness * delta);
    grip_ = Lerp(grip_, {}, ease);
    const float speed = delta > 0 ? (pointer_.x + grip_.x - item.Position().x) / delta : 0;
    item.SetRotation(Lerp(item.Rotation(), std::clamp(-speed * LeanPerSpeed, -MostLean, MostLean), ease));
    item.SetPosition(pointer_ + grip_);
  }

 private:
  static constexpr float DragLock = 0.2f * MergeBoard::CellSize;
  static constexpr float Reach = MergeBoard::CellSize / 2 - 20;  // a drop so near to an equal item merges
  static constexpr float Stiffness = 22, LeanPerSpeed = 0.014f, MostLean = 14;

  // The item may have gone meanwhile: a bubble bursts in the hand, too.
  bool Holds() const { return held_ && board_->IsLive() && held_ == board_->GetGridByIndex(held_->Index()); }

  static bool Combines(int from, int to) {
    const MergeMoves::Drop drop = MergeManager::Instance().moves.Judge(from, to);
    return drop != MergeMoves::Drop::Home && drop != MergeMoves::Drop::Swap;
  }

  void PickUp() {
    carrying_ = true;
    grip_ = held_->Object().Position() - pointer_;
    held_->SetCarried(true);
    board_->ShowFocus(false);
    board_->popups.Hide();
    for (const auto& other : board_->Grids()) {
      if (other && Combines(held_->Index(), other->Index())) other->PlayAnimator("answer");
    }
  }

  int FindSameIndex(Vec2 place) const {
    const int under = board_->PosToIndex(place);
    if (Combines(held_->Index(), under)) return under;
    for (Vec2 corner : {Vec2{-1, 1}, Vec2{1, 1}, Vec2{-1, -1}, Vec2{1, -1}}) {
      const int near = board_->PosToIndex(place + corner * Reach);
      if (MergeManager::Instance().moves.Judge(held_->Index(), near) == MergeMoves::Drop::Merge) return near;
    }
    return under;
  }

  // Shows what a drop here would do.
  void Aim(int target) {
    const bool lands =
        target != NoCell && MergeManager::Instance().moves.Judge(held_->Index(), target) != MergeMoves::Drop::Home;
    const auto partner = lands && Combines(held_->Index(), target) ? board_->GetGridByIndex(target) : nullptr;
    if (partner_ && !(partner_ == partner)) partner_->SetMergeStatus(false);
    partner_ = partner;
    if (partner) partner->SetMergeStatus(true);
    spot_->SetActive(lands && !partner);
    halo_->SetActive(bool(partner));
    if (lands) (partner ? halo_ : spot_)->SetPosition(board_->IndexToPos(target));
  }

  void LetGo() {
    if (carrying_) {
      Aim(NoCell);
      if (Holds()) board_->MoveHome(held_->Index());
      board_->ShowFocus(true);
      MergeEvent::Raise(MergeEvent::MERGE_BOARD_DRAGIN, Ref<SceneObject>());
    }
    if (held_) board_->activeIndex = NoCell;
    held_ = nullptr;
    carrying_ = again_ = false;
  }

  TransformBind<SceneObject> spot_{this, "Spot"};
  TransformBind<SceneObject> halo_{this, "vfx_merge"};
  Ref<MergeBoard> board_;
  Ref<MergeBoardItem> held_, partner_;
  Vec2 pressedAt_, pointer_, grip_;
  bool carrying_ = false, again_ = false;  // again: it was selected before this press
};
REGISTER_COMPONENT(BoardHand);

}  // namespace larkmoor
