/*
 * Shows and hides the parts that hang on a facility's marker node. Parts are looked up by path at
 * the time of use, and a missing one is passed over. Just the timer group and its fill are kept
 * between calls; ChangeWorkTimer picks them, and Bind gets there through Reset, so progress can be
 * shown from then on.
 */
#include "game/hotel/facilities/FacilityMarkers.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace larkmoor {
namespace {

void Show(const Ref<SceneObject>& part, bool shown) {
  if (part) part->SetActive(shown);
}

}  // namespace

void FacilityMarkers::Bind(Ref<SceneObject> ui) {
  ui_ = std::move(ui);
  Reset();
}

void FacilityMarkers::Reset() {
  HideStep();
  HideHint();
  SetRest(false);
  HideProgress();
  ChangeWorkTimer(false);
}

void FacilityMarkers::ShowStep(const std::string& text, bool showAnim) {
  const auto badge = Part("MoveCheck");
  if (!badge) return;
  if (const auto number = badge->Find<Text>("Number")) number->SetText(text);
  badge->SetActive(true);
  if (const auto animator = badge->Get<Animator>(); animator && showAnim) animator->Play("MoveCheck_check");
}

void FacilityMarkers::HideStep() { Show(Part("MoveCheck"), false); }

void FacilityMarkers::SetStepImage(SpritePtr sprite) {
  if (const auto ground = Part("MoveCheck/CheckImage"); ground && sprite) ground->Get<Image>()->sprite = sprite;
}

void FacilityMarkers::ChangeWorkTimer(bool isHighClass) {
  const auto timers = Part("WorkTimer");
  if (!timers) return;
  // With every group dark, a change in the middle of work stays hidden until the next ShowProgress
  // lights the chosen one.
  for (const auto& group : timers->Children()) group->SetActive(false);
  timer_ = timers->Find(isHighClass ? "HighClassGroup" : "NormalGroup");
  fill_ = timer_ ? timer_->Find<Image>("FillArea") : nullptr;
}

void FacilityMarkers::ShowProgress(float part) {
  Show(timer_, true);
  if (fill_) fill_->fillAmount = part;
}

void FacilityMarkers::HideProgress() { Show(timer_, false); }

void FacilityMarkers::SetRest(bool shown) { Show(Part("Rest"), shown); }

// Its clip begins anew whenever it is shown.
void FacilityMarkers::PlayHint() {
  // Off and on again, so that a hint already on show starts over.
  HideHint();
  Show(Part("Hint"), true);
}

void FacilityMarkers::HideHint() { Show(Part("Hint"), false); }

}  // namespace larkmoor
