#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace engine {

// Hears when something changes that a layout depends on: the object's own size, or a child's size, place in the order,
// visibility, coming or going.
class LayoutListener {
 public:
  virtual void LayoutChanged() = 0;

 protected:
  ~LayoutListener() = default;
};

// A node of the scene: a name, a place, children and components. Its rectangle hangs between anchors of its parent's
// (fractions of the parent's size), and it turns and scales around its pivot. In the world, outside of screens, parents
// have no size and the position is simply an offset.
class SceneObject final : public Referable {
 public:
  // A new object, active, last under `parent`, or under the scene's root.
  static Ref<SceneObject> Create(std::string name, SceneObject* parent = nullptr, bool active = true);
  static Ref<SceneObject> Create(std::string name, const Ref<SceneObject>& parent) {
    return Create(std::move(name), &*parent);
  }

  // From now on it equals none and is found nowhere. Its hooks run at the end of the frame, and what then still hangs
  // below it goes too: whoever wants to keep something moves it elsewhere until then.
  void Destroy();
  void DestroyNow();  // hooks and all that hangs below, inside this call
  static void Destroy(const Ref<SceneObject>& object) {
    if (object) object->Destroy();
  }
  static void Destroy(const Ref<Component>& component);

  const std::string& Name() const { return name_; }
  void SetName(std::string name) { name_ = std::move(name); }
  int64_t Id() const { return id_; }
  std::string Path() const;  // names from the root down, for log lines
  std::string tag;
  int layer = 0;

  // --- Shown or not
  bool ActiveSelf() const { return activeSelf_; }
  bool Active() const { return active_; }  // with all above it
  void SetActive(bool active);

  // --- Family
  Ref<SceneObject> Parent() const { return parent_; }
  enum class Keep { Local, World };  // what stays the same: its numbers, or where it is seen
  void SetParent(SceneObject* parent, Keep keep = Keep::Local);  // none: the scene's root
  void SetParent(SceneObject& parent, Keep keep = Keep::Local) { SetParent(&parent, keep); }
  void SetParent(const Ref<SceneObject>& parent, Keep keep = Keep::Local) { SetParent(parent.Get(), keep); }
  bool Under(const SceneObject* ancestor) const;  // or the same
  int ChildCount() const { return int(children_.size()); }
  int ActiveChildCount() const;
  Ref<SceneObject> Child(int index) const;         // none outside of the range
  std::vector<Ref<SceneObject>> Children() const;  // a copy: loop over it while things change
  void DestroyChildren();
  int SiblingIndex() const;
  void SetSiblingIndex(int index);  // later siblings are drawn on top
  void SetFirstSibling() { SetSiblingIndex(0); }
  void SetLastSibling() { SetSiblingIndex(1 << 30); }

  // By the names of children, inactive ones too: "Root/Title". Misses quietly; `Need` logs what is missing.
  Ref<SceneObject> Find(std::string_view path) const;
  Ref<SceneObject> Need(std::string_view path) const;
  Ref<SceneObject> FindDeep(std::string_view name) const;  // anywhere below
  template <class T>
  Ref<T> Find(std::string_view path) const {
    auto object = Find(path);
    auto found = object ? object->Get<T>() : Ref<T>();
    if (!found) MissingObject::Searched(name_, path);
    return found;
  }

  // --- Components
  template <class T>
  Ref<T> Add() {
    return static_cast<T*>(Add(ClassOf<T>()));
  }
  Component* Add(const ComponentClass& which);
  template <class T>
  Ref<T> Get() const {  // the first of this class or one that derives from it
    for (Component* component : components_) {
      if (&component->Class() == &ClassOf<T>()) return static_cast<T*>(component);
      if (auto* found = dynamic_cast<T*>(component)) return found;
    }
    return {};
  }
  template <class T>
  Ref<T> GetOrAdd() {
    auto found = Get<T>();
    return found ? found : Add<T>();
  }
  template <class T>
  std::vector<Ref<T>> GetAll(bool below = false) const {  // own ones; with those of all objects below, inactive too
    std::vector<Ref<T>> found;
    Visit([&](const SceneObject& object) {
      for (Component* component : object.components_) {
        if (auto* match = dynamic_cast<T*>(component)) found.push_back(match);
      }
      return below;
    });
    return found;
  }
  template <class T>
  Ref<T> GetAbove() const {  // on this object or the nearest one above that has it
    for (const SceneObject* object = this; object; object = object->parent_) {
      if (auto found = object->Get<T>()) return found;
    }
    return {};
  }
  const std::vector<Component*>& Components() const { return components_; }

  // --- Place, in the parent's units
  Vec2 Position() const { return position_; }  // from the anchors to the pivot
  void SetPosition(Vec2 position);
  Vec2 LocalPosition() const;  // from the parent's pivot to the own
  void SetLocalPosition(Vec2 position);
  Vec2 Scale() const { return scale_; }
  void SetScale(Vec2 scale);
  void SetScale(float scale) { SetScale({scale, scale}); }
  float Rotation() const { return rotation_; }  // degrees, counter-clockwise; may pass 360
  void SetRotation(float degrees);

  Vec2 AnchorMin() const { return anchorMin_; }
  Vec2 AnchorMax() const { return anchorMax_; }
  void SetAnchors(Vec2 min, Vec2 max);
  Vec2 Pivot() const { return pivot_; }
  void SetPivot(Vec2 pivot);
  Vec2 SizeDelta() const { return sizeDelta_; }  // how much larger than the distance between its anchors
  void SetSizeDelta(Vec2 size);
  Vec2 Size() const { return Place().size; }
  void SetSize(Vec2 size);
  Rect LocalRect() const;  // around the pivot, in its own units
  // The distances of its edges from its anchors', inwards.
  void SetInsets(float left, float bottom, float right, float top);

  // --- Place in the world; 100 units of a screen are one world unit
  const Affine& ToWorld() const { return Place().toWorld; }
  Vec2 WorldPosition() const { return ToWorld().Shift(); }
  void SetWorldPosition(Vec2 position);
  Vec2 WorldToLocal(Vec2 point) const { return ToWorld().Inverse().Apply(point); }
  Rect WorldBounds() const;
  uint32_t PlaceStamp() const { return Place().stamp; }  // another number whenever place or size have changed

  void SetLayoutListener(LayoutListener* listener) { layoutListener_ = listener; }
  void NotifyLayout();  // its own listener and its parent's

  const std::vector<SceneObject*>& RawChildren() const { return children_; }  // for tight loops that change nothing

  // Calls `visit` for this object and those below it, parents first, as long as it returns true for their parent.
  template <class Visitor>
  void Visit(Visitor&& visit) const {
    if (!visit(*this)) return;
    for (const SceneObject* child : children_) child->Visit(visit);
  }

 private:
  friend class World;
  friend class Component;
  friend class Scenes;
  struct Placement {
    Affine toWorld;
    Vec2 size;
    uint32_t stamp = 0;
  };
  explicit SceneObject(std::string name);
  static SceneObject* CreateRoot(std::string name, bool active);
  const Placement& Place() const;
  Vec2 AnchorPoint() const;
  void Changed();
  void LeaveParent();
  void MarkAllDestroyed();
  void Teardown();
  void RefreshActive();

  std::string name_;
  const int64_t id_;
  Kept<SceneObject> self_;
  SceneObject* parent_ = nullptr;
  std::vector<SceneObject*> children_;
  std::vector<Component*> components_;
  LayoutListener* layoutListener_ = nullptr;
  bool activeSelf_ = true, active_ = false, tornDown_ = false;

  Vec2 position_, sizeDelta_, anchorMin_{.5f, .5f}, anchorMax_{.5f, .5f}, pivot_{.5f, .5f}, scale_{1, 1};
  float rotation_ = 0;
  mutable Placement placement_;
  mutable uint32_t checkedAt_ = 0, parentStamp_ = 0;
  mutable bool moved_ = true;
};

template <class T>
Ref<T> Component::Get() const {
  return Object().Get<T>();
}
template <class T>
Ref<T> Component::Find(std::string_view path) const {
  return Object().Find<T>(path);
}

}  // namespace engine
