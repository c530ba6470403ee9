/*
 * Tests particle effects written as text, mostly by the area that the living particles cover, as
 * seen from their object. The fixture puts one effect on a screen and steps a simulated clock by a
 * twentieth of a second.
 */
#include "engine/animation/Particles.h"

#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "engine/types/Values.h"
#include "engine/ui/Screen.h"

using namespace engine;

namespace {

struct Fixture {
  World world;
  Screen screen{world};
  Ref<SceneObject> object = SceneObject::Create("sparks", screen.CreateRoot("root"));
  Ref<Particles> particles = object->Add<Particles>();

  explicit Fixture(const char* text) {
    world.clock.Simulate(0, 0.05f);
    particles->effect = ParticleEffect::Parse("sparks", text);
  }
  void Frames(int count) {
    while (count-- > 0) world.RunFrame();
  }
};

}  // namespace

TEST_CASE("particles fall the same way for the same looks, and leave the game's chance alone") {
  const char* const text =
      "a burst=5..9 rate=20 speed=50..100 life=1..2 gravity=100 sway=20\n"
      "b delay=0.2 loop rate=9 area=30,30 round";
  const auto run = [&](uint64_t seed) {
    Fixture f(text);
    f.world.looks.Seed(seed);
    f.Frames(20);
    // Particles draw from `looks` alone: the game's own generator still gives the first bits of a
    // fresh one.
    CHECK(f.world.random.Bits() == Random().Bits());
    return f.particles->Area();
  };
  const Rect once = run(7);
  CHECK_FALSE(once.Empty());
  CHECK(once == run(7));
  CHECK_FALSE(once == run(8));
}

TEST_CASE("an effect is there in its first frame, ends, and begins anew when shown again") {
  Fixture f("a burst=1 size=10 life=0.4 direction=0 spread=0 speed=100 duration=0.1");
  f.Frames(1);
  // One particle of size 10 around the origin, which has not moved yet in its first frame.
  CHECK(f.particles->Area() == Rect{-5, -5, 10, 10});
  f.Frames(2);
  // Two frames at speed 100 move it by 10, from -5 to 5.
  CHECK(std::abs(f.particles->Area().x - 5) < 0.01f);
  f.Frames(10);
  CHECK(f.particles->Finished());
  f.object->SetActive(false);
  // Showing the object again uses the changed emitter, so the new particle is twice as large.
  f.particles->Emitters()[0].size = 20;  // its own copy
  f.object->SetActive(true);
  f.Frames(1);
  CHECK(f.particles->Area() == Rect{-10, -10, 20, 20});
}

TEST_CASE("those of the world stay behind when their object moves") {
  for (bool world : {false, true}) {
    Fixture f("a burst=1 size=10 life=9");
    f.Frames(1);
    f.particles->Emitters()[0].world = world;
    f.object->SetPosition({200, 0});
    f.Frames(1);
    // The area is relative to the object: a particle that stays behind when this moves by 200 is
    // at -5 - 200.
    CHECK(std::abs(f.particles->Area().x - (world ? -205 : -5)) < 0.01f);
  }
}

TEST_CASE("settings are read as they are written") {
  const auto effect = ParticleEffect::Parse("e", "a life=1..2.5 alphas=0,1 tints=#ff0000,#0000ff80 loop");
  REQUIRE(effect);
  Emitter emitter = effect->emitters[0];
  CHECK(emitter.life == Span(1, 2.5f));
  // Two values are spread over the whole range from 0 to 1.
  CHECK(emitter.alphas.At(0.25f) == 0.25f);
  CHECK(emitter.loop);
  for (const char* name : {"life", "alphas", "tints"}) {
    const auto value = FindValue(emitter, name);
    const std::string text = GetText(value);
    // Text that was read out must be accepted again and give the same text, for ranges, curves and
    // colours alike.
    CHECK(SetText(value, text));
    CHECK(GetText(value) == text);
  }
  CHECK_FALSE(ParticleEffect::Parse("e", "a life=long"));
}
