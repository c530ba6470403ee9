/*
 * Opens the notice and the waiting window through UIManager, and lays a button over the screen
 * that runs an action after a tap or a time. Window setup is skipped if OpenWindow gives none.
 */
#include "game/core/Dialogs.h"

#include "engine/ui/Blocker.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIWaitingController.h"

namespace larkmoor {

namespace {

constexpr char Waiting[] = "Common/Waiting";

}  // namespace

void CommonUtils::OpenCommonConfirmWindow(NoticeUIData data, UIWindowType type) {
  const Ref<SceneObject> window = UIManager::Instance().OpenWindow("VexloUI/Common/Notice", type);
  if (window) window->GetOrAdd<NoticeController>()->SetData(std::move(data));
}

void CommonUtils::BubbleCloseButton(Callback<> action, float seconds, bool canClick) {
  static Ref<SceneObject> shown;
  // One at a time: while the last object exists, a further call is refused and its action isn't
  // run.
  if (shown) return Log::Error("something else is waiting for a tap on the screen already");
  shown = Screen::Current().CreateRoot("BubbleCloseButton", &World::Current().Persistent());
  shown->Get<Canvas>()->order = 9999;
  shown->Add<Blocker>();
  const Ref<Button> button = shown->Add<Button>();
  button->sound.clear();
  // Tap and timer share this. Whichever comes second finds the object gone, so the action runs
  // once.
  const auto close = [object = shown, action] {
    if (!object) return;
    object->Destroy();
    action();
  };
  if (canClick) button->onClick.Add(close);
  // Without taps only the timer can close it, so 0 seconds becomes 0.1 then. With taps, 0 means no
  // timer.
  if (seconds > 0 || !canClick) button->After(seconds > 0 ? seconds : 0.1, close);
}

void Global::ShowUIWaiting(float timeout, Callback<> onTimeout) {
  const Ref<SceneObject> window = UIManager::Instance().OpenWindow(Waiting, UIWindowType::PopupTip);
  if (window) window->GetOrAdd<UIWaitingController>()->Begin(timeout, std::move(onTimeout));
}

void Global::HideUIWaiting() { UIManager::Instance().CloseWindow(Waiting); }

}  // namespace larkmoor
