#include "game/sdk/assets/SimpleSceneObjectPool.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "game/sdk/assets/AssetPath.h"

namespace larkmoor {

SimpleSceneObjectPool::Shelf& SimpleSceneObjectPool::ShelfOf(const std::string& path) {
  const auto [entry, isNew] = shelves_.try_emplace(path);
  if (isNew && !path.empty()) entry->second.made = Assets::Get<Template>(AssetPath(path));
  return entry->second;
}

Ref<SceneObject> SimpleSceneObjectPool::Make(Shelf& shelf) {
  SceneObject* parent = root_.Get();
  Ref<SceneObject> object = shelf.made ? shelf.made->Build(parent) : SceneObject::Create("Pooled", parent);
  shelf.all.insert(object);
  return object;
}

void SimpleSceneObjectPool::Park(Shelf& shelf, const Ref<SceneObject>& object) {
  object->SetActive(false);
  object->SetParent(root_);
  shelf.free.push_back(object);
}

Ref<SceneObject> SimpleSceneObjectPool::Create(const std::string& path) {
  Shelf& shelf = ShelfOf(path);
  while (!shelf.free.empty()) {
    const Ref<SceneObject> object = shelf.free.back();
    shelf.free.pop_back();
    if (!object) continue;  // somebody has destroyed it
    object->SetActive(true);
    return object;
  }
  return Make(shelf);
}

bool SimpleSceneObjectPool::Release(const Ref<SceneObject>& object) {
  const auto owner = std::find_if(shelves_.begin(), shelves_.end(),
                                  [&](const auto& entry) { return entry.second.all.contains(object); });
  if (!object || !root_ || owner == shelves_.end()) {
    SceneObject::Destroy(object);
    return true;
  }
  Shelf& shelf = owner->second;
  if (std::find(shelf.free.begin(), shelf.free.end(), object) != shelf.free.end()) return false;
  std::erase_if(shelf.all, [](const auto& each) { return !each; });
  if (int(shelf.free.size()) < shelf.freeCapacity || int(shelf.all.size()) < shelf.totalCapacity) {
    Park(shelf, object);
    return false;
  }
  shelf.all.erase(object);
  object->Destroy();
  return true;
}

void SimpleSceneObjectPool::CreateCache(const std::string& path,
                                        const std::function<void(const Ref<SceneObject>&)>& prepare, int count) {
  Shelf& shelf = ShelfOf(path);
  while (int(shelf.free.size()) < count) {
    const Ref<SceneObject> object = Make(shelf);
    if (prepare) prepare(object);
    Park(shelf, object);
  }
}

void SimpleSceneObjectPool::SetCapacity(const std::string& path, int free, int total) {
  Shelf& shelf = ShelfOf(path);
  shelf.freeCapacity = free;
  shelf.totalCapacity = total;
}

void SimpleSceneObjectPool::Clear(const std::string& path) {
  const auto shelf = shelves_.extract(path);
  if (!shelf) return;
  for (const auto& object : shelf.mapped().free) SceneObject::Destroy(object);
}

void SimpleSceneObjectPool::ClearAll() {
  while (!shelves_.empty()) Clear(std::string(shelves_.begin()->first));
}

}  // namespace larkmoor
