/*
 * Tests how an animator plays clips written as text: the poses, the events and end callbacks, the
 * rules that choose states, and what happens when the animator is switched off or destroyed. The
 * fixture puts the animator on Root, between Window and Hand, and moves a simulated clock by an
 * eighth of a second per frame. Events and callbacks add words to `heard` and the log goes to
 * `logged`, so the tests can check the order and number of calls as well as the poses.
 */
#include "engine/animation/Animator.h"

#include <doctest/doctest.h>

#include <chrono>

#include "engine/animation/ClipEvent.h"
#include "engine/animation/Motion.h"
#include "engine/animation/Tween.h"
#include "engine/core/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

using namespace engine;

namespace {

std::string heard;
// Lets a test act from within a clip's event. The fixture empties it before and after each test,
// because what it holds may refer to a test's local variables.
std::function<void()> atEvent;

struct Listener : Component {
  void OnStage(int stage) { heard += "stage" + std::to_string(stage) + " "; }
  void Say(std::string words) {
    heard += words + " ";
    if (atEvent) atEvent();
  }
};
CLIP_EVENT(Listener, OnStage);
CLIP_EVENT(Listener, Say);

struct Fixture {
  World world;
  Motion motion{world};
  Log::Sink log = Log::SetSink([this](LogLevel, std::string_view line) { logged += std::string(line) + "\n"; });
  std::string logged;
  Ref<SceneObject> window = SceneObject::Create("Window"), root = SceneObject::Create("Root", window),
                   hand = SceneObject::Create("Hand", root);
  Ref<Animator> animator;

  Fixture() {
    heard.clear();
    atEvent = nullptr;
    // An eighth is exact in binary, so times add up without rounding and poses can be compared
    // with ==.
    world.clock.Simulate(0, 0.125f);
    window->Add<Listener>();
    animator = root->Add<Animator>();
  }
  ~Fixture() {
    atEvent = nullptr;
    // The fixture's own sink points at this object and must not outlive it.
    Log::SetSink(log);
  }
  void Use(std::string_view text) { animator->SetClip(Clip::Parse("test", text)); }
  void Run(double seconds) {
    // Runs whole frames and rounds up: 0.3 seconds would be three frames.
    for (double t = 0; t < seconds; t += 0.125) world.RunFrame();
  }
  std::function<void()> Say(std::string word) {
    return [word] { heard += word + " "; };
  }
  // Empties the record as it returns it, so each check sees only what came since the one before.
  std::string Heard() { return std::exchange(heard, ""); }
};

// The first state, `rest`, moves nothing, so a return to it leaves the hand where it was. `go`
// takes x from 2 to 10 in a second and so passes 6 halfway.
constexpr std::string_view Moves = R"(
rest
go | call 0="Say go" 0.5="OnStage 2" 1="Say gone"
  Hand | x 0=2 1=10 Linear
swing loop | call 0.5="Say swing"
  Hand | x 0=0 0.5=4 Linear 1=0 Linear
)";

}  // namespace

TEST_CASE_FIXTURE(Fixture, "clips move whatever they name") {
  auto sprite = std::make_shared<const Sprite>();
  Assets::Put<Sprite>("test/old", nullptr);
  Assets::Put("test/new", sprite);
  auto image = hand->Add<Image>();
  auto group = root->Add<CanvasGroup>();
  Use(R"(
all | alpha 0=1 1=0 Linear | scaleX 0=1 1=3 Linear
  Hand | position 0=0,0 1=8,4 Linear | scale 0=1 0.5=2 1=2,6 Linear | rotation 0=0 1=720 Linear | size 0=0,0 1=4,8 Linear
  Hand | color 0=#000000 1=#ffffff00 Linear | fill 0=0 1=1 Linear | enabled 0=yes 0.5=no | sprite 0=test/old 0.5=test/new
  Late | active 0=no 0.5=yes
)");
  CHECK(image->fillAmount == 0);
  CHECK(image->Enabled());
  Run(0.75);
  // Three quarters of the way from 1 to 0. In the same way scaleX is 1 + 0.75 * 2 = 2.5.
  CHECK(group->alpha == 0.25f);
  CHECK(root->Scale() == Vec2{2.5f, 1});
  CHECK(hand->Position() == Vec2{6, 3});
  // Halfway between the keys at 0.5 and 1. A single number stands for both axes, so this is
  // between 2,2 and 2,6.
  CHECK(hand->Scale() == Vec2{2, 4});
  // Angles are not wrapped at 360: 0.75 * 720.
  CHECK(hand->Rotation() == 540);
  CHECK(hand->Size() == Vec2{3, 6});
  CHECK(image->color == Color{0.75f, 0.75f, 0.75f, 0.25f});
  CHECK(image->fillAmount == 0.75f);
  // Switches and sprites have nothing between their values; they change when the time of the key
  // is reached.
  CHECK_FALSE(image->Enabled());
  CHECK(image->sprite == sprite);
  // A missing target is logged once, not in every frame, and the rest of the clip still plays.
  CHECK(logged == "clip test finds no 'Late' with 'active' below 'Scene/Window/Root'\n");
  Run(0.25);
  CHECK(hand->Rotation() == 720);
  // An animator that has come to its end is no longer among those that Motion counts.
  CHECK(motion.AnimatorCount() == 0);
}

TEST_CASE_FIXTURE(Fixture, "a played state takes its first pose at once, calls events in their time and ends once") {
  Use(Moves);
  CHECK(animator->State() == "rest");
  CHECK(animator->Length("go") == 1);
  animator->Play("go", Say("end"));
  CHECK(hand->Position().x == 2);
  Run(0.5);
  CHECK(hand->Position().x == 6);
  // An event is due as soon as its time is reached, so the one at 0.5 belongs to these four
  // frames.
  CHECK(Heard() == "go stage2 ");
  animator->speed = 0;
  Run(1);
  CHECK(hand->Position().x == 6);
  animator->speed = 2;
  // At double speed a quarter of a second covers the half that is left. The event at the very end
  // comes before the callback.
  Run(0.25);
  CHECK(Heard() == "gone end ");
  CHECK_FALSE(animator->Playing());
  Run(1);
  CHECK(Heard() == "");
  CHECK(motion.AnimatorCount() == 0);

  animator->speed = 1;
  animator->Play("go", Say("replaced"));
  // Starting at the end shows the last pose at once, but the callback waits for the next frame.
  // The callback of the play that was replaced is dropped, and events up to the starting point are
  // skipped.
  animator->Play("go", 1, Say("last pose"));
  CHECK(hand->Position().x == 10);
  CHECK(Heard() == "");
  Run(0.125);
  CHECK(Heard() == "last pose ");
  animator->Play("swing", 0.25f, Say("round"));
  CHECK(hand->Position().x == 2);
  // Goes from 0.25 to 2.5: the event comes at 0.5, 1.5 and 2.5, while the callback comes only
  // after the first round.
  Run(2.25);
  CHECK(Heard() == "swing round swing swing ");
  CHECK(hand->Position().x == 4);
  // Moves the pose without a frame of the world: at 0.75 x is halfway back from 4 to 0.
  animator->Advance(0.25f);
  CHECK(hand->Position().x == 2);
}

TEST_CASE_FIXTURE(Fixture, "the end is called also when there is nothing to play, or the animator is off or gone") {
  // The callback never runs inside Play, even with nothing to play; it comes with the next frame.
  animator->Play("go", Say("no clip"));
  CHECK(Heard() == "");
  Run(0.125);
  CHECK(Heard() == "no clip ");
  Use(Moves);
  CHECK_FALSE(animator->Has("fly"));
  animator->Play("fly", Say("no state"));
  Run(0.125);
  CHECK(Heard() == "no state ");
  CHECK(logged.find("has no state 'fly' in its clip test") != std::string::npos);

  animator->Play("go", Say("end"));
  animator->SetEnabled(false);
  // While the animator is off the pose stands still and events are silent, but the callback comes
  // after the time that the state would have taken.
  Run(0.875);
  CHECK(hand->Position().x == 2);
  CHECK(Heard() == "");
  Run(0.25);
  CHECK(Heard() == "end ");
  animator->SetEnabled(true);
  animator->Play("go", Say("hidden"));
  window->SetActive(false);
  // Showing the window again starts the first state, yet whoever waits for `go` is still called.
  window->SetActive(true);
  CHECK(animator->State() == "rest");
  Run(1.125);
  CHECK(Heard() == "hidden ");

  animator->Play("go", Say("destroyed"));
  animator->Play("go", {window->Get<Listener>().Get(), [](auto...) { heard += "never "; }});
  animator->Play("go", Say("destroyed"));
  // Once the animator is gone the callback does not wait out the second that `go` takes.
  window->Destroy();
  Run(0.125);
  CHECK(Heard() == "destroyed ");
  Run(1);
  CHECK(Heard() == "");
}

TEST_CASE_FIXTURE(Fixture, "what is played while off begins when it is shown, else the first state begins anew") {
  window->SetActive(false);
  Use(Moves);
  animator->Play("go");
  CHECK(hand->Position().x == 2);
  Run(1);
  CHECK(hand->Position().x == 2);
  CHECK(Heard() == "");
  window->SetActive(true);
  // The half second counts from the moment of showing, not from Play, so x is 6.
  Run(0.5);
  CHECK(hand->Position().x == 6);
  animator->SetEnabled(false);
  MoveX(hand, 50, 0.25f);
  Run(0.5);
  CHECK(hand->Position().x == 50);
  animator->SetEnabled(true);
  CHECK(animator->State() == "rest");
  // `rest` has no track for x, so the place that the tween reached stands.
  CHECK(hand->Position().x == 50);
}

TEST_CASE_FIXTURE(Fixture, "parameters and triggers choose states by the rules of the clip") {
  Use(R"(
idle | when happy=smile
smile length=1 | when not-happy=idle
jump length=0.5 | then smile
any | when hop=jump
)");
  // The steps share one animator, and each begins in the state that the one before left.
  struct {
    const char* what;
    std::function<void()> act;
    const char* state;
  } steps[] = {
      {"nothing", [] {}, "idle"},
      {"set", [&] { animator->Set("happy", true); }, "smile"},
      {"trigger", [&] { animator->Trigger("hop"); }, "jump"},
      {"then", [&] { Run(0.5); }, "smile"},
      {"used up", [&] { Run(2); }, "smile"},
      {"unset", [&] { animator->Set("happy", false); }, "idle"},
      {"other", [&] { animator->Trigger("unknown"); }, "idle"},
      {"reset", [&] { animator->Trigger("hop"), animator->Reset(); }, "idle"},
  };
  for (auto& step : steps) {
    CAPTURE(std::string(step.what));
    step.act();
    Run(0.25);
    CHECK(animator->State() == step.state);
  }
  // An animator that only waits for a parameter or trigger is not counted as running.
  CHECK(motion.AnimatorCount() == 0);
}

TEST_CASE_FIXTURE(Fixture, "events and ends may destroy, hide or replay their own animator") {
  const std::function<void()> acts[] = {
      [&] { window->DestroyNow(); },           [&] { window->Destroy(); },
      [&] { SceneObject::Destroy(animator); }, [&] { window->SetActive(false); },
      [&] { animator->SetClip(nullptr); },     [&] { animator->Play("go", Say("again")); },
  };
  for (size_t i = 0; i < std::size(acts); ++i) {
    for (bool atEnd : {false, true}) {
      CAPTURE(i);
      CAPTURE(atEnd);
      // The case before may have destroyed any part of this, so every case builds its objects
      // anew.
      if (window) window->DestroyNow();
      window = SceneObject::Create("Window");
      window->Add<Listener>();
      root = SceneObject::Create("Root", window);
      hand = SceneObject::Create("Hand", root);
      animator = root->Add<Animator>();
      // Two events and a switch share the moment 0.25, so there is still work due when the first
      // event acts.
      Use("go | call 0.25=Say 0.25=Say\n  Hand | active 0=yes 0.25=no | x 0=0 0.25=1");
      auto act = [&, i, done = false]() mutable {
        // Acts once only; a replay from the event would otherwise reach the event again and never
        // come to an end.
        if (!std::exchange(done, true)) acts[i]();
      };
      int ends = 0;
      if (!atEnd) atEvent = act;
      animator->Play("go", [&, atEnd] {
        ++ends;
        if (atEnd) act();
      });
      Run(1);
      // The next case acts at the end and must not act from its events too.
      atEvent = nullptr;
      // Only a replay from an event replaces the counting callback before it was called. In the
      // other cases it comes exactly once, even if the animator was destroyed.
      CHECK(ends == (i == 5 && !atEnd ? 0 : 1));
      CHECK((Heard().find("again") != std::string::npos) == (i == 5));
      CHECK(motion.AnimatorCount() == 0);
    }
  }
}

TEST_CASE_FIXTURE(Fixture, "a clip with a mistake is refused, and the log says where") {
  const std::pair<const char*, const char*> cases[] = {
      {"go\n  Hand | x 0=a", "line 2: 'a' is no number"},
      {"go\n  Hand | speed 0=1", "line 2: nothing called 'speed' can be animated"},
      {"go | x 0.5=1 0=2", "line 1: times go forward"},
      {"go | x", "line 1: 'x' has no values"},
      {"go | color 0=#12", "line 1: '#12' is no colour"},
      {"go | position 0=1", "line 1: 'position' needs 2 numbers"},
      {"go | x 0=1,2", "line 1: 'x' has no more than 1 numbers"},
      {"go\nstop | then gone", "line 2: there is no state 'gone'"},
      {"go fast", "line 1: a state has no 'fast'"},
  };
  for (auto [text, problem] : cases) {
    CHECK_FALSE(Clip::Parse("bad", text));
    // Comparing the whole log shows that a bad clip gives exactly one line; emptying it readies it
    // for the next case.
    CHECK(std::exchange(logged, "") == std::string("clip bad, ") + problem + "\n");
  }
}
