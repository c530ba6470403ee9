/*
 * Shows one step of a guide at a time and tells whether it can still be shown. Show prepares the
 * mask but places nothing until the step's delay has run out; from then on each call of Follow
 * places hole, hand and speech afresh, so they keep up with a moving target. The words are spoken
 * with the first placing only. Touches and the back key both end in onTouch, and Finish hands the
 * step back to its caller.
 */
#include "game/flow/guides/GuideStage.h"

#include "engine/ui/Screen.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/flow/guides/GuideViews.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/BackKey.h"

namespace larkmoor {
namespace {

using Touches = HotelGuideMask::Touches;

// HoleMargin widens a rectangular hole around a single target; Clearance is kept between the
// speech and all that hole and hand cover.
constexpr float HoleMargin = 4, Clearance = 16;

const HotelTutorialConfig* RowOf(const HotelWorldGuideData& data) {
  return RavadIvodConfigManager::Instance().TutorialList.Find(data.tutorialId);
}

bool IsShown(const Ref<SceneObject>& object) { return object && object->Active(); }

}  // namespace

void GuideStage::Show(HotelWorldGuideData data) {
  if (!views_) {
    views_ = GuideViews::Create();
    views_->OnTouch(
        [onTouch = onTouch](HotelGGTouchMaskEnum touch, Vec2) { onTouch(touch == HotelGGTouchMaskEnum::Within); });
  }
  // Also takes off the back key callback of the step before, which a step without a mask must not
  // inherit.
  Hide();
  if (data.target) {
    // The step holds while both ends are visible and its own condition, if it has one, is met.
    // That condition is copied into the new one before being replaced. Without a drag the target
    // stands for both ends.
    data.holds = [target = data.target, end = data.endTarget ? data.endTarget : data.target, also = data.holds] {
      return IsShown(target) && IsShown(end) && (!also || also());
    };
  }
  // A drag has to reach the objects themselves, so touches in the hole go through to the game.
  views_->mask->takes = data.endTarget ? Touches::OutsideHole : Touches::All;
  views_->mask->SetTransparent(data.isTransparent);
  if (data.showMask) {
    // During the delay the mask is up with its hole shut, so the screen is covered before anything
    // is pointed out.
    views_->mask->HideMaskHole();
    BackKey::Instance().AddBackButtonCallback({this, &GuideStage::OnBackKey});
  }
  placeAt_ = GameClock().Time() + data.DelaySetTarget;
  placed_ = false;
  shown_ = std::move(data);
  Follow();
}

bool GuideStage::Follow() {
  // This counts even during the delay, while being on the screen counts only after it. A target
  // may thus still slide into view, but not be hidden.
  if (!shown_ || (shown_->holds && !shown_->holds())) return false;
  if (GameClock().Time() < placeAt_) return true;
  if (shown_->target && !Screen::Current().IsSeen(shown_->target)) return false;
  const bool init = !std::exchange(placed_, true);
  if (init) {
    views_->touchAnywhere->SetActive(shown_->canTouchAnywhere2FinishCurrentSubStep);
    Speak();
  }
  if (shown_->target) Place(init);
  return true;
}

void GuideStage::Place(bool init) {
  const HotelWorldGuideData& data = *shown_;
  const Rect target = views_->BoundsOf(*data.target);
  const Rect end = data.endTarget ? views_->BoundsOf(*data.endTarget) : target;
  // A drag gets one rectangle over both ends, without a margin. A circle goes by the longer side:
  // a target of 80 by 40 with a radiusScale of 0.5 gets a radius of 40.
  const HotelGuideMask::Hole hole =
      data.rectMask || data.endTarget
          ? HotelGuideMask::Hole{GuideViews::Grown(GuideViews::Union(target, end), data.endTarget ? 0 : HoleMargin),
                                 false}
          : HotelGuideMask::Hole::Around(target.Centre(), std::max(target.width, target.height) * data.radiusScale);
  if (data.showMask) {
    views_->mask->ChangeTarget(hole, init);
    // Only with the first placing, since showing the ring plays a sound.
    if (init) views_->mask->SetCircleVisible(hole.round);
  }

  Rect used = hole.area;
  if (data.showArrow) {
    HotelGuideArrow& hand = *views_->arrow.Get();
    data.endTarget
        ? hand.DragTo(target.Centre(), end.Centre())
        : hand.PointTo(target.Centre(), std::min(target.width, target.height) / 2, data.arrowPointFromLeft2Right);
    used = GuideViews::Union(used, hand.Reach());
  }
  views_->npc->KeepClearOf(GuideViews::Grown(used, Clearance));
}

void GuideStage::Speak() {
  const HotelWorldGuideData& data = *shown_;
  const HotelTutorialConfig* row = RowOf(data);
  if (!row) return;
  // The hand can do without words; who is only talked to needs at least the call to go on.
  const bool talks = !row->Tips.empty() || data.canTouchAnywhere2FinishCurrentSubStep;
  // Pos2 is used only if it is asked for and has both coordinates.
  const std::vector<int>& numbers = data.usePos2 && row->Pos2.size() >= 2 ? row->Pos2 : row->Pos;
  const Vec2 place = numbers.size() >= 2 ? Vec2{float(numbers[0]), float(numbers[1])} : Vec2{};
  if (data.isShowNpc && talks) {
    views_->npc->NpcSay(row->Tips, place, row->Character, data.npcScale, row->AnimaName,
                        data.canTouchAnywhere2FinishCurrentSubStep);
  }
  if (data.activityNpc && talks) views_->npc->ActivityNpcSay(row->Tips, place, data.activityNpc, data.npcScale);
  if (!row->Voice.empty()) AudioManager::Instance().PlaySound(row->Voice);
}

void GuideStage::OnBackKey() { onTouch(views_->touchAnywhere->Active()); }

HotelWorldGuideData GuideStage::Finish() {
  // There must be a step. It is moved out first because Hide empties shown_.
  HotelWorldGuideData data = std::move(shown_.value());
  Hide();
  AudioManager::Instance().PlaySound("sfx_ui_Common_ClickButton");
  const HotelTutorialConfig* row = RowOf(data);
  if (row && !row->BiType.empty()) HotelBI::SendBIGameEvent(row->BiType, {}, {}, false);
  return data;
}

void GuideStage::Hide() {
  shown_.reset();
  BackKey::Instance().RemoveBackButtonCallback({this, &GuideStage::OnBackKey});
  // Hide may be called before the first step, when there are no views yet.
  if (views_) views_->HideStep();
}

}  // namespace larkmoor
