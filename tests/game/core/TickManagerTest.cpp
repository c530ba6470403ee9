/*
 * Checks that TickManager passes on game time each frame and tells of full seconds, at most one a
 * frame.
 */
#include "game/core/TickManager.h"

#include <doctest/doctest.h>

using namespace larkmoor;

namespace {

struct Listener : Component {
  std::vector<int64_t> frames;
  float passed = 0;
  void OnTick(float seconds) { passed += seconds; }
  void OnSecond(float seconds) {
    CHECK(seconds == 1);
    frames.push_back(GameClock().Frame());
  }
};

}  // namespace

TEST_CASE("seconds follow game time, one a frame, and keep what is left over") {
  // Step times scale is the game time per frame. With 0.4 the sum is 1.2 in frame 3, and the 0.2
  // left over brings the next second in frame 5. With 1.75 a second is due in each frame and the
  // surplus waits.
  struct {
    float step, scale;
    std::vector<int64_t> frames;
  } cases[] = {
      {0.4f, 1, {3, 5, 8, 10}},
      {1.75f, 1, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}},
      {0.4f, 0, {}},
      {0.75f, 0.5f, {3, 6, 8, 11}},
  };
  for (const auto& given : cases) {
    World world;
    world.clock.Simulate(0, given.step);
    world.clock.SetScale(given.scale);
    auto listener = SceneObject::Create("listener")->Add<Listener>();
    TickManager::Instance().AddTick({listener.Get(), &Listener::OnTick});
    TickManager::Instance().AddSecond({listener.Get(), &Listener::OnSecond});
    for (int i = 0; i < 11; ++i) world.RunFrame();
    // Removal gets a newly built pair, so it has to match by owner and method.
    TickManager::Instance().RemoveTick({listener.Get(), &Listener::OnTick});
    TickManager::Instance().RemoveSecond({listener.Get(), &Listener::OnSecond});
    for (int i = 0; i < 11; ++i) world.RunFrame();
    CHECK(listener->passed == doctest::Approx(11 * given.step * given.scale));
    CHECK(listener->frames == given.frames);
  }
}
