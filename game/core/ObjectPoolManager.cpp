#include "game/core/ObjectPoolManager.h"

#include "engine/assets/Template.h"

namespace larkmoor {

void ObjectPoolManager::CreatePool(const Ref<SceneObject>& original, int initialPoolSize) {
  if (!original || !pools_.try_emplace(original).second) return;
  for (int i = 0; i < initialPoolSize; ++i) Park(Copy(*original), original);
}

Ref<SceneObject> ObjectPoolManager::Spawn(const Ref<SceneObject>& original, const Ref<SceneObject>& parent,
                                          Vec2 position) {
  const auto pool = pools_.find(original);
  Ref<SceneObject> object;
  for (; !object && pool != pools_.end() && !pool->second.empty(); pool->second.pop_front())
    object = pool->second.front();
  if (!object) object = Copy(*original);
  if (pool != pools_.end()) spawned_[object] = original;
  object->SetParent(parent);
  object->SetLocalPosition(position);
  object->SetScale(1);
  object->SetActive(true);
  return object;
}

void ObjectPoolManager::Recycle(const Ref<SceneObject>& object) {
  const auto entry = spawned_.extract(object);
  if (entry && object) return Park(object, entry.mapped());
  SceneObject::Destroy(object);
}

void ObjectPoolManager::Park(const Ref<SceneObject>& object, const Ref<SceneObject>& original) {
  object->SetActive(false);
  object->SetParent(Object());
  pools_[original].push_back(object);
}

void ObjectPoolManager::RecycleAll(const Ref<SceneObject>& original) {
  for (const auto& object : GetSpawned(original)) Recycle(object);
}

ObjectPoolManager::Objects ObjectPoolManager::GetSpawned(const Ref<SceneObject>& original) const {
  Objects objects;
  for (const auto& [object, from] : spawned_) {
    if (object && (!original || from == original)) objects.push_back(object);
  }
  return objects;
}

ObjectPoolManager::Objects ObjectPoolManager::GetPooled(const Ref<SceneObject>& original) const {
  const auto pool = pools_.find(original);
  return pool == pools_.end() ? Objects() : Objects(pool->second.begin(), pool->second.end());
}

void ObjectPoolManager::DestroyPooled(const Ref<SceneObject>& original) {
  const auto pool = pools_.find(original);
  if (pool == pools_.end()) return;
  for (const auto& object : std::exchange(pool->second, {})) SceneObject::Destroy(object);
}

void ObjectPoolManager::DestroyAll(const Ref<SceneObject>& original) {
  RecycleAll(original);
  DestroyPooled(original);
}

}  // namespace larkmoor
