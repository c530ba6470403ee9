#pragma once
#include <string>
#include <utility>

#include "game/events/frame/ModelBase.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A window that is of no use without its event's present run, and closes with it. Another run may follow at once.
class RunWindow : public UIWindow {
 public:
  void OnUpdate() override {
    const std::string before = std::exchange(run_, Event().IsActivityOpened() ? Event().ActivityId() : "");
    if (!before.empty() && run_ != before && !IsClosing()) OnRunOver(before);
  }

 protected:
  virtual const Activity::CurrentRun& Event() const = 0;
  virtual void OnRunOver(const std::string& /*id*/) { Leave(); }

 private:
  std::string run_;
};

}  // namespace larkmoor
