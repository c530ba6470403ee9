#pragma once
#include <string>
#include <vector>

#include "engine/app/WindowHost.h"
#include "game/core/Manager.h"
#include "game/ui/OpenArgs.h"
#include "game/ui/UIWindowLayer.h"

namespace larkmoor {

class UIWindow;

// Opens and closes the game's windows, by the paths of their templates.
//
//   UIManager::Instance().OpenWindow("VexloUI/Setting/Setting");
//   UIManager::Instance().OpenWindow("Merge/MergeItem", UIWindowType::PopupTip, {itemId});
//   UIManager::Instance().CloseWindow("VexloUI/Setting/Setting");
//
// A closed window may wait hidden, as it was, for the next time. Of the stacked types, a Normal window closes the one
// on top of the stack and takes its place; a PopupTip lies on top of it. When the topmost one closes, the one below is
// reloaded. Opening one that lies further down closes those above it.
//
// Each path has one window; one of another class has its own, and a call without a class means the one opened last.
class UIManager : public Manager<UIManager>, public WindowHost {
 public:
  // None, with a line in the log, if there is no such template or class. It is open and shown when the call returns.
  Ref<UIWindow> OpenWindow(std::string_view path, const OpenArgs& args = {});  // as PopupTip
  Ref<UIWindow> OpenWindow(std::string_view path, UIWindowType type, const OpenArgs& args = {},
                           UIWindowLayer layer = UIWindowLayer::None);
  template <class T>
  Ref<T> OpenWindow(std::string_view path, UIWindowType type = UIWindowType::PopupTip, const OpenArgs& args = {},
                    UIWindowLayer layer = UIWindowLayer::None) {
    return Open(path, &ClassOf<T>(), {type, layer}, args).template As<T>();
  }
  // By the path that the class is registered with. `onComplete` is called once it has come in.
  template <class T>
  Ref<T> OpenWindowNew(UIWindowType type = UIWindowType::PopupTip, bool animate = true, Callback<> onComplete = {},
                       const OpenArgs& args = {}) {
    return Open(PathOf(ClassOf<T>()), &ClassOf<T>(), {type, {}, false, animate, std::move(onComplete)}, args)
        .template As<T>();
  }
  // A level, which stands behind all windows and keeps the orders that its template gives it.
  template <class T>
  Ref<T> OpenMap(std::string_view path, UIWindowType type, const OpenArgs& args = {}) {
    return Open(path, &ClassOf<T>(), {type, {}, true}, args).template As<T>();
  }

  // For good, or only hidden until it is opened again. False if there is no such window.
  bool CloseWindow(std::string_view path, bool destroy = true);
  template <class T>
  bool CloseWindowNew(bool destroy = true, bool animate = true, Callback<> onComplete = {}) {
    const auto window = Cached(PathOf(ClassOf<T>()), &ClassOf<T>());
    if (window) CloseAnimated(*window, destroy, animate, std::move(onComplete));
    return bool(window);
  }
  void CloseAllOpenWindows(bool destroy = true);  // from the top of the stack
  void ClearAllWindows();

  // Shown or waiting hidden.
  template <class T = UIWindow>
  Ref<T> GetUIWindow(std::string_view path) const {
    return Cached(path).template As<T>();
  }
  // Only if it is shown.
  template <class T = UIWindow>
  Ref<T> GetOpenedWindowByPath(std::string_view path) const {
    return Opened(path).template As<T>();
  }
  bool IsWindowOpen(std::string_view path) const;
  std::vector<Ref<UIWindow>> GetOpenWindows() const;
  bool OnlyThisUIOpen(const std::vector<std::string>& paths) const;  // levels don't count
  Ref<UIWindow> GetCurrentFocusWindow() const;                       // takes the back key: the foremost that may

  void ShowLoading();
  void HideLoading();

  void OnUpdate() override;

  // --- For scripts, pictures and the command line
  Ref<SceneObject> Open(const std::string& path, std::string_view type = {}) override;
  Ref<SceneObject> Find(std::string_view path) const override;
  Ref<SceneObject> Focus() const override;
  std::string FocusPath() const override;
  bool AtRest() const override;
  std::string Describe() const override;

 private:
  friend class UIWindow;
  struct Way {
    UIWindowType type;
    UIWindowLayer layer = UIWindowLayer::None;
    bool map = false, animate = false;
    Callback<> onComplete;
  };
  static std::string PathOf(const ComponentClass& component);
  Ref<UIWindow> Open(std::string_view path, const ComponentClass* component, const Way& way, const OpenArgs& args);
  void PutOnStack(const Ref<UIWindow>& window, UIWindowType type);
  void Close(UIWindow& window, bool destroy);
  static void CloseAnimated(UIWindow& window, bool destroy, bool animate, Callback<> onComplete);
  Ref<UIWindow> Cached(std::string_view path, const ComponentClass* component = nullptr) const;
  Ref<UIWindow> Opened(std::string_view path) const;

  std::vector<Ref<UIWindow>> windows_;  // shown or hidden, the one opened last at the end
  std::vector<Ref<UIWindow>> stack_;
};

}  // namespace larkmoor
