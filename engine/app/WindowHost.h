#pragma once
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

namespace engine {

// How scripts, pictures and the command line reach the game's windows.
class WindowHost {
 public:
  virtual ~WindowHost() = default;
  // None, with a line in the log, if there is no such window. `type` is one of the game's ways to open one.
  virtual Ref<SceneObject> Open(const std::string& path, std::string_view type = {}) = 0;
  virtual Ref<SceneObject> Find(std::string_view path) const = 0;  // if it is shown
  virtual Ref<SceneObject> Focus() const = 0;                      // the one that takes the back key
  virtual std::string FocusPath() const = 0;
  virtual bool AtRest() const = 0;           // none is opening, closing or covered for a change
  virtual std::string Describe() const = 0;  // what is open, for people to read
};

}  // namespace engine
