#pragma once
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

namespace engine {

// How scripts, pictures and the command line reach the game's windows.
class WindowHost {
 public:
  virtual ~WindowHost() = default;
  virtual Ref<SceneObject> Open(const std::string& path) = 0;  // none, with a line in the log, if there is no such window
  virtual Ref<SceneObject> Find(std::string_view path) const = 0;  // if it is shown
  virtual Ref<SceneObject> Focus() const = 0;                      // the one that takes the back key
  virtual std::string FocusPath() const = 0;
  virtual bool AtRest() const = 0;  // none is opening, closing or covered for a change
};

}  // namespace engine
