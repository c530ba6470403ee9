#pragma once
#include <string_view>

#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

// The windows that a level opens. It runs to its end without any of them.
namespace larkmoor::LevelWindows {

inline constexpr char Hud[] = "VexloUI/GameUI/RavadIvodUI";
inline constexpr char Goal[] = "VexloUI/Level/LevelObjectiveShort";  // takes a Callback<>, for when it has closed
inline constexpr char FailNotice[] = "RovudED/LevelFailShort";

// None if the game has no such window.
inline Ref<UIWindow> Open(std::string_view path, UIWindowType type, const OpenArgs& args = {}) {
  return WindowClass::Find(path) ? UIManager::Instance().OpenWindow(path, type, args) : nullptr;
}

}  // namespace larkmoor::LevelWindows
