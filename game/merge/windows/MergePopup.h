#pragma once

#include "game/merge/board/MergeTypes.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// What the popups around the board share: a dark veil, and one way out for the close button, the veil and the back key.
class MergePopup : public UIWindow {
 public:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void PrivateAwake() final;
  void OnClickBgMask() override { Dismiss(); }
  void OnAndroidBackDown() override { Dismiss(); }

 protected:
  virtual void Prepare() {}  // once, as it is made
  virtual void Dismiss() { Leave(); }
};

// Tells the player at the button why nothing has happened. For lack of diamonds the store opens, if there is one yet.
void ExplainRefusal(MergeAnswer::Reason reason, const Ref<SceneObject>& button);

// At one of its pages; false while the player has no store. `enter` tells the reports what led there.
bool OpenStoreAt(int page, const char* enter);

}  // namespace larkmoor
