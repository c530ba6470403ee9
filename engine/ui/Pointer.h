#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class World;

// Turns the one finger that came first, or the mouse, into events for what lies under it: see PointerEvent.h. On a
// release they come in the order up, click, drop, end of drag.
class Pointer {
 public:
  explicit Pointer(World& world);
  ~Pointer();
  static Pointer& Current();

  // Everything that can be touched at a point, from front to back. Nothing while there is an InputBlock.
  static std::vector<Ref<Graphic>> HitsAt(Vec2 point);

  // Hands an event on by code: to this object alone, or also to those above it until one hears this kind. They tell who
  // did.
  static bool Send(const Ref<SceneObject>& object, PointerKind kind, const PointerEvent& event);
  static Ref<SceneObject> SendUp(const Ref<SceneObject>& object, PointerKind kind, const PointerEvent& event);
  static Ref<SceneObject> HandlerAbove(const Ref<SceneObject>& object, PointerKind kind);

  // For handlers. A drag that has just begun leaves the click alive; or a press will bring no click after all.
  void KeepClick() { keepClick_ = true; }
  void CancelClick();
  // The release did what the player wanted: onRelease stays silent. Widgets say so by themselves.
  void MarkTaken() { taken_ = true; }

  // These stand still while components update.
  const Ref<SceneObject>& Pressed() const { return event_.pressed; }  // topmost where the press began; none without one
  const Ref<SceneObject>& Selected() const { return selected_; }
  void Select(const Ref<SceneObject>& object);
  bool Typing() const { return bool(Typist()); }  // a text field is selected

  // Quick clicks on a spot only reach what took the first: nobody has seen yet what else has come up there. The longer
  // they have clicked on and on, the later they look.
  bool ClicksQuickly() const;  // a click now would be such a one

  Signal<const PointerEvent&> onRelease;  // each release that no widget took
  Signal<const std::string&> onSound;     // a widget wants this sound to be heard

 private:
  struct Press {
    Ref<SceneObject> taker, clickTaker, dragTaker;
    Vec2 grip;  // where the click's taker was touched, in its own units
  };
  void Step();
  void Look();
  bool Admit(const Touch& touch);
  void Begin(const Touch& touch);
  void Move();
  void End(bool cancelled);
  Ref<Component> Typist() const;
  void HearKeys();

  World& world_;
  PointerEvent event_;
  std::optional<Press> press_;
  Ref<SceneObject> hovered_, selected_, lastTaker_;
  double lastClick_ = -1e9, firstHeard_ = -1e9, lastHeard_ = -1e9;  // the last two by lastTaker_
  bool keepClick_ = false, taken_ = false;
};

}  // namespace engine
