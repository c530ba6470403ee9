#pragma once
#include <vector>

#include "engine/app/WindowHost.h"

namespace engine {

// Opens templates as windows, one on top of the other, for programs that have no window manager of their own. If a
// component class is named after the window's last part with "Controller" behind it, the window gets one. A button
// called CloseButton closes it.
class PlainWindows : public WindowHost {
 public:
  Ref<SceneObject> Open(const std::string& path) override;
  Ref<SceneObject> Find(std::string_view path) const override;
  Ref<SceneObject> Focus() const override;
  std::string FocusPath() const override;
  bool AtRest() const override;

 private:
  struct Window {
    std::string path;
    Ref<SceneObject> object;
  };
  void Close(const std::string& path);

  std::vector<Window> windows_;
};

}  // namespace engine
