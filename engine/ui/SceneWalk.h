#pragma once
#include <limits>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

class Canvas;
class Component;
class DrawList;
class Graphic;
class SceneObject;
class Screen;

// How a part of the scene is seen.
struct View {
  Affine toCanvas;     // from world units
  uint32_t stamp = 0;  // another number for every other transform

  static const View OfCanvases;
  static View Of(const Affine& toCanvas);
};

// Goes through the scene and gathers the graphics that are to be seen, or that a touch may meet, from back to front.
class SceneWalk {
 public:
  struct Found {
    Graphic* graphic;
    Affine toCanvas;
    uint32_t stamp;
    float alpha;
    int clip;
  };
  enum class Purpose { Drawing, Touching };

  // Gathers what shows in `area`. Without `canvases`, only the world outside of them.
  SceneWalk(Screen& screen, Purpose purpose, const View& world, const Rect& area, bool canvases = true);

  void Add(const SceneObject& object);  // with all below it
  static constexpr int AllOrders = std::numeric_limits<int>::max();
  void Draw(DrawList& list, int belowOrder = AllOrders);
  template <class F>
  void EachFromFront(F&& visit) {
    Sort();
    for (auto run = runs_.rbegin(); run != runs_.rend(); ++run) {
      for (int i = run->end; i-- > run->begin;) visit(found_[size_t(i)]);
    }
  }

 private:
  // What holds for an object and everything below it, unless something there changes it.
  struct Context {
    Rect clip;
    int clipIndex = 0;
    int layer = 0, order = 0;
    float alpha = 1;
    bool touches = true, onCanvas = false;
  };
  // Neighbours of the same layer and order.
  struct Run {
    int layer, order, begin, end;
  };
  void Visit(const SceneObject& object, const Context& above);
  bool Apply(const Component& component, const SceneObject& object, Context& context);
  void Take(Graphic& graphic, const SceneObject& object, const Context& context);
  void Sort();

  Screen& screen_;
  const Purpose purpose_;
  const View world_;
  const bool canvases_;
  std::vector<Found> found_;
  std::vector<Run> runs_;
  std::vector<Rect> clips_;
};

}  // namespace engine
