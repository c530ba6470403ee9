/*
 * Gives features one way to ask, to wait for a tap, to block windows and to show a waiting screen.
 * Most of it passes the call on to NoticeController, UIMask or UIManager; the tap catcher is built
 * here.
 */
#include "game/ui/Dialogs.h"

#include "engine/ui/Blocker.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIMask.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWaitingController.h"

namespace larkmoor {

void CommonUtils::OpenCommonConfirmWindow(NoticeUIData data, UIWindowType type) {
  NoticeController::Ask(std::move(data), type);
}

void CommonUtils::BubbleCloseButton(Callback<> action, float seconds, bool canClick) {
  static Ref<SceneObject> shown;
  // Nothing resets `shown`: it counts as empty again once its object is destroyed.
  if (shown) return Log::Error("something else is waiting for a tap on the screen already");
  shown = Screen::Current().CreateRoot("BubbleCloseButton", &World::Current().Persistent());
  shown->Get<Canvas>()->order = int(UIWindowLayer::TapCatcher);
  shown->Add<Blocker>();
  const Ref<Button> button = shown->Add<Button>();
  button->sound.clear();
  const auto close = [object = shown, action] {
    // The tap and the timer share this, so whichever comes second finds the object gone and
    // doesn't call back again.
    if (!object) return;
    object->Destroy();
    action();
  };
  if (canClick) button->onClick.Add(close);
  // Without a tap or a time nothing could remove the blocker, so 0.1 seconds is used then.
  if (seconds > 0 || !canClick) button->After(seconds > 0 ? seconds : 0.1, close);
}

void CommonUtils::OpenGlobalMask() { UIMask::EnableForAll(true); }
void CommonUtils::CloseGlobalMask() { UIMask::EnableForAll(false); }

void Global::ShowUIWaiting(float timeout, Callback<> onTimeout) {
  const auto window = UIManager::Instance().OpenWindow<UIWaitingController>(UINameConst::UIWaiting);
  if (window) window->Begin(timeout, std::move(onTimeout));
}

void Global::HideUIWaiting() { UIManager::Instance().CloseWindow(UINameConst::UIWaiting); }

}  // namespace larkmoor
