#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/types/Record.h"

namespace engine {

enum class Axis : uint8_t { X, Y };
inline float& Along(Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }
inline float Along(const Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

// What an object asks for along one axis.
struct Demand {
  float least = 0, preferred = 0;
  float flexible = 0;  // its share of room that nobody needs
};

// The base of all components that size or place objects. Everything happens in Phase::Layout, and only where something
// has changed. Switched off, a layout leaves everything where it is.
class Layout : public Component, public LayoutListener {
 public:
  RECORD(Layout)

  // Does it at once, for the object and the layouts around it that depend on it, also while hidden. For those who need
  // to know places before the frame's end.
  static void Rebuild(const Ref<SceneObject>& object);
  static void RebuildChanged();  // the frame's own

  static Demand DemandOf(const SceneObject& object, Axis axis);

  void OnEnable() override;
  void OnDisable() override;
  void OnFieldsSet() override { LayoutChanged(); }
  void LayoutChanged() override;

 protected:
  // The size that it gives to its own object.
  virtual std::optional<float> OwnSize(Axis) const { return {}; }
  // What all children together need.
  virtual std::optional<Demand> ChildrenDemand(Axis) const { return {}; }
  virtual void PlaceChildren(Axis) {}

  template <class T>
  void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    LayoutChanged();
  }

  static std::vector<SceneObject*> ChildrenOf(const SceneObject& object);  // those that take part
  static float SizeOf(const SceneObject& object, Axis axis);               // with what its own layouts will make of it
  static void SetSize(SceneObject& object, Axis axis, float size);
  // `from` counts from the left or lower edge of the parent.
  static void SetPlace(SceneObject& object, Axis axis, float from);

 private:
  static std::vector<Layout*> LayoutsOf(const SceneObject& object);
  static void Settle(SceneObject& object, Axis axis);
  bool Resized();  // since the last call, the object itself or its parent

  Vec2 lastSize_, lastParentSize_;
  bool changed_ = false;
};

}  // namespace engine
