#pragma once
#include <string>

#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"
#include "game/ui/TipPlace.h"

namespace larkmoor {

// A line or two beside what they explain, until the next touch or until its window goes.
class TipBoxController : public UIWindow {
 public:
  // `message` is a key or plain words; the offset counts from the part's own place, in its units.
  static void ShowTip(std::string message, const Ref<SceneObject>& part, float offsetX = 0, float offsetY = 0);
  static void ShowTipTop(std::string message, const Ref<SceneObject>& part, float offsetX = 0, float offsetY = 0);

  void ShowTipMsg(std::string message, const Ref<SceneObject>& part = {}, float offsetX = 0, float offsetY = 0);

  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void ExitAnimation(Callback<> then) override { bubble_->Play("close", std::move(then)); }
  void OnUpdate() override;

 private:
  TransformBind<SceneObject> place_{this, "Input"};
  TransformBind<Text> text_{this, "Input/Image"};
  TransformBind<Animator> bubble_{this, "Input/Image"};
  ExplainedWindow explained_;
};

}  // namespace larkmoor
