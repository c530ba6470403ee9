#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"

namespace engine {

class SceneObject;

// A scene on its way. It is built at the next frame and waits there, at 0.9, until it may become the scene.
class SceneLoad {
 public:
  const std::string& Name() const { return name_; }
  float Progress() const { return progress_; }  // 0, 0.9 when it could begin, 1 when it is the scene
  bool Done() const { return progress_ >= 1; }
  bool Failed() const { return failed_; }
  void Hold() { held_ = true; }
  void Release() { held_ = false; }

 private:
  friend class Scenes;
  friend class World;
  std::string name_;
  float progress_ = 0;
  bool held_ = false, failed_ = false;
  Ref<SceneObject> root_;
};

// The scene that is being played, and the change to the next one. A change destroys all objects of the old scene, with
// their routines; those under World::Persistent survive.
class Scenes {
 public:
  // Fills the inactive `root` with the objects of a scene; false if there is no such scene.
  using Builder = std::function<bool(const std::string& name, SceneObject& root)>;
  void SetBuilder(Builder builder) { builder_ = std::move(builder); }

  // The newest call wins over one that is still on its way.
  std::shared_ptr<SceneLoad> Load(std::string name);

  const std::string& Name() const { return name_; }
  SceneObject* Root() const { return root_.Get(); }
  bool Loading() const { return next_ != nullptr; }
  Signal<const std::string&> onChanged;

 private:
  friend class World;
  void Advance();

  Builder builder_;
  std::string name_;
  Ref<SceneObject> root_;
  std::shared_ptr<SceneLoad> next_;
};

}  // namespace engine
