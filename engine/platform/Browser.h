#pragma once
#include <string_view>

namespace engine {

class Browser {
 public:
  static bool IsWebAddress(std::string_view address);  // http or https, and nothing odd in it

  // Shows a page in the player's browser. Anything but a web address is refused; a headless run only logs it.
  static bool Open(std::string_view address);
};

}  // namespace engine
