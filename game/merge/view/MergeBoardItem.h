#pragma once
#include <string_view>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "game/core/TransformBind.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// One item on the board, as it is seen. It shows what the model has in its cell and decides nothing; another item gets
// another view. Tweens move its object, and the clip `merge_item` what is below it.
class MergeBoardItem : public Component {
 public:
  RECORD(MergeBoardItem)
  static constexpr char Template[] = "Merge/Item1";

  int Index() const { return index_; }
  int Id() const { return id_; }
  MergeItemStatus State() const { return state_; }

  void Show(int index);     // all of that cell
  void RefreshAllStatus();  // what changes with time: charges, clock, bubble
  void SetIndex(int index) { index_ = index; }

  enum Mark { Task, EpicTask, EpicNew, EpicReady, DirtyTask, TapMe };
  void SetMark(Mark mark, bool on);

  // What it does by itself while nothing happens to it; each of these comes before the one above it.
  void SetHinted(bool hinted);
  void SetMergeStatus(bool awaiting);  // its equal is held over it
  void SetCarried(bool carried);

  void PlayAnimator(std::string_view state);  // once, and then it goes on as before
  void GlideTo(Vec2 place, float seconds);
  void DoProductTween(Vec2 from, Vec2 to, Callback<> landed);  // in an arc
  void DoTimeSpeedUpTween(Vec2 push, float delay);
  void Vanish();  // shrinks away, and is destroyed

 private:
  void Rest();
  void Halt();
  void ShowPart(std::string_view name, bool shown);

  TransformBind<Animator> animator_{this, "Pose"};
  TransformBind<Image> icon_{this, "Pose/Body/Icon"};
  TransformBind<Image> box_{this, "Pose/Body/box"};
  TransformBind<SceneObject> output_{this, "vfx_Output"};
  TransformBind<SceneObject> energy_{this, "Pose/Energy"};
  TransformBind<SceneObject> clock_{this, "Pose/Time"};
  TransformBind<Image> clockFill_{this, "Pose/Time/TimeMask"};

  int index_ = NoCell, id_ = NoItem;
  MergeItemStatus state_ = MergeItemStatus::box;
  bool ready_ = false, hinted_ = false, awaiting_ = false, carried_ = false, collectable_ = false;
  bool acting_ = false, leaving_ = false;
  Tween way_;
};

}  // namespace larkmoor
