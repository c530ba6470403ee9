#include <doctest/doctest.h>

#include "game/flow/GamePauseManager.h"
#include "game/flow/GameplayInfoManager.h"
#include "game/flow/PreloadSubSystem.h"
#include "game/flow/ProfilerSystem.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "what waits for the player's return is done once") {
  int done = 0;
  GamePauseManager::Instance().AddCallback([&] { ++done; });
  for (bool paused : {true, false, true, false}) app.world.Pause(paused);
  CHECK(done == 1);
}

TEST_CASE_FIXTURE(Program, "frames are counted in real time") {
  app.world.clock.SetScale(0);
  Run(1.5f);
  CHECK(ProfilerSystem::Instance().FPS() == doctest::Approx(60).epsilon(0.01));
}

TEST_CASE_FIXTURE(Program, "preloaded templates outlast an unloading") {
  PreloadSubSystem::Instance().PreloadAsset({"UI/Gallery"});
  const std::weak_ptr kept = PreloadSubSystem::Instance().GetTemplate("UI/Gallery");
  app.world.LowMemory();
  CHECK_FALSE(kept.expired());
}

TEST_CASE_FIXTURE(Program, "a part knows the thing that it belongs to, as far up as is asked") {
  const auto thing = SceneObject::Create("thing"), part = SceneObject::Create("part", thing);
  GameplayInfoManager& infos = GameplayInfoManager::Instance();
  infos.Register(thing, {.id = 7});
  CHECK_FALSE(infos.QueryByTransform(part, 1));
  CHECK(infos.QueryByTransform(part, 2)->id == 7);
  infos.UnRegister(thing);
  CHECK_FALSE(infos.QueryByTransform(part, 2));
}
