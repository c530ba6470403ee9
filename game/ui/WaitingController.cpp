/*
 * Shows a waiting window above the ordinary ones and takes it down again. The manager functions
 * reach it by its path alone; OpenWindow hands over timeout and delay in that order, and
 * OnOpenWindow reads them by position. A timer closes the window if nobody else does.
 */
#include "engine/animation/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/ui/WaitingManager.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "RovudED/Waiting";

// Waits hidden for its next time.
class WaitingController : public UIWindow {
 public:
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Waiting; }
  void OnOpenWindow(const OpenArgs& args) override {
    Cancel("timeout");
    Repeat("timeout", args.Get<float>(0, 30), 0, [this] { CloseWindowWithinUIMgr(false); });
    // The fade of an earlier opening must not run on into this one. With a delay of 0.5 the
    // picture is whole after 0.65 seconds.
    KillTweens(group_.Get());
    group_->alpha = 0;
    Fade(group_.Get(), 1, 0.15f).Delay(args.Get<float>(1, 0));
  }
  void OnCloseWindow(bool) override { Cancel("timeout"); }

 private:
  TransformBind<CanvasGroup> group_{this, "Image"};
};
REGISTER_WINDOW(WaitingController, Path);

}  // namespace

void WaitingManager::OpenWindow(float timeOut, float delay) {
  UIManager::Instance().OpenWindow(Path, UIWindowType::PopupTip, {timeOut, delay});
}

void WaitingManager::CloseWindow() { UIManager::Instance().CloseWindow(Path, false); }

bool WaitingManager::IsOpening() { return UIManager::Instance().IsWindowOpen(Path); }

}  // namespace larkmoor
