/*
 * Runs a window's life between its making and its destruction: it wakes the class's hooks, adds
 * the mask and close buttons, and handles closing with or without a way out. UIManager does the
 * actual closing, while closing_ marks a window that is on its way out. Callbacks that wait for
 * either way gather in whenIn_ and whenOut_, and CallWaiting empties both. UIRoot sets the depth,
 * which moves all canvases of the window together.
 */
#include "game/ui/UIWindow.h"

#include "engine/app/Trace.h"
#include "engine/ui/Blocker.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/UIManager.h"
#include "game/ui/UITweenHelper.h"

namespace larkmoor {
namespace {

constexpr Color Veil = Color::Hex(0x2a1420ff);

}  // namespace

void UIWindow::OnWake() {
  // Runs before the close buttons are bound, so that a handler the class sets here is kept.
  Guarded(TypeName(), [&] { PrivateAwake(); });
  for (const Ref<Button>& button : Object().GetAll<Button>(true)) {
    if (button->Object().Name() == "CloseButton" && button->onClick.Empty())
      button->onClick.Set(this, &UIWindow::Leave);
  }
  // The properties have to be known before the mask is made from them.
  Guarded(TypeName(), [&] { OnInitWindowProperty(property_); });
  if (property_.bgMaskMode != UIWindowBgMaskMode::None) MakeMask();
  Guarded(TypeName(), [&] { AddEventListener(); });
  EventDispatcher::Instance().AddEventListener(Events::OnResetUI, this, [this] {
    const bool part = path_.empty();  // of another window
    if (!part && (type_ == UIWindowType::Normal || type_ == UIWindowType::PopupTip)) CloseWindowWithinUIMgr();
  });
}

// A template may have a veil of its own, which comes and goes with its clip.
void UIWindow::MakeMask() {
  Ref<SceneObject> mask = Object().Find("Dim");
  // A "Dim" that is switched off isn't used; a full-size mask is made instead, behind the other
  // children.
  if (!mask || !mask->ActiveSelf()) {
    mask = SceneObject::Create("_WindowBg", &Object());
    mask->SetAnchors({0, 0}, {1, 1});
    mask->SetInsets(0, 0, 0, 0);
    mask->SetFirstSibling();
  }
  const auto image = mask->GetOrAdd<Image>();
  image->plain = true;
  // In Normal mode the image is fully transparent but still there to take touches.
  image->color = Veil.WithAlpha(property_.bgMaskMode == UIWindowBgMaskMode::Black ? property_.bgMaskModeAlpha : 0);
  BindClick(mask, {this, &UIWindow::OnClickBgMask}, false);
}

void UIWindow::OnAndroidBackDown() {
  for (const Ref<Button>& button : Object().GetAll<Button>(true)) {
    if (button->Object().Name() != "CloseButton" || !button->Active() || !button->Usable()) continue;
    if (!button->sound.empty()) Pointer::Current().onSound(button->sound);
    // Clicks the button rather than calling Leave, so a handler of the class's own runs as well.
    // Only the first usable one counts.
    return button->Click();
  }
}

void UIWindow::EnterAnimation(Callback<> then) { UITweenHelper::PopupOpen(Object().Find("Root"), std::move(then)); }

void UIWindow::ExitAnimation(Callback<> then) { UITweenHelper::PopupClose(Object().Find("Root"), std::move(then)); }

void UIWindow::CloseWindowWithinUIMgr(bool destroy) { UIManager::Instance().Close(*this, destroy); }

void UIWindow::CloseWindowWithinUIMgrNew(bool destroy, bool animate, Callback<> onComplete) {
  // Stored before the checks below, so that a second call during the way out still has its
  // callback called, though it starts no new animation.
  if (onComplete) whenOut_.push_back(std::move(onComplete));
  if (!animate || !IsOpen()) return CloseWindowWithinUIMgr(destroy);
  if (closing_) return;
  SetClosing(destroy);
  ExitAnimation({this, [this] {
                   // Opening the window anew clears closing_, and then the end of the old
                   // animation must not close it.
                   if (closing_) CloseWindowWithinUIMgr(*closing_);
                 }});
}

void UIWindow::Leave() { CloseWindowWithinUIMgrNew(); }

Callback<> UIWindow::BeginClosing(Callback<> then) {
  whenOut_.push_back(std::move(then));
  SetClosing(true);
  // The callbacks may destroy the window, so `self` is checked before its members are touched
  // again.
  return {this, [this, self = Ref(this)] {
            CallWaiting();
            if (self && closing_) SetClosing({});
          }};
}

Until UIWindow::Closed() {
  // Holds a Ref, so that the wait also ends if the window is destroyed.
  return {[self = Ref(this)] { return !self || !self->open_; }};
}

void UIWindow::SetClosing(std::optional<bool> forGood) {
  closing_ = forGood;
  // Tests whether closing_ holds a value, not which: false still means closing, but only to hide.
  Object().GetOrAdd<CanvasGroup>()->interactable = !closing_;
}

// Whoever waits for the window hears of it once, even if it ends early.
void UIWindow::CallWaiting() {
  for (auto* waiting : {&whenIn_, &whenOut_}) {
    // The list is emptied before the calls, so a callback that closes the window again can't be
    // called twice or disturb the loop.
    for (const Callback<>& call : std::exchange(*waiting, {})) Guarded(path_ + ", end of its way", [&] { call(); });
  }
}

void UIWindow::SetOpen(bool open) {
  // Comes before the early return, so a window that is open but hidden is shown again.
  if (open) Object().SetActive(true);
  if (closing_) SetClosing({});
  if (open_ == open) return;
  open_ = open;
  Trace::Tell(open ? "open" : "close", path_);
}

void UIWindow::SetDepth(int depth) {
  Object().GetOrAdd<Canvas>()->ownOrder = true;
  // Nested canvases keep their distance: when the window goes from 100 to 140, one at 105 goes to
  // 145.
  for (const Ref<Canvas>& canvas : Object().GetAll<Canvas>(true)) canvas->order += depth - depth_;
  depth_ = depth;
}

void UIWindow::OnDestroy() {
  // Whoever still waits is told now, as no animation will end for them any more.
  CallWaiting();
  if (std::exchange(open_, false)) Trace::Tell("close", path_);
  OnDestroyWindow();
}

Ref<SceneObject> UIWindow::BindClick(std::string_view path, Callback<> action, const Ref<SceneObject>& parent,
                                     bool playAudio) {
  return BindClick((parent ? *parent : Object()).Need(path), std::move(action), playAudio);
}

Ref<SceneObject> UIWindow::BindClick(const Ref<SceneObject>& part, Callback<> action, bool playAudio) {
  if (!part) return {};
  auto button = part->Get<Button>();
  if (!button) {
    // A part that draws nothing gets a Blocker to catch the touches.
    if (!part->Get<Graphic>()) part->Add<Blocker>();
    button = part->Add<Button>();
    button->sound = "sfx_button_s";
  }
  if (!playAudio) button->sound.clear();
  // Replaces earlier handlers, so binding twice doesn't run two actions.
  button->onClick.Set(std::move(action));
  return part;
}

}  // namespace larkmoor
