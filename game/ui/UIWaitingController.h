#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Lets nobody touch anything while the game waits for an answer, but not forever.
class UIWaitingController : public UIWindow {
 public:
  void Begin(float timeout, Callback<> onTimeout);

  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Waiting; }
  void OnOpenWindow(const OpenArgs&) override { Begin(10, {}); }

 private:
  void GiveUp();

  Callback<> onTimeout_;
};

}  // namespace larkmoor
