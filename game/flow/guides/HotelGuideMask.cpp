/*
 * Draws a veil with a hole and a ring around it, and sorts presses by the hole. ChangeTarget
 * stores the hole, and CutHole hands it to the veil's material, again in each update while the
 * extra width dies away. Presses are judged by the hole's final size, not by the widened one on
 * the screen.
 */
#include "game/flow/guides/HotelGuideMask.h"

#include "engine/types/Type.h"
#include "engine/ui/Screen.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

// A new hole starts at 1.5 times its size; after 0.1 s it is down to about 1.18 times.
constexpr float FirstWidening = 0.5f, ClosingSpeed = 10;
constexpr float RingOverHole = 1.2f;  // its picture has a margin

}  // namespace

HotelGuideMask::Hole HotelGuideMask::Hole::Around(Vec2 centre, float radius) {
  return {{centre.x - radius, centre.y - radius, 2 * radius, 2 * radius}};
}

bool HotelGuideMask::Hole::Contains(Vec2 point) const {
  // Half the width is taken as the radius, so the area of a round hole has to be square.
  return area.Contains(point) && (!round || (point - area.Centre()).Length() <= area.width / 2);
}

void HotelGuideMask::ChangeTarget(const Hole& hole, bool init) {
  hole_ = hole;
  if (init) widening_ = FirstWidening;
  Show();
  CutHole();
}

void HotelGuideMask::HideMaskHole() {
  // The ring is hidden separately, because CutHole returns early for an empty hole and leaves it
  // alone.
  SetCircleVisible(false);
  ChangeTarget({});
}

void HotelGuideMask::SetTransparent(bool transparent) { veil_->SetEnabled(!transparent); }

void HotelGuideMask::SetCircleVisible(bool visible) {
  if (visible) AudioManager::Instance().PlaySound("sfx_ui_Common_Guide");
  circle_->SetActive(visible);
}

void HotelGuideMask::OnUpdate() {
  // The decay goes by the time passed, so the hole closes equally fast at any frame rate.
  widening_ *= std::exp(-ClosingSpeed * GameClock().Delta());
  CutHole();
}

void HotelGuideMask::CutHole() {
  if (hole_.area.Empty()) {
    veil_->material = Material::Normal;
    return;
  }
  const Screen& screen = Screen::Current();
  const Vec2 middle = hole_.area.Centre(), size = hole_.area.Size() * (1 + widening_);
  const Vec2 centre = screen.ToCanvas(Object(), middle);
  veil_->material = Material::SoftHole;
  veil_->material.Set("Center", centre);
  // Half the hole's size, taken as the difference of two converted points because the material is
  // given canvas units.
  veil_->material.Set("Extend", screen.ToCanvas(Object(), middle + size / 2) - centre);
  veil_->material.Set("Gradient", hole_.gradient);
  veil_->material.Set("Round", hole_.round ? 1.f : 0.f);
  circle_->SetPosition(middle);
  circle_->SetSize(size * RingOverHole);
}

bool HotelGuideMask::Hit(Vec2 point) const {
  return takes == Touches::All || (takes == Touches::OutsideHole && !IsTouchMask(point));
}

void HotelGuideMask::OnPointerDown(const PointerEvent& event) {
  const Vec2 point = Screen::Current().ToLocal(Object(), event.position);
  OnTouchMaskEvent(IsTouchMask(point) ? HotelGGTouchMaskEnum::Within : HotelGGTouchMaskEnum::Outside, point);
}

REGISTER_COMPONENT(HotelGuideMask);
REGISTER_COMPONENT(HotelGuideTouchAnywhere);

}  // namespace larkmoor
