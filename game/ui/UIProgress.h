/*
 * Holds a value and its maximum, and shows them on a slider and in a text beneath it. Each change
 * of the value goes through Show, which clamps and draws it. A setter stops a running count first,
 * so that the count can't overwrite the new value.
 */
#pragma once
#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// How far something has come, as a bar and in words, on the shared piece ProgressBar:
//
//   UIProgress experience_{this, "Root/ExpBar"};
//   experience_.SetData(30, 100);       // 30/100
//   experience_.AnimateTo(55, 0.4f);
class UIProgress {
 public:
  explicit UIProgress(const Component* owner, const char* bar) : bar_(owner, bar) {}
  // The count's callback holds `this`, so it has to end with the bar.
  ~UIProgress() { count_.Kill(); }

  // The format gets both numbers; without one, the usual is taken.
  void SetData(int current, int max, std::string format = {}) {
    format_ = format.empty() ? Localized("UI_progress") : std::move(format);
    // The maximum comes first, as Show clamps to it: on a fresh bar, SetData(30, 100) would
    // otherwise show 1/100.
    max_ = Checked(max);
    SetCurrent(current);
  }
  void SetMax(int max) {
    max_ = Checked(max);
    // Fits the value to the new maximum: 80 of 100 becomes 50 of 50 after SetMax(50).
    SetCurrent(int(current_));
  }
  void SetCurrent(int current) {
    count_.Kill();
    Show(float(current));
  }
  void AnimateTo(int value, float seconds, Callback<> onFinish = {}) {
    count_.Kill();
    if (!bar_) return onFinish();
    // Without the clamp, a count from 0 to 150 of 100 would be full after two thirds of the time
    // and then stand still.
    count_ = Change(current_, float(std::clamp(value, 0, max_)), seconds,
                    {bar_.Get().Get(), [this](float shown) { Show(shown); }});
    count_.Ease(Ease::Linear).Then(std::move(onFinish));
  }
  int Current() const { return int(current_); }
  float GetProgress() const { return current_ / float(max_); }

 private:
  static int Checked(int max) {
    // The maximum is at least 1, so GetProgress never divides by zero.
    if (max < 1) Log::Error("a progress bar has no room for " + std::to_string(max));
    return std::max(max, 1);
  }
  void Show(float current) {
    current_ = std::clamp(current, 0.f, float(max_));
    if (!bar_) return;
    bar_->SetRange(0, float(max_));
    bar_->SetValue(current_);
    if (const auto text = bar_->Find<Text>("ProgressText")) text->SetText(Format(format_, int(current_), max_));
  }

  TransformBind<Slider> bar_;
  std::string format_ = "{0}/{1}";
  int max_ = 1;
  float current_ = 0;
  Tween count_;
};

}  // namespace larkmoor
