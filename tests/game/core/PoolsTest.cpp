/*
 * Checks a pool that hands out copies of a scene object, longest waiting first, and one for plain
 * objects with a fixed limit.
 */
#include <doctest/doctest.h>

#include "game/core/ClassObjectPool.h"
#include "game/core/ObjectPoolManager.h"

using namespace larkmoor;

TEST_CASE("the shared pool hands out what has waited longest, and skips what was destroyed meanwhile") {
  World world;
  ObjectPoolManager& pools = ObjectPoolManager::Instance();
  const auto coin = SceneObject::Create("coin");
  const auto stray = pools.Spawn(coin);
  // coin has no pool yet, so recycling destroys the copy.
  pools.Recycle(stray);
  CHECK_FALSE(stray);

  pools.CreatePool(coin, 2);
  const auto a = pools.Spawn(coin), b = pools.Spawn(coin), c = pools.Spawn(coin);
  // c has waited longest but is destroyed next, so a comes out. The 2 above is no limit: b returns
  // third and is still kept.
  for (const auto& each : {c, a, b}) pools.Recycle(each);
  c->Destroy();
  CHECK(pools.Spawn(coin) == a);
  CHECK((a->Active() && !b->Active()));
  CHECK(pools.GetPooled(coin) == std::vector{b});
  pools.DestroyAll(coin);
  CHECK((!a && !b && pools.IsSpawned(pools.Spawn(coin))));
}

TEST_CASE("a pool of plain objects keeps no more than it may") {
  ClassObjectPool<int> pool(1, [] { return std::make_unique<int>(0); });
  for (int number : {1, 2}) pool.Push(std::make_unique<int>(number));
  // 2 was dropped at the limit of 1, so the second Pop gets a new 0.
  CHECK(*pool.Pop() == 1);
  CHECK(*pool.Pop() == 0);
}
