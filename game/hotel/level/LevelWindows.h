#pragma once
#include <string_view>

#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

// The windows that a level opens.
namespace larkmoor::LevelWindows {

inline constexpr char Hud[] = "VexloUI/GameUI/RavadIvodUI";
inline constexpr char Goal[] = "VexloUI/Level/LevelObjectiveShort";  // takes a Callback<>, for when it has closed
inline constexpr char FailNotice[] = "RovudED/LevelFailShort";

inline Ref<UIWindow> Open(std::string_view path, UIWindowType type, const OpenArgs& args = {}) {
  return UIManager::Instance().OpenWindow(path, type, args);
}

// Whether the program may close now. In a level the player is asked first, as when leaving it. Whoever then leaves it,
// or closes the program once more instead of answering, ends both.
bool MayCloseProgram();

}  // namespace larkmoor::LevelWindows
