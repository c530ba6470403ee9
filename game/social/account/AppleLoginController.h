#pragma once
#include "game/social/account/Binding.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Lets the player tie their progress to an account, so that it follows them to other devices. Opened by its path alone,
// it is the one for the running game.
class AppleLoginController : public UIWindow {
 public:
  static constexpr char Path[] = "VexloUI/AppleLogin/AppleLogin";
  static Ref<AppleLoginController> Open();

  void InitInGame() { fromLogin_ = false; }    // it closes once an account is bound
  void InitFromLogin() { fromLogin_ = true; }  // it stays, and sends LOGIN_STATE_CHANGED

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override { ResetUI(); }
  void OnAndroidBackDown() override { OnCloseClick(); }

 private:
  struct Provider;
  static const Provider Social, Apple;

  void ResetUI();
  void Bind(const Provider& provider);
  void OnResult(const Provider& provider, BindingResult result);
  void OnCloseClick();

  bool fromLogin_ = false, waiting_ = false;
};

}  // namespace larkmoor
