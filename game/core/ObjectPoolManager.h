#pragma once
#include <deque>
#include <unordered_map>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

// Pools of copies of objects that stand in a scene, for whoever asks. The copy that has waited longest is handed out
// first. For templates, an owner has a SimpleSceneObjectPool of its own.
class ObjectPoolManager : public Manager<ObjectPoolManager> {
 public:
  using Objects = std::vector<Ref<SceneObject>>;

  void CreatePool(const Ref<SceneObject>& original, int initialPoolSize);  // once; later calls change nothing
  // Copies of an original without a pool aren't followed, and Recycle destroys them.
  Ref<SceneObject> Spawn(const Ref<SceneObject>& original, const Ref<SceneObject>& parent = {}, Vec2 position = {});
  void Recycle(const Ref<SceneObject>& object);
  void RecycleAll(const Ref<SceneObject>& original = {});  // none: those of all pools

  bool IsSpawned(const Ref<SceneObject>& object) const { return spawned_.contains(object); }
  Objects GetSpawned(const Ref<SceneObject>& original = {}) const;
  Objects GetPooled(const Ref<SceneObject>& original) const;

  void DestroyPooled(const Ref<SceneObject>& original);  // the pool itself stays
  void DestroyAll(const Ref<SceneObject>& original);

 private:
  void Park(const Ref<SceneObject>& object, const Ref<SceneObject>& original);

  std::unordered_map<Ref<SceneObject>, std::deque<Ref<SceneObject>>> pools_;  // by original
  std::unordered_map<Ref<SceneObject>, Ref<SceneObject>> spawned_;            // with their originals
};

}  // namespace larkmoor
