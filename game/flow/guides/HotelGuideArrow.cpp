/*
 * Animates a hand that taps a spot or drags between two. PointTo and DragTo set the goal, and Pose
 * works out place, size and opacity from that goal and the age. Only enabling the object resets
 * the age, which is why a goal can be set again in each frame without a jump.
 */
#include "game/flow/guides/HotelGuideArrow.h"

#include "engine/types/Type.h"
#include "engine/ui/Image.h"
#include "game/flow/guides/GuideViews.h"

namespace larkmoor {
namespace {

constexpr Vec2 Span{90, -115};  // from the finger's tip to the wrist, when it is lifted
constexpr Vec2 Lift{16, -26};
constexpr float Aside = 0.4f, MostAside = 20;  // so that it doesn't hide what it points at:
constexpr float Below = 0.8f, MostBelow = 26;  // the number on a bar, or the words of a button
constexpr float FromAbove = 0.8f;
constexpr float FadeTime = 0.2f, TapTime = 0.9f;
constexpr float GripTime = 0.35f, DragTime = 0.8f, RoundTime = 1.7f;

// Eases from 0 to 1, slow at both ends. The clamp lets callers pass times before or after the
// movement.
float Smooth(float part) {
  part = std::clamp(part, 0.f, 1.f);
  return part * part * (3 - 2 * part);
}

}  // namespace

void HotelGuideArrow::PointTo(Vec2 spot, float radius, bool arrowPointFromLeft2Right) {
  const Rect screen = Object().LocalRect();
  // Flips the hand where its span would leave the screen: with the right edge at 540, a spot at
  // 500 would need 590, so it comes from the left.
  side_ = {arrowPointFromLeft2Right || spot.x + Span.x > screen.Right() ? -1.f : 1.f,
           spot.y + Span.y < screen.y ? -1.f : 1.f};
  const float aside = std::min(radius * Aside, MostAside);
  // The offset grows with the radius up to a limit: 20 gives 8 aside and 16 below, 100 gives 20
  // and 26.
  tip_ = spot + Vec2{side_.x * aside, side_.y > 0 ? -std::min(radius * Below, MostBelow) : radius * FromAbove};
  end_.reset();
  circle_->SetPosition(spot);
  circle_->SetSize(Vec2{2, 2} * radius);
  Show();
  Pose();
}

void HotelGuideArrow::DragTo(Vec2 start, Vec2 end) {
  side_ = {1, 1};
  tip_ = start;
  end_ = end;
  Show();
  Pose();
}

Rect HotelGuideArrow::Reach() const {
  const auto at = [&](Vec2 tip) { return Affine::Of(tip, 0, side_ * Span).Bounds({0, 0, 1, 1}); };
  return GuideViews::Union(at(tip_), at(end_.value_or(tip_)));
}

void HotelGuideArrow::OnUpdate() {
  age_ += GameClock().Delta();
  Pose();
}

void HotelGuideArrow::Pose() {
  Vec2 place = tip_;
  float lifted = (1 + std::cos(2 * Pi * age_ / TapTime)) / 2, alpha = Smooth(age_ / FadeTime);
  if (end_) {
    // In a round the hand comes down until 0.35 s, travels until 1.15, lifts until 1.5 and fades
    // out until 1.7.
    const float time = std::fmod(age_, RoundTime);
    place = Lerp(tip_, *end_, Smooth((time - GripTime) / DragTime));
    lifted = 1 - Smooth(time / GripTime) + Smooth((time - GripTime - DragTime) / GripTime);
    alpha = Smooth(std::min(time, RoundTime - time) / FadeTime);
  }
  hand_->SetPosition(place + Lift * side_ * lifted);
  hand_->SetScale(side_ * Lerp(0.9f, 1, lifted));
  hand_->Get<Image>()->color.a = alpha;
}

REGISTER_COMPONENT(HotelGuideArrow);

}  // namespace larkmoor
