#pragma once
#include <cmath>
#include <string>

#include "engine/animation/Tween.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// A label of a window that shows a number, and counts to the next one:
//
//   UINumberText eggs_{this, "Currency/EasterEgg/Count"};
//   eggs_.AnimateTo(balance, 0.5f);
class UINumberText {
 public:
  UINumberText(const Component* owner, const char* path, std::string format = "{0}")
      : label_(owner, path), format_(std::move(format)) {}
  ~UINumberText() { count_.Kill(); }

  int Current() const { return current_; }
  void SetCurrent(int current) {
    current_ = current;
    if (label_) label_->SetText(Format(format_, current));
  }
  void UpdateFormat(std::string format) {
    format_ = std::move(format);
    SetCurrent(current_);
  }
  // `onValueChange` hears of every number that is shown on the way.
  void AnimateTo(int value, float seconds, Callback<> onFinish = {}, Callback<int> onValueChange = {}) {
    count_.Kill();
    if (!label_ || value == current_) return onFinish();
    count_ = Count(current_, value, seconds, {label_.Get().Get(), [this, onValueChange](int64_t shown) {
                                                SetCurrent(int(shown));
                                                onValueChange(int(shown));
                                              }});
    count_.Ease(Ease::Linear).Then(std::move(onFinish));
  }
  bool IsAnimating() const { return count_.Running(); }
  const Ref<Text>& GetText() const { return label_; }

 private:
  TransformBind<Text> label_;
  std::string format_;
  int current_ = 0;
  Tween count_;
};

}  // namespace larkmoor
