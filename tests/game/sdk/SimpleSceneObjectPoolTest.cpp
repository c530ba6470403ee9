#include "game/sdk/assets/SimpleSceneObjectPool.h"

#include <doctest/doctest.h>

using namespace larkmoor;

TEST_CASE("objects wait in the pool until they are needed again") {
  World world;
  auto parking = SceneObject::Create("parking"), shop = SceneObject::Create("shop");
  SimpleSceneObjectPool pool(parking);
  auto row = pool.Create();
  row->SetParent(shop);
  CHECK_FALSE(pool.Release(row));
  CHECK_FALSE(pool.Release(row));  // once too often
  CHECK(parking->ChildCount() == 1);
  CHECK_FALSE(row->ActiveSelf());

  auto again = pool.Create(), other = pool.Create();
  CHECK(again == row);
  CHECK(again->ActiveSelf());
  CHECK(other != row);

  pool.Release(other);
  other->Destroy();  // by somebody else
  CHECK(pool.Create() != other);

  CHECK(pool.Release(SceneObject::Create("stranger")));
  pool.ClearAll();
  CHECK(row);  // in use
  CHECK(pool.Release(row));
  CHECK_FALSE(row);
}

TEST_CASE("a pool keeps no more than it may") {
  World world;
  SimpleSceneObjectPool pool(SceneObject::Create("parking"));
  pool.SetCapacity("", 1, 3);
  std::vector<Ref<SceneObject>> rows;
  for (int i = 0; i < 4; ++i) rows.push_back(pool.Create());
  int destroyed = 0;
  for (const auto& row : rows) destroyed += pool.Release(row);
  CHECK(destroyed == 2);  // the first may always wait, others while there are less than 3

  int made = 0;
  pool.CreateCache(
      "", [&](const auto&) { ++made; }, 5);
  CHECK(made == 3);
}
