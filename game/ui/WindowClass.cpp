/*
 * Keeps the list of registered window classes and searches it by path or by component. Where
 * several entries fit, the one registered first is found.
 */
#include "game/ui/WindowClass.h"

#include <algorithm>

namespace larkmoor {
namespace {

// Windows register during static initialization, whose order across source files isn't fixed, so
// the list is made at first use. A deque doesn't move its entries as it grows, so pointers from
// Find stay good.
std::deque<WindowClass>& Known() {
  static std::deque<WindowClass> known;
  return known;
}

template <class Test>
const WindowClass* First(Test&& test) {
  const auto found = std::find_if(Known().begin(), Known().end(), test);
  return found == Known().end() ? nullptr : &*found;
}

}  // namespace

bool WindowClass::Add(WindowClass window) {
  Known().push_back(std::move(window));
  return true;
}

const std::deque<WindowClass>& WindowClass::All() { return Known(); }

const WindowClass* WindowClass::Find(std::string_view path) {
  if (const size_t at = path.find('@'); at != path.npos) {
    return First([&](const WindowClass& window) {
      return window.path == path.substr(0, at) && window.name == path.substr(at + 1);
    });
  }
  if (auto* exact = First([&](const WindowClass& window) { return window.path == path; })) return exact;
  // Without a slash, npos + 1 is 0 and the whole path counts: "Shop/Gift" and "Gift" both look for
  // GiftController.
  const std::string name = std::string(path.substr(path.rfind('/') + 1)) + "Controller";
  return First([&](const WindowClass& window) { return window.name == name; });
}

const WindowClass* WindowClass::Find(const engine::ComponentClass& component) {
  return First([&](const WindowClass& window) { return window.component == &component; });
}

}  // namespace larkmoor
