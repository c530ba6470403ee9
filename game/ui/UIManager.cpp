#include "game/ui/UIManager.h"

#include "engine/app/App.h"
#include "engine/app/WindowHost.h"

namespace larkmoor {

Ref<SceneObject> UIManager::OpenWindow(const std::string& path, UIWindowType) {
  return App::Current().Windows().Open(path);
}

bool UIManager::CloseWindow(const std::string& path) {
  const Ref<SceneObject> window = App::Current().Windows().Find(path);
  SceneObject::Destroy(window);
  return bool(window);
}

}  // namespace larkmoor
