#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Graphic.h"

namespace engine {

class World;

// Brings everything that is to be seen into its order, draws it, and tells what lies under a point. Canvases and world
// sprites sort by named layer, then by order, then by their place in the tree.
class Screen {
 public:
  explicit Screen(World& world);
  ~Screen();
  static Screen& Current();

  // An object for screens: 1334 x 750 units around the middle of the world, with a canvas of its own.
  Ref<SceneObject> CreateRoot(std::string name, SceneObject* parent = nullptr);

  // Names of layers, from back to front. "Default" exists.
  void SetLayers(std::vector<std::string> names);
  int LayerIndex(std::string_view name) const;

  // Everything touchable under a point, in canvas units, from front to back.
  std::vector<Ref<Graphic>> HitsAt(Vec2 point) const;

  // Where a point of an object's own space is seen, and the way back. Objects on a canvas are seen as they are, others
  // through the main camera.
  Vec2 ToCanvas(const SceneObject& object, Vec2 local = {}) const;
  Vec2 ToLocal(const SceneObject& object, Vec2 canvasPoint) const;

  // The list of this frame, filled in Phase::Draw.
  const DrawList& List() const { return list_; }

 private:
  DrawList list_;
};

}  // namespace engine
