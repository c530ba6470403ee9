#pragma once
#include <string>
#include <string_view>

#include "engine/core/Callback.h"

namespace engine {

// What happens in the game, in a word each: ("scene", "Home"), ("open", "VexloUI/Common/Notice"), ("close", ...),
// ("event", "CHANGE_GOLD"). Scripts wait for it; --trace prints it.
class Trace {
 public:
  static void Tell(std::string_view kind, std::string_view what) {
    if (kind == "scene") Scene() = what;
    Told()(kind, what);
  }
  static Signal<std::string_view, std::string_view>& Told() {
    static Signal<std::string_view, std::string_view> told;
    return told;
  }
  static std::string& Scene() {  // the one told last
    static std::string scene;
    return scene;
  }
};

}  // namespace engine
