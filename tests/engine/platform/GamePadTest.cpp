/*
 * Plays vibration patterns on a virtual SDL pad and records the strengths that reach it. The pad's
 * rumble callback appends to a vector, and the test advances the world by frames of simulated
 * time, so nothing depends on the real clock. The pad must be attached before the first pattern
 * and detached before the subsystem is shut down.
 */
#include "engine/platform/GamePad.h"

#include <SDL.h>
#include <doctest/doctest.h>

#include "engine/animation/Motion.h"
#include "engine/core/World.h"

using namespace engine;

TEST_CASE("a connected game pad feels the pulses in their time, and the next pattern cuts them off") {
  World world;
  Motion motion{world};
  world.clock.Simulate(0, 0.01f);
  std::vector<int> forces;
  SDL_VirtualJoystickDesc desc{};
  desc.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
  desc.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
  desc.naxes = SDL_CONTROLLER_AXIS_MAX;
  desc.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
  desc.userdata = &forces;
  desc.Rumble = [](void* felt, Uint16 low, Uint16) {
    // SDL's 16 bits go back to 0 to 255: 65535 / 0x101 is 255. Zero is skipped, so pauses leave no
    // entry.
    if (low > 0) static_cast<std::vector<int>*>(felt)->push_back(low / 0x101);
    return 0;
  };
  CHECK_FALSE(GamePad::CanVibrate());
  REQUIRE(SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0);
  const int pad = SDL_JoystickAttachVirtualEx(&desc);
  REQUIRE(pad >= 0);
  REQUIRE(GamePad::CanVibrate());

  GamePad::Vibrate({{80, 255}, {20, 0}, {40, 120}});
  // Eight frames of 0.01 s cover the first pulse of 80 ms, and the next eight get past the pause
  // of 20 ms.
  for (int frame = 0; frame < 8; ++frame) world.RunFrame();
  CHECK(forces == std::vector{255});
  for (int frame = 0; frame < 8; ++frame) world.RunFrame();
  CHECK(forces == std::vector{255, 120});
  GamePad::Vibrate({{20, 0}, {80, 200}});
  // This comes before a frame has run, so the first pattern is still in its pause and its 200 is
  // never felt.
  GamePad::Vibrate({{20, 40}});
  for (int frame = 0; frame < 8; ++frame) world.RunFrame();
  CHECK(forces == std::vector{255, 120, 40});

  SDL_JoystickDetachVirtual(pad);
  CHECK_FALSE(GamePad::CanVibrate());
  SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}
