#include "engine/ui/Pressable.h"

#include "engine/core/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace engine {
namespace {

constexpr float LargestThatShrinks = 350;

// What is as large as a window stays as it is.
bool IsSmall(const SceneObject& object) { return std::min(object.Size().x, object.Size().y) <= LargestThatShrinks; }

Material Lit() {
  Material material(Material::ColorAdjust);
  material.Set("Brightness", 1.12f);
  return material;
}

// All its pictures, but for those with a special look of their own.
void Light(const SceneObject& object, bool lit) {
  if (!IsSmall(object)) return;
  const Material before = lit ? Material() : Lit(), after = lit ? Lit() : Material();
  for (const auto& image : object.GetAll<Image>(true)) {
    if (image && image->material == before) image->material = after;
  }
}

}  // namespace

void Pressable::SetInteractable(bool value) {
  interactable = value;
  Tint();
}

bool Pressable::Usable() const { return interactable && CanvasGroup::Interactable(Object()); }

void Pressable::OnFieldsSet() { Tint(); }

void Pressable::OnDisable() {
  pressed_ = held_ = false;
  factor_ = 1;
  Shrink(1);
  Tint();
  Light(Object(), false);
}

// A mouse lights it up.
void Pressable::OnPointerEnter(const PointerEvent&) {
  Hold(pressed_);
  if (Usable() && pressScale != 1) Light(Object(), true);
}

void Pressable::OnPointerExit(const PointerEvent&) {
  Hold(false);
  Light(Object(), false);
}

void Pressable::OnPointerDown(const PointerEvent&) {
  pressed_ = Usable();
  Hold(pressed_);
}

void Pressable::OnPointerUp(const PointerEvent&) {
  if (held_) {  // at once in its own size again, for those who look at it in the click
    factor_ = 1;
    speed_ = 2;
    Shrink(1);
  }
  pressed_ = false;
  Hold(false);
}

void Pressable::OnPointerClick(const PointerEvent&) {
  Pointer& pointer = Pointer::Current();
  pointer.MarkTaken();
  const double now = World::Current().clock.RealTime();
  const float rest = IsSmall(Object()) ? pause : pause / 2;  // people tap on and on to read through a window
  if (!Usable() || now - lastClick_ < rest) return;
  lastClick_ = now;
  if (!sound.empty()) pointer.onSound(sound);
  Click();
}

// --- How it looks

void Pressable::Hold(bool held) {
  if (held_ == held) return;
  held_ = held;
  Tint();
  if (pressScale == 1 || !IsSmall(Object())) return;
  if (Active() && !spring_.Running()) spring_ = Start(Spring());
}

Routine Pressable::Spring() {
  for (;;) {
    co_await NextFrame{};
    const float step = std::min(World::Current().clock.RealDelta(), 1 / 30.f), aim = held_ ? pressScale : 1;
    speed_ += ((aim - factor_) * 900 - speed_ * 35) * step;
    factor_ += speed_ * step;
    const bool rests = std::abs(aim - factor_) < 0.001f && std::abs(speed_) < 0.02f;
    if (rests) factor_ = aim;
    Shrink(factor_);
    if (rests) co_return;
  }
}

// Others may scale and colour it meanwhile: what isn't as it was left here is taken for the new own look.
void Pressable::Shrink(float factor) {
  if (Object().Scale() != shownScale_) ownScale_ = Object().Scale();
  shownScale_ = ownScale_ * factor;
  Object().SetScale(shownScale_);
}

void Pressable::Tint() {
  const auto graphic = target ? target : Get<Graphic>();
  if (!graphic) return;
  if (graphic->color != shownColor_) ownColor_ = graphic->color;
  graphic->color = shownColor_ = ownColor_ * (!interactable ? disabledTint : held_ ? pressTint : Color());
}

}  // namespace engine
