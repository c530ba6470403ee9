#pragma once
#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "engine/ui/Blocker.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"

namespace engine {

// A screen with a player's finger over it.
struct PointerFixture {
  World world;
  Screen screen{world};
  Pointer pointer{world};
  Ref<SceneObject> root;

  PointerFixture() {
    world.clock.Simulate(0);
    root = screen.CreateRoot("Root");
  }

  // An object that can be touched; its place counts from the lower left corner of its parent.
  static Ref<SceneObject> Box(std::string name, const Ref<SceneObject>& parent, Rect place) {
    auto box = SceneObject::Create(std::move(name), parent);
    box->SetAnchors({}, {});
    box->SetSize(place.Size());
    box->SetPosition(place.Centre());
    box->Add<Blocker>();
    return box;
  }

  void Frames(int count = 1) {
    while (count-- > 0) world.RunFrame();
  }
  void Press(Vec2 point) {
    world.input.Press(point);
    Frames();
  }
  void Move(Vec2 point) {
    world.input.Move(point);
    Frames();
  }
  void Release(Vec2 point) {
    world.input.Release(point);
    Frames();
  }
  void Tap(Vec2 point) {
    Press(point);
    Release(point);
  }
  void Drag(Vec2 from, Vec2 to, int steps = 4) {
    Press(from);
    for (int step = 1; step <= steps; ++step) Move(Lerp(from, to, float(step) / float(steps)));
    Release(to);
  }
};

}  // namespace engine
