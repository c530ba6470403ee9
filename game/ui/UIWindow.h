#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/core/TransformBind.h"
#include "game/ui/OpenArgs.h"
#include "game/ui/UIWindowLayer.h"
#include "game/ui/WindowClass.h"

namespace larkmoor {

// What lies behind a window, over all others: nothing, something that only takes touches, or a dark veil.
enum class UIWindowBgMaskMode { None, Normal, Black };

struct UIWindowProperty {
  UIWindowBgMaskMode bgMaskMode = UIWindowBgMaskMode::None;
  float bgMaskModeAlpha = 0.6f;
  bool allowBecomeTopWindow = true;           // whether it takes the back key
  UIWindowLayer layer = UIWindowLayer::None;  // unless its opener names one
};

// The base of all windows. UIManager opens and closes them; each has a template in content/ui and a line that makes it
// known, with what its openers hand to it:
//
//   class DailyBonusController : public UIWindow {
//     TransformBind<Button> claim_{this, "Root/ClaimButton"};
//     void PrivateAwake() override { claim_->onClick.Set(this, &DailyBonusController::Claim); }
//     void Claim();
//   };
//   REGISTER_WINDOW(DailyBonusController, "VexloUI/DailyBouns/HotelDailyBonus");
//
// A CloseButton leaves, unless the class has given it something else to do.
//
// A hidden window still hears its events; OnUpdate runs only while it is shown.
class UIWindow : public Component {
 public:
  // --- For window classes to fill in. Once, as it is made:
  virtual void PrivateAwake() {}
  virtual void OnInitWindowProperty(UIWindowProperty&) {}
  virtual void AddEventListener() {}
  // Each time:
  virtual void OnOpenWindow(const OpenArgs&) {}
  virtual void OnReloadWindow() {}                 // the window on top of it has closed
  virtual void OnCloseWindow(bool /*destroy*/) {}  // or it is only hidden, to be opened again
  virtual void OnAndroidBackDown();                // unless it says otherwise, what its CloseButton does
  virtual void OnClickBgMask() {}
  virtual void OnDestroyWindow() {}  // however that came about
  // How it comes and goes, if its opener or closer wants to see that: mostly this is fine as it is, see UITweenHelper.
  // Each calls `then` at its end.
  virtual void EnterAnimation(Callback<> then);
  virtual void ExitAnimation(Callback<> then);

  // --- Closing itself: at once...
  void CloseWindowWithinUIMgr(bool destroy = true);
  // ... or after its way out, on which it takes no more taps. `onComplete` is called exactly once, just before the end.
  void CloseWindowWithinUIMgrNew(bool destroy = true, bool animate = true, Callback<> onComplete = {});
  void Leave();  // that, for good: what close buttons do
  // For a way out that isn't its ExitAnimation. It is closing until the returned callback is called; that calls `then`,
  // which should close it. If it is closed or opened anew before, `then` is called at that moment instead.
  Callback<> BeginClosing(Callback<> then);

  // --- Out of sight for a while, without closing: it keeps its place on the stack, and comes back by itself once it is
  // on top of that again.
  void HideUI() { Object().SetActive(false); }
  void ShowUI() { Object().SetActive(true); }

  // --- Parts, by the names of children. One that is missing is named in the log.
  template <class T = SceneObject>
  Ref<T> GetItem(std::string_view path) const {
    return PartOf<T>(Object(), path);
  }
  // Makes a button of any part, with `action` as all that it does. Gives the part, or none.
  Ref<SceneObject> BindClick(std::string_view path, Callback<> action, const Ref<SceneObject>& parent = {},
                             bool playAudio = true);
  Ref<SceneObject> BindClick(const Ref<SceneObject>& part, Callback<> action, bool playAudio = true);

  const std::string& WindowName() const { return path_; }  // the path it was opened by
  UIWindowType WindowType() const { return type_; }
  UIWindowLayer Layer() const { return layer_; }
  int PanelDepth() const { return depth_; }  // its canvas's order
  bool IsOpen() const { return open_ && Object().ActiveSelf(); }
  Until Closed();  // for routines: co_await window->Closed(); out of sight isn't closed
  bool IsClosing() const { return closing_.has_value(); }  // on its way out

  bool isPlayDefaultOpenAudio = true;

  void OnWake() final;
  void OnDestroy() final;

 private:
  friend class UIManager;
  friend class UIRoot;
  void MakeMask();
  void SetOpen(bool open);
  void SetDepth(int depth);
  void SetClosing(std::optional<bool> forGood);
  void CallWaiting();

  std::string path_;
  UIWindowType type_ = UIWindowType::PopupTip;
  UIWindowLayer layer_ = UIWindowLayer::None;
  int depth_ = 0;
  UIWindowProperty property_;
  bool open_ = false;
  std::optional<bool> closing_;               // for good?
  std::vector<Callback<>> whenIn_, whenOut_;  // wait for the end of its way in, and out
};

using UIWindowController = UIWindow;

}  // namespace larkmoor
