#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

enum class UIWindowType { Normal, PopupTip, Fixed, SystemPopupTip };

// Opens the game's windows by the paths of their templates. For now they simply lie on top of each other, whatever
// their type.
class UIManager : public Manager<UIManager> {
 public:
  // None, with a line in the log, if there is no such window.
  Ref<SceneObject> OpenWindow(const std::string& path, UIWindowType type = UIWindowType::Normal);
  bool CloseWindow(const std::string& path);  // false if it isn't open
};

}  // namespace larkmoor
