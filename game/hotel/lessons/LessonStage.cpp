/*
 * Draws one step at a time as a veil with a hole, a hand and spoken words. Show takes a step and
 * sets its words; PointAt, called again and again after it, works out the hole from the target's
 * bounds and hands the same hole to veil and hand, then moves the words out of its way. PointAt
 * reads step_ unchecked, so it belongs between Show and Hide.
 */
#include "game/hotel/lessons/LessonStage.h"

#include "game/hotel/lessons/HotelGGTables.h"

namespace larkmoor {
namespace {

constexpr float HoleMargin = 22;  // takes in the badges on buttons, and the bubbles over guests
constexpr float Clearance = 8;
constexpr Vec2 TipAside{-480, 0};  // from the waiter's hands

// Fewer than two numbers give {0, 0}, so an empty column in the table means no offset.
Vec2 PlaceOf(const std::vector<int>& pair) { return pair.size() < 2 ? Vec2{} : Vec2{float(pair[0]), float(pair[1])}; }

}  // namespace

LessonStage::LessonStage(const GuideTouch& onTouch) : views_(GuideViews::Create()) {
  views_->OnTouch(onTouch);
  SceneObject& tip = views_->tip->Object();
  tip.SetPosition(tip.Position() + TipAside);
}

void LessonStage::Show(const HotelGGStep& step) {
  SetAside(false);
  if (!step_) views_->tip->Show();
  step_ = &step;
  // Makes the next PointAt the first one of this step, which alone settles whether the veil's
  // circle is seen.
  placed_ = false;
  views_->arrow->Hide();
  // A veiled step that any touch ends invites the player to read on; with a hand the hint is left
  // out, since the hand already shows where to touch.
  const bool readsOn = step.HasMask && step.FinishType == HotelGGEventTypeEnum::TouchAny;
  views_->touchAnywhere->SetActive(readsOn && !step.HasArrow);
  if (step.DialogKey.empty()) return views_->npc->HideAnim();
  views_->npc->NpcSay(step.DialogKey, PlaceOf(step.DialogPos), step.Character, 1, step.AnimaName, readsOn,
                      HotelGuideNpcSay::Cast::Level);
}

void LessonStage::PointAt(const Ref<SceneObject>& target) {
  const HotelGuideMask::Hole hole = HoleFor(target);
  InitMask(hole);
  InitArrow(hole);
  placed_ = true;
  if (hole.area.Empty() || step_->DialogKey.empty()) return;
  // The hand reaches beyond the hole, so the words must keep clear of both.
  const Rect used = step_->HasArrow ? GuideViews::Union(hole.area, views_->arrow->Reach()) : hole.area;
  views_->npc->KeepClearOf(GuideViews::Grown(used, Clearance));
}

HotelGuideMask::Hole LessonStage::HoleFor(const Ref<SceneObject>& target) const {
  const Rect bounds = target ? views_->BoundsOf(*target) : Rect{};
  const Vec2 margin = PlaceOf(step_->HoleMarginPos);
  auto hole = HotelGuideMask::Hole::Around(bounds.Centre() + margin, step_->HoleRadius);
  // Without a radius the hole takes the target's own rectangle, moved by the margin and grown.
  // With no target there is no rectangle to take, and the hole stays the one around the margin's
  // point.
  if (target && step_->HoleRadius <= 0)
    hole = {GuideViews::Grown({bounds.x + margin.x, bounds.y + margin.y, bounds.width, bounds.height}, HoleMargin),
            false};
  hole.gradient = step_->HoleGradient;
  return hole;
}

void LessonStage::InitMask(const HotelGuideMask::Hole& hole) {
  HotelGuideMask& mask = *views_->mask.Get();
  if (!step_->HasMask) return mask.Hide();
  mask.SetTransparent(step_->IsTransparentMask);
  mask.ChangeTarget(hole, !placed_);
  if (!placed_) mask.SetCircleVisible(step_->HasCircle && !hole.area.Empty());
}

void LessonStage::InitArrow(const HotelGuideMask::Hole& hole) {
  if (!step_->HasArrow) return;
  views_->arrow->PointTo(hole.area.Centre(), std::min(hole.area.width, hole.area.height) / 2);
  views_->arrow->SetCircleVisible(!step_->HasMask);
}

void LessonStage::Hide() {
  step_ = nullptr;
  SetAside(false);
  views_->HideStep();
  views_->tip->Hide();
}

}  // namespace larkmoor
