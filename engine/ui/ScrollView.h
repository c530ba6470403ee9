#pragma once
#include <string>

#include "engine/types/Record.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class Scrollbar;

// Moves content that is larger than the object it lies on, the view; put a Mask there. Drags across its direction go to
// what is around it, such as another scroll view. Switched off, it lets all drags pass.
class ScrollView : public Component, public DragHandler, public WheelHandler {
 public:
  RECORD(ScrollView)

  FIELD(content, Ref<SceneObject>);  // none named: the child "Viewport/Content", or "Content"
  FIELD(horizontal, bool) = false;
  FIELD(vertical, bool) = true;
  FIELD(elastic, bool) = true;  // gives way a little beyond its ends
  FIELD(inertia, bool) = true;  // glides on after a drag
  FIELD(horizontalBar, Ref<Scrollbar>);
  FIELD(verticalBar, Ref<Scrollbar>);

  Signal<Vec2> onScroll;  // the content has moved, by whomever; told once a frame, with Position()

  // From 0 to 1, which is the right end and the top. 0 in directions in which all of the content can be seen.
  Vec2 Position() const;
  void SetPosition(Vec2 position);
  void SetHorizontal(float x) { SetPosition({x, Position().y}); }
  void SetVertical(float y) { SetPosition({Position().x, y}); }
  // The content object's own position may be read, set and tweened, too.

  // Whoever points at something calls this: all views that hold it glide until all of it can be seen, unless the player
  // moves them.
  static void Reveal(const Ref<SceneObject>& part);

  Vec2 Hidden() const;  // how much longer the content is than the view
  void StopMovement();
  bool Dragging() const { return dragging_; }

  void OnWake() override;
  void OnLateUpdate() override;
  void OnDisable() override;
  // Those who derive from this may add to these.
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 private:
  Rect View() const;
  Rect Content() const;                       // in the view's units, at least as large as the view
  Vec2 Gap() const;                           // the move that would leave no gap between content and view
  Vec2 WayTo(const SceneObject& part) const;  // the least move that shows all of it
  Vec2 Free(Vec2 move) const;                 // without directions in which it doesn't scroll
  void MoveContent(Vec2 move);
  void Glide(float seconds);
  void Seek(float seconds);
  void Tell();

  bool dragging_ = false, dragged_ = false;  // at present; in this frame
  bool loose_ = false;                       // a drag has left it beyond an end or gliding
  Ref<SceneObject> passedTo_, sought_;
  Vec2 dragFrom_, contentFrom_, last_, speed_;
  uint32_t viewStamp_ = 0, contentStamp_ = 0;
};

}  // namespace engine
