#pragma once
#include <vector>

#include "engine/core/Input.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace engine {

// What the pointer tells a component. Lengths are canvas units.
struct PointerEvent {
  Vec2 position;
  Vec2 moved;      // since the last frame
  Vec2 pressedAt;  // where the press began
  int finger = Touch::Mouse;
  float wheel = 0;                 // above 0: away from the player
  bool dragging = false;           // the press has moved too far for a tap
  Ref<SceneObject> pressed;        // the topmost object where the press began
  Ref<SceneObject> dragged;        // the one that hears of the drag: what a drop brings
  std::vector<Ref<Graphic>> hits;  // everything under the pointer now, from front to back

  Ref<SceneObject> Under() const;  // the topmost object under the pointer now, or none
  Ref<SceneObject> Behind(
      const SceneObject& object) const;  // the topmost one that isn't `object` or below it in the tree
  Vec2 WorldPosition() const;
};

enum class PointerKind {
  Enter,
  Exit,
  Down,
  Up,
  Click,
  BeginDrag,
  Drag,
  EndDrag,
  Drop,
  Wheel,
  Select,
  Deselect,
  Submit
};

// A component hears of the pointer by inheriting from what it wants to hear:
//
//   class Card : public Component, public ClickHandler {
//    public:
//     void OnPointerClick(const PointerEvent&) override { Turn(); }
//   };
//
// An event goes to the topmost object under the pointer or, if nothing there hears that kind, to the nearest object
// above it in the tree that does. All components of that object hear it. Any of them may destroy anything.

class HoverHandler {
 public:
  virtual void OnPointerEnter(const PointerEvent&) {}
  virtual void OnPointerExit(const PointerEvent&) {}

 protected:
  ~HoverHandler() = default;
};

// Whoever heard the press hears its end, wherever the finger is by then.
class PressHandler {
 public:
  virtual void OnPointerDown(const PointerEvent&) {}
  virtual void OnPointerUp(const PointerEvent&) {}

 protected:
  ~PressHandler() = default;
};

// A press and a release on the same object.
class ClickHandler {
 public:
  virtual void OnPointerClick(const PointerEvent&) = 0;

 protected:
  ~ClickHandler() = default;
};

// A drag begins once the press has moved a little, and then there is no click: see Pointer::KeepClick.
class DragHandler {
 public:
  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  virtual void OnEndDrag(const PointerEvent&) {}

 protected:
  ~DragHandler() = default;
};

// Something was dragged here: PointerEvent::dragged.
class DropHandler {
 public:
  virtual void OnDrop(const PointerEvent&) = 0;

 protected:
  ~DropHandler() = default;
};

class WheelHandler {
 public:
  virtual void OnWheel(const PointerEvent&) = 0;

 protected:
  ~WheelHandler() = default;
};

// One object is selected: the one pressed last. A press on anything else takes the selection away.
class SelectHandler {
 public:
  virtual void OnSelect(const PointerEvent&) {}
  virtual void OnDeselect(const PointerEvent&) {}

 protected:
  ~SelectHandler() = default;
};

// The enter key, while selected.
class SubmitHandler {
 public:
  virtual void OnSubmit(const PointerEvent&) = 0;

 protected:
  ~SubmitHandler() = default;
};

// While it is selected, all keys and typed text come here and to nobody else.
class TypingHandler {
 public:
  virtual void OnTyping(const Input&) = 0;

 protected:
  ~TypingHandler() = default;
};

}  // namespace engine
