#pragma once
#include "game/events/plumbing/PipePuzzle.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The window of one order: the pipes that it asks for are dragged into its puzzle, and then it can be filled. It is
// opened with the order's id.
class MergePlumbingTaskController : public UIWindow {
 public:
  static constexpr char Path[] = "MergePlumbing/MergePlumbingTask";
  static Ref<MergePlumbingTaskController> Instance();  // none unless it is open

  // --- For guides and testing players: a pipe that waits, and where it may go
  Ref<SceneObject> NextPipe() const;  // none if there is nothing to lay
  Ref<SceneObject> NextSlot() const;
  Ref<SceneObject> CompleteButton() const;  // none until the puzzle is solved

  // --- For the hand on its table
  int PipeAt(Vec2 world) const;  // on a card or in a slot; 0 for none
  void Take(int item, Vec2 world);
  void Carry(Vec2 world);
  void Drop(Vec2 world);
  void SendBack(Vec2 world);  // a tap on a slot clears it

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void OnOpenWindow(const OpenArgs& args) override;
  void OnReloadWindow() override { Refresh(); }
  void OnClickBgMask() override { OnAndroidBackDown(); }

 private:
  void ShowPieces();
  void Refresh();
  void Complete();
  int PlaceAt(Vec2 world) const;
  Ref<SceneObject> CardOf(int item) const;
  void Show(int item, Vec2 world);
  void FlyHome(int item);

  TaskItemConfig order_;
  PipePuzzle puzzle_;
  int carried_ = PipePuzzle::Nothing, flying_ = PipePuzzle::Nothing;
  TransformBind<SceneObject> demands_{this, "Root/Table/Demands"};
  TransformBind<SceneObject> pieces_{this, "Root/Table/Map/Pieces"};
  TransformBind<SceneObject> moving_{this, "Root/Table/Carried"};
  TransformBind<SceneObject> button_{this, "Root/Button"};
};

}  // namespace larkmoor
