#pragma once
#include "engine/ui/Text.h"
#include "game/core/TimeText.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A window that tells in Root/Timer/Text how long its event still lasts, and closes with it.
class EventWindow : public UIWindow {
 public:
  void OnUpdate() override {
    const int64_t left = TimeLeft();
    timer_->SetText(CommonUtils::FormatLongToTimeStr(left));
    if (std::exchange(left_, left) > 0 && left == 0) Leave();
  }

 protected:
  virtual int64_t TimeLeft() const = 0;  // milliseconds

 private:
  TransformBind<Text> timer_{this, "Root/Timer/Text"};
  int64_t left_ = 0;
};

}  // namespace larkmoor
