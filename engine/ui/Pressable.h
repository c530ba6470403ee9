#pragma once
#include <string>

#include "engine/types/Record.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// What players tap. It shrinks a little under the finger and springs back.
class Pressable : public Component,
                  public HoverHandler,
                  public PressHandler,
                  public ClickHandler,
                  public SelectHandler {
 public:
  RECORD(Pressable)

  FIELD(interactable, bool) = true;  // off: it still takes taps, but does nothing
  FIELD(pressScale, float) = 0.94f;  // very large ones, such as a whole window, stay as they are
  FIELD(target, Ref<Graphic>);       // what the tints colour; the own graphic if none is named
  FIELD(pressTint, Color);
  FIELD(disabledTint, Color);
  FIELD(sound, std::string) = "click";
  FIELD(pause, float) = 0.5f;  // seconds after a click in which further ones count as the same

  void SetInteractable(bool interactable);
  bool Usable() const;  // interactable, and so are all groups above

  virtual void Click() = 0;  // what a tap does, without its sound

  void OnFieldsSet() override;
  void OnDisable() override;
  void OnPointerEnter(const PointerEvent&) override;
  void OnPointerExit(const PointerEvent&) override;
  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override;

 private:
  void Hold(bool held);
  Routine Spring();
  void Shrink(float factor);
  void Tint();

  bool pressed_ = false, held_ = false;  // held: the finger is still on it
  RoutineHandle spring_;
  float factor_ = 1, speed_ = 0;
  Vec2 ownScale_, shownScale_;
  Color ownColor_, shownColor_;
  double lastClick_ = -1e9;
};

}  // namespace engine
