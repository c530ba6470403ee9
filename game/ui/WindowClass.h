#pragma once
#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Component.h"
#include "game/ui/OpenArgs.h"

namespace larkmoor {

class UIWindow;

// A window class and the template it is made for, so that anybody can open the window by its path alone, without the
// class's header; and a sample of what its openers hand to it, for pictures and checks.
//
//   REGISTER_WINDOW(ShopController, "VexloUI/Shop/ShopNew");
//   REGISTER_WINDOW(WaitingController, "RovudED/Waiting", 30, 0);  // arguments, or the calls that follow:
//   REGISTER_WINDOW(GiftController, "Gift", [](GiftController& gift) { gift.SetData({101, 5}); });
//
// A class with several templates has a line for each. Of several classes for one template, each may have a template of
// its own, called PATH@CLASS; see UIManager::OpenWindow<T>.
struct WindowClass {
  const engine::ComponentClass* component;
  std::string name, path;
  OpenArgs sampleArgs;
  std::function<void(UIWindow&)> sampleCalls;

  // By the template's path, or PATH@CLASS; else the class that is called like its last part, with "Controller" behind
  // it.
  static const WindowClass* Find(std::string_view path);
  static const WindowClass* Find(const engine::ComponentClass& component);
  static const std::deque<WindowClass>& All();

  template <class T, class... Sample>
  static bool Register(const char* name, const char* path, Sample... sample) {
    WindowClass window{&engine::ClassOf<T>(), name, path, {}, {}};
    if constexpr (sizeof...(Sample) == 1 && (std::is_invocable_v<Sample, T&> && ...)) {
      window.sampleCalls = [... calls = sample](UIWindow& opened) { (calls(static_cast<T&>(opened)), ...); };
    } else {
      window.sampleArgs = OpenArgs(sample...);
    }
    return Add(std::move(window));
  }

 private:
  static bool Add(WindowClass window);
};

}  // namespace larkmoor

#define REGISTER_WINDOW(T, ...) REGISTER_WINDOW_AT(__COUNTER__, T, __VA_ARGS__)
#define REGISTER_WINDOW_AT(number, T, ...) REGISTER_WINDOW_AS(number, T, __VA_ARGS__)
#define REGISTER_WINDOW_AS(number, T, ...) \
  static const bool window##number##_ = ::larkmoor::WindowClass::Register<T>(#T, __VA_ARGS__)
