#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/SceneWalk.h"

namespace engine {

class Camera;
class RenderTarget;
class Renderer;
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
  int LayerIndex(std::string_view name);  // an unknown one costs a log line and comes in front of all others

  // Everything touchable under a point, in canvas units, from front to back.
  std::vector<Ref<Graphic>> HitsAt(Vec2 point);

  // Where a point of an object's own space is seen, and the way back. Objects on a canvas are seen as they are, others
  // through the main camera. Hidden objects have their places, too.
  Vec2 ToCanvas(const SceneObject& object, Vec2 local = {}) const;
  Vec2 ToLocal(const SceneObject& object, Vec2 canvasPoint) const;
  // At least its middle is on the screen, and no mask hides that. Whatever may lie in front of it doesn't count.
  bool IsSeen(const Ref<SceneObject>& object) const;

  // Every frame is shown here, or only those that somebody asks for. Without a renderer, frames are only listed and
  // pictures stay empty.
  void SetRenderer(Renderer* renderer, bool everyFrame = true) {
    renderer_ = renderer;
    everyFrame_ = everyFrame;
  }
  void Show();
  // Draws into a picture, at once: all that is to be seen, or one object with everything below it, or the world without
  // canvases, as a camera sees it that may be switched off otherwise.
  void Draw(RenderTarget& target);
  void Draw(RenderTarget& target, const SceneObject& object);
  void Draw(RenderTarget& target, const Camera& camera);
  void DrawBehind(RenderTarget& target, int order);  // only what this and higher orders would cover
  bool CanDraw() const { return renderer_; }

  // The list of this frame, filled in Phase::Draw.
  const DrawList& List() const { return list_; }

 private:
  const View& WorldView() const;
  SceneWalk WalkAll(SceneWalk::Purpose purpose, const View& world, const Rect& area, bool canvases = true);
  void Draw(RenderTarget& target, SceneWalk walk, int belowOrder = SceneWalk::AllOrders);

  World& world_;
  Renderer* renderer_ = nullptr;
  bool everyFrame_ = true;
  std::vector<std::string> layers_{"Default"};
  mutable View worldView_;
  DrawList list_;
};

}  // namespace engine
