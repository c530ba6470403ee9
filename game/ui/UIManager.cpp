/*
 * Opening always ends in the private Open and closing in Close, which between them keep two lists.
 * windows_ has the living windows, hidden ones too; stack_ has those opened as Normal or PopupTip,
 * and decides which one is closed or reloaded when another comes or goes. Both methods call into
 * the windows, which may close or destroy themselves or others meanwhile, so a Ref is checked
 * again after such calls. The focus is not stored but worked out from windows_ whenever it is
 * asked for.
 */
#include "game/ui/UIManager.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/types/Values.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputBlock.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

// Windows of the other types stay beside the stack, so opening a stacked one doesn't close them.
bool IsStacked(UIWindowType type) { return type == UIWindowType::Normal || type == UIWindowType::PopupTip; }

// The first that is named.
UIWindowLayer LayerOf(std::initializer_list<UIWindowLayer> wishes, UIWindowType type) {
  // For example, a call that names no layer for a window whose property says Waiting gives {None,
  // Waiting}, hence Waiting; the type isn't looked at.
  for (const UIWindowLayer wish : wishes) {
    if (wish != UIWindowLayer::None) return wish;
  }
  if (type == UIWindowType::PopupTip) return UIWindowLayer::PopupTip;
  return type == UIWindowType::SystemPopupTip ? UIWindowLayer::SystemTip : UIWindowLayer::Normal;
}

}  // namespace

Ref<UIWindow> UIManager::OpenWindow(std::string_view path, const OpenArgs& args) {
  return OpenWindow(path, UIWindowType::PopupTip, args);
}

Ref<UIWindow> UIManager::OpenWindow(std::string_view path, UIWindowType type, const OpenArgs& args,
                                    UIWindowLayer layer) {
  return Open(path, nullptr, {type, layer}, args);
}

std::string UIManager::PathOf(const ComponentClass& component) {
  // The empty path for an unknown class makes Open return none and Cached find nothing.
  if (const WindowClass* known = WindowClass::Find(component)) return known->path;
  Log::Error(component.name + " is no registered window");
  return {};
}

Ref<UIWindow> UIManager::Open(std::string_view path, const ComponentClass* component, const Way& way,
                              const OpenArgs& args) {
  if (path.empty()) return {};
  // On its way out, it can't take another order: that is for a fresh one.
  if (const auto old = Cached(path, component); old && old->closing_) Close(*old, *old->closing_);
  // Looked up again, since Close has either destroyed the old one or merely hidden it. A hidden
  // one is used again.
  Ref<UIWindow> window = Cached(path, component);
  UIRoot& root = UIRoot::Instance();
  if (!window) {
    if (!component) {
      // The class is needed only to create a window; one that waits hidden is found by its path
      // alone.
      const WindowClass* known = WindowClass::Find(path);
      if (!known) {
        Log::Error("there is no class for the window " + std::string(path));
        return {};
      }
      component = known->component;
    }
    window = root.CreateWindow(path, *component, way.map ? root.MapRoot : root.mRoot);
    if (!window) {
      Log::Error("Create ui fail: " + std::string(path));
      return {};
    }
    window->path_ = path;
    window->type_ = way.type;
  }
  // Moves a window that is used again to the end, where Cached finds it first, and drops those
  // that were destroyed.
  std::erase_if(windows_, [&](const Ref<UIWindow>& other) { return !other || other == window; });
  windows_.push_back(window);
  if (IsStacked(way.type)) PutOnStack(window, way.type);
  // The layer named by the call goes before the window's own, and that before the default of its
  // type.
  if (window->Object().Parent() != root.MapRoot)
    root.SetCanvasOrder(*window, LayerOf({way.layer, window->property_.layer}, way.type));

  window->SetOpen(true);
  // Close calls those who wait, too, so they hear even if the window goes before it has come in.
  if (way.onComplete) window->whenIn_.push_back(way.onComplete);
  const Callback<> in(window.Get(), [window] { window->CallWaiting(); });
  if (way.animate) {
    Guarded(window->path_, [&] { window->EnterAnimation(in); });
  } else {
    // Without an animation, they are called before OnOpenWindow.
    in();
  }
  Guarded(std::string(path) + ", opening", [&] { window->OnOpenWindow(args); });
  if (!window) return {};  // it may have found that it isn't needed
  if (window->isPlayDefaultOpenAudio) AudioManager::Instance().PlaySound("sfx_ui_Common_OpenWindow");
  EventDispatcher::DispatchEvent(Events::OnOpenWindow, window);
  return window;
}

void UIManager::PutOnStack(const Ref<UIWindow>& window, UIWindowType type) {
  // It is on the stack already, so those above it go. They are popped before they are closed:
  // Close then doesn't find them on the stack and reloads nothing in between. With A, B, C and A
  // opened again, C closes, then B, and A stays.
  if (std::find(stack_.begin(), stack_.end(), window) != stack_.end()) {
    while (!stack_.empty() && !(stack_.back() == window)) {
      const auto top = stack_.back();
      stack_.pop_back();
      if (top) Close(*top, true);
    }
    return;
  }
  // Here the old top is still on the stack, so Close takes it off and reloads the one below before
  // the new one is pushed. With A, B and a Normal C, B closes, A is reloaded, and the stack is A,
  // C.
  if (type == UIWindowType::Normal && !stack_.empty() && stack_.back()) Close(*Ref(stack_.back()), true);
  stack_.push_back(window);
}

// Closes at once, without an animation. Callers that don't want the next window reloaded take this
// one off the stack first.
void UIManager::Close(UIWindow& window, bool destroy) {
  const Ref<UIWindow> open(&window);
  window.CallWaiting();
  // A waiting callback may have destroyed the window. Hiding a hidden one does nothing, but
  // destroying it goes on, with OnCloseWindow called again.
  if (!open || (!destroy && !window.open_)) return;
  Guarded(window.path_ + ", closing", [&] { window.OnCloseWindow(destroy); });
  if (!open) return;
  window.SetOpen(false);
  if (destroy) {
    std::erase(windows_, open);
    window.Object().Destroy();
  } else {
    window.Object().SetActive(false);
  }

  const auto place = std::find(stack_.begin(), stack_.end(), open);
  // Windows beside the stack, or popped by the caller, are done here.
  if (place == stack_.end()) return;
  stack_.erase(place);
  while (!stack_.empty() && !stack_.back()) stack_.pop_back();
  if (stack_.empty()) return;
  const auto top = stack_.back();
  // One that is leaving needn't be reloaded; its own Close turns to the next.
  if (top->closing_) return;
  top->SetOpen(true);
  Guarded(top->path_ + ", reloading", [&] { top->OnReloadWindow(); });
}

// The header only declares UIWindow, so its template CloseWindowNew can't call the member itself.
void UIManager::CloseAnimated(UIWindow& window, bool destroy, bool animate, Callback<> onComplete) {
  window.CloseWindowWithinUIMgrNew(destroy, animate, std::move(onComplete));
}

// True tells that there was a window, shown or hidden, not that it was open.
bool UIManager::CloseWindow(std::string_view path, bool destroy) {
  const auto window = Cached(path);
  if (window) Close(*window, destroy);
  return bool(window);
}

void UIManager::CloseAllOpenWindows(bool destroy) {
  while (!stack_.empty()) {
    const auto top = stack_.back();
    if (top && top->type_ == UIWindowType::Fixed) return;
    // Popped before it is closed, or Close would reload the next one just before its own turn
    // comes.
    stack_.pop_back();
    if (top) Close(*top, destroy);
  }
}

void UIManager::ClearAllWindows() {
  // With an empty stack, no window is reloaded while all are going.
  stack_.clear();
  // A copy, since Close erases from windows_.
  for (const auto& window : std::vector(windows_)) {
    if (window) Close(*window, true);
  }
}

Ref<UIWindow> UIManager::Cached(std::string_view path, const ComponentClass* component) const {
  // From the end, because several classes may share a path and the one opened last is meant.
  for (auto window = windows_.rbegin(); window != windows_.rend(); ++window) {
    if (*window && (*window)->path_ == path && (!component || &(*window)->Class() == component)) return *window;
  }
  return {};
}

Ref<UIWindow> UIManager::Opened(std::string_view path) const {
  const auto window = Cached(path);
  return window && window->IsOpen() ? window : nullptr;
}

bool UIManager::IsWindowOpen(std::string_view path) const { return bool(Opened(path)); }

std::vector<Ref<UIWindow>> UIManager::GetOpenWindows() const {
  std::vector<Ref<UIWindow>> open;
  std::ranges::copy_if(windows_, std::back_inserter(open),
                       [](const auto& window) { return window && window->IsOpen(); });
  return open;
}

bool UIManager::OnlyThisUIOpen(const std::vector<std::string>& paths) const {
  const auto& levels = UIRoot::Instance().MapRoot;
  return std::all_of(windows_.begin(), windows_.end(), [&](const Ref<UIWindow>& window) {
    // Windows that are hidden or gone don't matter either.
    return !window || !window->IsOpen() || window->Object().Parent() == levels ||
           std::find(paths.begin(), paths.end(), window->path_) != paths.end();
  });
}

Ref<UIWindow> UIManager::GetCurrentFocusWindow() const {
  Ref<UIWindow> best;
  for (const auto& window : windows_) {
    // A window that is leaving gives up the focus at once, so the back key already reaches the
    // next one.
    if (!window || !window->open_ || window->closing_ || !window->Object().Active()) continue;
    // Tips such as TipBoxItemsController decline the focus and are passed over, however far in
    // front they are.
    if (window->property_.allowBecomeTopWindow && (!best || window->depth_ > best->depth_)) best = window;
  }
  return best;
}

void UIManager::ShowLoading() {
  const auto& loading = UIRoot::Instance().mUILoading;
  if (!loading) return;
  // A fade begun by HideLoading may still be running, and would hide the screen again at its end.
  KillTweens(loading);
  loading->GetOrAdd<CanvasGroup>()->alpha = 1;
  loading->SetActive(true);
}

void UIManager::HideLoading() {
  const auto& loading = UIRoot::Instance().mUILoading;
  if (loading && loading->Active())
    Fade(loading, 0, 0.35f).RealTime().Then(loading.Get(), [loading] { loading->SetActive(false); });
}

void UIManager::OnUpdate() {
  if (!GameInput().WentDown(Key::Escape) || InputBlock::Any()) return;
  const auto focus = GetCurrentFocusWindow();
  if (!focus) return;
  // Taken only when there is a window to answer; otherwise the key press is left alone.
  GameInput().TakeKeys();
  focus->OnAndroidBackDown();
}

// --- For scripts, pictures and the command line

// Alone, a window gets what it was registered with. One without a class is shown as it is written.
Ref<SceneObject> UIManager::Open(const std::string& path, std::string_view type) {
  UIWindowType as = UIWindowType::PopupTip;
  if (!type.empty() && !SetText(as, type)) return {};
  // Asked before opening, which adds to windows_.
  const bool alone = windows_.empty();
  const WindowClass* known = WindowClass::Find(path);
  if (!known && path.find('@') != path.npos) {
    Log::Error("there is no window " + path);
    return {};
  }
  // What follows an '@' only helps to find the registered class: "A/B@C" is looked up whole, but
  // "A/B" is opened.
  const auto window = Open(path.substr(0, path.find('@')), known ? known->component : &ClassOf<UIWindow>(), {as},
                           known ? known->sampleArgs : OpenArgs());
  if (!window) return {};
  if (alone && window->Object().Find("Root")) {  // a popup wants something behind it
    if (const auto backdrop = Build("Backdrop", UIRoot::Instance().mRoot.Get())) backdrop->SetFirstSibling();
  }
  if (known && known->sampleCalls) Guarded(path + ", its sample", [&] { known->sampleCalls(*window); });
  // The sample calls may have closed it.
  return window ? &window->Object() : nullptr;
}

Ref<SceneObject> UIManager::Find(std::string_view path) const {
  const auto window = Opened(path);
  return window ? &window->Object() : nullptr;
}

Ref<SceneObject> UIManager::Focus() const {
  const auto focus = GetCurrentFocusWindow();
  return focus ? &focus->Object() : nullptr;
}

std::string UIManager::FocusPath() const {
  const auto focus = GetCurrentFocusWindow();
  return focus ? focus->path_ : "";
}

bool UIManager::AtRest() const {
  // Only leaving and the "open" state count as motion, so a window that plays another animation is
  // at rest.
  return std::none_of(windows_.begin(), windows_.end(), [](const Ref<UIWindow>& window) {
    if (!window || !window->IsOpen()) return false;
    const auto animator = window->Get<Animator>();
    return window->closing_ || (animator && animator->Playing() && animator->State() == "open");
  });
}

std::string UIManager::Describe() const {
  std::string text;
  const auto focus = GetCurrentFocusWindow();
  for (const auto& window : windows_) {
    if (!window) continue;
    const auto place = std::find(stack_.begin(), stack_.end(), window);
    text += window->path_ + " " + GetText(window->type_) + " " + std::to_string(window->depth_);
    // Counted from 1 at the bottom of the stack.
    if (place != stack_.end()) text += ", stack " + std::to_string(place - stack_.begin() + 1);
    if (!window->IsOpen()) text += ", hidden";
    if (window == focus) text += ", focus";
    text += "\n";
  }
  return text;
}

}  // namespace larkmoor
