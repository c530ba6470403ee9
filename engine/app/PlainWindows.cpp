#include "engine/app/PlainWindows.h"

#include "engine/animation/Animator.h"
#include "engine/app/Trace.h"
#include "engine/assets/Template.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"

namespace engine {

Ref<SceneObject> PlainWindows::Open(const std::string& path) {
  if (auto open = Find(path)) return open;
  auto root = World::Current().Persistent().Find("Windows");
  if (!root) root = Screen::Current().CreateRoot("Windows", &World::Current().Persistent());
  auto object = Build(path, root.Get());
  if (!object) return {};
  auto canvas = object->GetOrAdd<Canvas>();
  canvas->ownOrder = true;
  canvas->order = 1000 + 20 * int(windows_.size());
  if (auto* controller = ComponentClass::Find(path.substr(path.rfind('/') + 1) + "Controller")) {
    const auto& own = object->Components();
    if (std::none_of(own.begin(), own.end(), [&](Component* c) { return &c->Class() == controller; }))
      object->Add(*controller);
  }
  const auto close = object->FindDeep("CloseButton");
  if (auto button = close ? close->Get<Button>() : nullptr) button->onClick.Add([this, path] { Close(path); });
  windows_.push_back({path, object});
  Trace::Tell("open", path);
  return object;
}

void PlainWindows::Close(const std::string& path) {
  const auto window = Find(path);
  if (!window) return;
  std::erase_if(windows_, [&](const Window& open) { return open.path == path; });
  Trace::Tell("close", path);
  const auto animator = window->Get<Animator>();
  if (animator && animator->Has("close")) {
    animator->Play("close", [window] { SceneObject::Destroy(window); });
  } else {
    window->Destroy();
  }
}

Ref<SceneObject> PlainWindows::Find(std::string_view path) const {
  for (const Window& window : windows_) {
    if (window.path == path && window.object && window.object->Active()) return window.object;
  }
  return {};
}

bool PlainWindows::AtRest() const {
  return std::none_of(windows_.begin(), windows_.end(), [](const Window& window) {
    const auto animator = window.object ? window.object->Get<Animator>() : nullptr;
    return animator && animator->Playing() && animator->State() == "open";
  });
}

Ref<SceneObject> PlainWindows::Focus() const { return Find(FocusPath()); }

std::string PlainWindows::FocusPath() const {
  for (auto window = windows_.rbegin(); window != windows_.rend(); ++window) {
    if (window->object && window->object->Active()) return window->path;
  }
  return {};
}

}  // namespace engine
