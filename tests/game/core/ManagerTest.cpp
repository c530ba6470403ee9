/*
 * Checks that counts of items in use stop at zero, and follows the life of a Manager: made on the
 * first Instance call, kept through a change of scene, and replaced by one placed by hand once it
 * is destroyed.
 */
#include "game/core/Manager.h"

#include <doctest/doctest.h>

#include "game/core/TempUseItemData.h"

using namespace larkmoor;

namespace {

// A hook counts only if Instance already returns this object, so the manager must be known before
// its hooks run.
struct Counter : Manager<Counter> {
  int woken = 0, made = 0;
  void OnWake() override { woken += &Instance() == this; }
  void InitImmediately() override { made += &Instance() == this; }
};

}  // namespace

TEST_CASE("no item is in use less than not at all") {
  TempUseItemData inUse;
  CHECK(inUse.RemoveCount(601, 1) == 0);
  CHECK(inUse.AddCount(601, 2) == 2);
  CHECK(inUse.RemoveCount(601, 3) == 0);
  CHECK(inUse.AddCount(601, 1) == 1);
  inUse.ClearCount(601);
  CHECK(inUse.GetCount(601) == 0);
}

TEST_CASE("a manager is made once, survives scenes, and gives way to one that stands in a scene") {
  World world;
  world.scenes.SetBuilder([](const std::string&, SceneObject&) { return true; });
  Counter& first = Counter::Instance();
  CHECK(first.woken == 1);
  CHECK(first.made == 1);
  world.scenes.Load("next");
  world.RunFrame();
  CHECK(&Counter::Instance() == &first);
  first.Object().DestroyNow();
  auto placed = SceneObject::Create("placed")->Add<Counter>();
  CHECK(&Counter::Instance() == placed.Get());
  // InitImmediately is for a manager that Instance makes itself.
  CHECK(placed->made == 0);
}
