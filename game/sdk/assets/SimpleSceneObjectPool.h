#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "game/core/Manager.h"

namespace engine {
class Template;
}

namespace larkmoor {

// Keeps objects that come and go often, such as rows of lists or flying coins, instead of making each anew:
//
//   SimpleSceneObjectPool pool{parking};  // an object of the owner's, where they wait
//   auto row = pool.Create("VexloUI/Shop/Row");
//   pool.Release(row);
class SimpleSceneObjectPool {
 public:
  explicit SimpleSceneObjectPool(Ref<SceneObject> root) : root_(std::move(root)) {}

  // An object of the template, shown. Without a path, or if there is no such template, an empty one.
  Ref<SceneObject> Create(const std::string& path = {});
  // Hides it until it is needed again. It is destroyed, and the answer true, if there are enough or it isn't from here.
  bool Release(const Ref<SceneObject>& object);

  // Makes objects ahead until `count` are waiting; `prepare` gets each new one.
  void CreateCache(const std::string& path, const std::function<void(const Ref<SceneObject>&)>& prepare, int count);
  // More than `free` wait only as long as there are less than `total` in all.
  void SetCapacity(const std::string& path, int free, int total);

  // Destroys what waits. What is in use stays, and is destroyed when released.
  void Clear(const std::string& path);
  void ClearAll();

 private:
  struct Shelf {
    std::shared_ptr<const engine::Template> made;
    int freeCapacity = 10, totalCapacity = 15;
    std::unordered_set<Ref<SceneObject>> all;  // in use or waiting
    std::vector<Ref<SceneObject>> free;
  };
  Shelf& ShelfOf(const std::string& path);
  Ref<SceneObject> Make(Shelf& shelf);
  void Park(Shelf& shelf, const Ref<SceneObject>& object);

  Ref<SceneObject> root_;
  std::map<std::string, Shelf> shelves_;
};

}  // namespace larkmoor
