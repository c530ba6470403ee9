/*
 * Moves a level bar along with the experience that Underway reports as shown. Events and changes
 * in the amount underway are picked up in OnLateUpdate, which calls Follow at most once a frame.
 * Follow slides the bar within a level, or first fills it, changes the level number and starts
 * again from zero. OnEnable sets bar and number at once, without a slide.
 */
#include "game/rewards/bar/ExperienceProgress.h"

#include "game/core/Format.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/rewards/Underway.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

HotelExperenceModel& Model() { return HotelExperenceModel::Instance(); }

}  // namespace

REGISTER_COMPONENT(ExperienceProgress);

void ExperienceProgress::OnWake() {
  // Not at once: whoever has added points may be about to let them fly here.
  GameEventDispatcher::Instance().AddListener(MergeEvent::DO_REFRESH_EXPERENCE, this, [this] { changed_ = true; });
}

void ExperienceProgress::OnEnable() {
  filling_.Kill();
  level_ = Model().GetLevel();
  levelText_->SetText(std::to_string(level_));
  bar_->SetValue(Fill());
  SetLevelUpStatus();
}

void ExperienceProgress::OnLateUpdate() {
  const int before = std::exchange(underway_, Underway::To(ResourceId::Experience));
  if (std::exchange(changed_, false) || underway_ != before) Follow();
}

void ExperienceProgress::Follow() {
  SetLevelUpStatus();
  filling_.Kill();
  if (level_ == Model().GetLevel()) {
    filling_ = SlideTo(bar_, Fill(), TimeTo(Fill()));
    return;
  }
  // level_ takes on the model's level in one step, so a gain of several levels fills the bar once.
  // Follow then finds the levels equal and slides up from 0.
  filling_ = SlideTo(bar_, 1, TimeTo(1)).Then(this, [this] {
    level_ = Model().GetLevel();
    levelText_->SetText(std::to_string(level_));
    PunchScale(levelText_, 0.6f, 0.5f);
    bar_->SetValue(0);
    Follow();
  });
}

float ExperienceProgress::Fill() const {
  const int total = Model().GetCurrentLevelTotalExp();
  // 30 of 120 gives 0.25. A total of 0 or less gives a full bar and avoids dividing by zero.
  return total > 0 ? std::min(float(Underway::Shown(ResourceId::Experience)) / float(total), 1.f) : 1;
}

// From 0.20 to 0.25 takes 0.5 seconds; a distance of 0.1 or more takes the full second.
float ExperienceProgress::TimeTo(float fill) const { return std::min(std::abs(fill - bar_->value) * 10, 1.f); }

void ExperienceProgress::SetLevelUpStatus() {
  const int total = Model().GetCurrentLevelTotalExp(), points = Underway::Shown(ResourceId::Experience);
  // The points shown must reach the total too, so the glow does not come before the text beside it
  // says so.
  const bool ready = Model().IsCanLevelUp() && points >= total;
  glow_->SetActive(ready);
  arrow_->SetActive(ready);
  pointsText_->SetText(total < 0 ? Localized("UI_experience_max") : Format("{0}/{1}", points, total));
}

}  // namespace larkmoor
