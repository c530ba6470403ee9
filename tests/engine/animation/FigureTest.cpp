/*
 * Tests figures made of bones: how mistakes in their text are reported, when the callbacks of a
 * pass come, how one animation glides into another, and how objects follow a bone. The fixture
 * puts a small crane on a screen and steps a simulated clock by an eighth of a second. Most checks
 * read the arm's angle in whole degrees or the letters that callbacks have added to `heard`.
 * Doctest runs a test case again for each subcase, so each of them has a fresh fixture.
 */
#include <doctest/doctest.h>

#include "engine/animation/BoneFollower.h"
#include "engine/animation/FigurePlayer.h"
#include "engine/core/World.h"
#include "engine/ui/Screen.h"

using namespace engine;

namespace {

// The hook lies 50 along the arm, so its place shows the arm's angle. `lift` turns the arm by 90
// degrees in a second, which makes the angle a clock for the tests.
const char* const crane = R"(
bones
  foot
    arm at=0,100
      hook at=50,0
animations
  rest  | event 0.5=creak
    arm | angle 0=0 1=0
  lift also=hoist
    arm | angle 0=0 1=90 Linear
  swing like=lift length=2
  still
    arm | angle 0=45
)";

struct Fixture {
  World world;
  Screen screen{world};
  Ref<SceneObject> root = screen.CreateRoot("root");
  Ref<FigurePlayer> player;
  std::string heard, logged;
  Log::Sink log = Log::SetSink([this](LogLevel, std::string_view line) { logged += std::string(line) + "\n"; });

  Fixture() {
    world.clock.Simulate(0, 0.125f);
    player = SceneObject::Create("crane", root)->Add<FigurePlayer>();
    player->figure = Figure::Parse("crane", crane);
    // Without gliding, the angle belongs to the new animation at once; the test of gliding sets
    // its own times.
    player->mix = 0;
  }
  ~Fixture() { Log::SetSink(log); }
  Callback<> Say(const char* word) {
    return [this, word] { heard += word; };
  }
  // Forgets what was heard earlier, so the result holds only the calls of these frames.
  std::string After(float seconds) {
    heard.clear();
    for (; seconds > 0; seconds -= 0.125f) world.RunFrame();
    return heard;
  }
  float Angle() {
    const Affine arm = player->Bone("arm");
    // Takes the angle from the direction of the bone's x axis and rounds it, so that 67.5 reads as
    // 68.
    return std::round(std::atan2(arm.b, arm.a) * (180 / Pi));
  }
};

}  // namespace

TEST_CASE("a figure's mistakes are named by their line") {
  Fixture f;
  for (auto [text, expected] : {
           std::pair{"bones\n  a up=1", "line 2: a bone has no 'up'"},
           std::pair{"slots\n  a on=b", "line 2: 'a' lies on no bone"},
           std::pair{"bones\n  a\nanimations\n  x\n    b | angle 0=1", "line 5: there is no 'b' that has 'angle'"},
           std::pair{"bones\n  a\nanimations\n  x\n    a | angle 1=1 0=1", "line 5: times go forward from 0"},
           std::pair{"bones\n  a\nanimations\n  x\n    a | angle 0=left", "line 5: 'left' is no value for 'angle'"},
           std::pair{"animations\n  x like=y", "line 2: there is no animation 'y' above this one"},
       }) {
    f.logged.clear();
    CHECK_FALSE(Figure::Parse("f", text));
    CHECK(f.logged == "figure f, " + std::string(expected) + "\n");
  }
}

TEST_CASE("a pass calls back at its end, and never once something else plays") {
  Fixture f;
  f.After(0.125f);
  SUBCASE("a loop, every time, from the second at which it began") {
    // Starts a quarter of a second before the end: the first frame reaches 0.875 and the second
    // completes the pass. Three more seconds make three more passes.
    f.player->Play("lift", {.loop = true, .from = 0.75f, .onPass = f.Say("x")});
    CHECK(f.Angle() == 68);  // at once
    CHECK(f.After(0.125f) == "");
    CHECK(f.After(0.125f) == "x");
    CHECK(f.After(3) == "xxx");
  }
  SUBCASE("once, and then what waits") {
    f.player->Play("lift", {.onPass = f.Say("a")});
    // Starts when `lift` has passed at second 1, so its own pass ends at second 2, within the
    // second call of After.
    f.player->Then("rest", {.loop = true, .onPass = f.Say("b")});
    CHECK(f.After(1.125f) == "a");
    CHECK(f.player->Current() == "rest");
    CHECK(f.After(1) == "b");
  }
  SUBCASE("replaced") {
    f.player->Play("lift", {.onPass = f.Say("a")});
    f.player->Then("rest", {.onPass = f.Say("b")});
    f.After(0.5f);
    // Drops the callback of `lift` and also the queued `rest` with its own, so only the new one is
    // heard.
    f.player->Play("swing", {.onPass = f.Say("c")});
    CHECK(f.After(4) == "c");
    CHECK(f.Angle() == 90);  // keeps its last pose
  }
  SUBCASE("unknown: the figure goes on, and nobody waits forever") {
    f.player->Loop("lift");
    f.After(0.375f);
    // Play fails and `lift` goes on from where it was (0.375 * 90 is 33.75, seen as 34), but the
    // callback is still called, once.
    CHECK_FALSE(f.player->Play("fly", {.onPass = f.Say("x")}));
    CHECK(f.logged == "figure crane has no animation 'fly'\n");
    CHECK(f.Angle() == 34);
    CHECK(f.After(2) == "x");
    CHECK(f.player->Current() == "lift");
  }
  SUBCASE("in a great hurry") {
    f.player->speed = 400;
    f.player->Play("lift", {.loop = true, .onPass = f.Say("x")});
    // A frame of 0.125 seconds at speed 400 covers 50 seconds, and every one of the 50 passes is
    // called.
    CHECK(f.After(0.125f) == std::string(50, 'x'));
  }
}

TEST_CASE("callbacks may do anything to the figure that calls") {
  Fixture f;
  f.After(0.125f);
  const auto player = f.player;
  SUBCASE("play again") {
    f.player->Play("lift", {.onPass = [&] {
                     f.heard += "a";
                     player->Play("swing", {.onPass = f.Say("b")});
                     // Another track does not replace the swing, so its callback still comes.
                     player->Play("rest", {.track = -1});
                   }});
    CHECK(f.After(4) == "ab");
  }
  SUBCASE("queue, while others wait") {
    // What a callback queues goes behind what waits already, so `b` is heard before `c`.
    f.player->Play("lift", {.onPass = [&] { player->Then("lift", {.onPass = f.Say("c")}); }});
    f.player->Then("lift", {.onPass = f.Say("b")});
    CHECK(f.After(4) == "bc");
  }
  SUBCASE("clear") {
    f.player->Play("lift", {.loop = true, .onPass = [&] {
                              f.heard += "x";
                              // Ends the loop from within its own callback: one `x`, and nothing
                              // is current afterwards.
                              player->Clear();
                            }});
    CHECK(f.After(4) == "x");
    CHECK(f.player->Current() == "");
  }
  SUBCASE("show another figure") {
    f.player->onEvent.Add([&](const std::string& event) {
      f.heard += event;
      // Takes the figure away at 0.5, in the middle of the pass, so the `x` for its end never
      // comes.
      player->figure = nullptr;
    });
    f.player->Play("rest", {.loop = true, .onPass = f.Say("x")});
    CHECK(f.After(4) == "creak");
  }
  SUBCASE("destroy it") {
    f.player->Play("lift", {.onPass = [&] { player->Object().DestroyNow(); }});
    f.After(4);
    CHECK_FALSE(player);
  }
}

TEST_CASE("a figure glides from what was seen into the next animation") {
  Fixture f;
  f.player->Play("still");
  f.After(0.125f);
  CHECK(f.Angle() == 45);
  f.player->Play("rest", {.loop = true, .mix = 0.5f});
  CHECK(f.Angle() == 45);
  // Half of the gliding time is over, so the arm is halfway from 45 to 0: 22.5, seen as 23.
  f.After(0.25f);
  CHECK(f.Angle() == 23);
  f.After(0.5f);
  CHECK(f.Angle() == 0);
  // Begins at 45 degrees, on a track above `still`, which gives another 45.
  f.player->Play("lift", {.track = 1, .from = 0.5f});
  f.player->Play("still", {.mix = 0});
  CHECK(f.Angle() == 90);  // tracks add up
}

TEST_CASE("what hangs on a bone is there in the same frame, also when all is mirrored") {
  Fixture f;
  auto load = SceneObject::Create("load", f.root);
  auto follower = load->Add<BoneFollower>();
  follower->figure = f.player;
  follower->bone = "hook";
  follower->turns = true;
  f.player->Object().SetPosition({10, 20});
  f.player->Play("still");
  f.After(0.125f);
  // The arm begins 100 above the figure, which is at 10,20. The hook is 50 further at 45 degrees,
  // which is 35.36 along each axis.
  CHECK(std::abs(load->Position().x - (10 + 35.36f)) < 0.01f);
  CHECK(std::abs(load->Position().y - (120 + 35.36f)) < 0.01f);
  CHECK(std::round(load->Rotation()) == 45);
  f.player->flip = true;
  f.After(0.125f);
  // Flipping mirrors about the figure's own place, so the 10 stays and only the distance changes
  // its sign.
  CHECK(std::abs(load->Position().x - (10 - 35.36f)) < 0.01f);
  CHECK(std::round(load->Rotation()) == -45);
  follower->turns = false;
  follower->offset = {5, 30};
  f.After(0.125f);
  // The offset is mirrored too: 10 - 5 is 5 for x, while y adds up as 20 + 100 + 30.
  CHECK(std::abs(load->Position().x - (5 - 35.36f)) < 0.01f);
  CHECK(std::abs(load->Position().y - (150 + 35.36f)) < 0.01f);
}
