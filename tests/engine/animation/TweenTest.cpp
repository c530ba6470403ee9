/*
 * Plays tweens and sequences against a simulated clock and compares what objects, components and
 * callbacks show afterwards. A Fixture owns the world and the Motion that drives the tweens, and
 * gathers log lines and spoken words as text. A test starts tweens, passes frames with Run or
 * RunFrame, then reads values and Heard(). Checks made right after Kill, Complete or Restart, with
 * no frame between, see what that call did by itself.
 */
#include "engine/animation/Tween.h"

#include <doctest/doctest.h>

#include "engine/animation/Motion.h"
#include "engine/core/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

struct Owner : Component {
  void Hear() { ++heard; }
  // Taken by value, the tween stays in the coroutine's frame during the wait. A raised heard
  // proves that the routine went on.
  Routine WaitFor(Tween tween) {
    co_await tween;
    Hear();
  }
  int heard = 0;
};

struct Fixture {
  World world;
  Motion motion{world};
  // SetSink hands back the sink in place before. The destructor restores it, as this lambda refers
  // to the fixture.
  Log::Sink log = Log::SetSink([this](LogLevel, std::string_view line) { logged += std::string(line) + "\n"; });
  std::string logged, heard;
  Ref<SceneObject> object = SceneObject::Create("card");
  // An eighth of a second has an exact binary form, so sums of frames carry no rounding and many
  // checks can compare with ==.
  Fixture() { world.clock.Simulate(0, 0.125f); }
  ~Fixture() { Log::SetSink(log); }

  // Runs four frames for 0.5. It counts in eighths whatever step Simulate was given, so tests with
  // another step loop for themselves.
  void Run(double seconds) {
    for (double t = 0; t < seconds; t += 0.125) world.RunFrame();
  }
  std::function<void()> Say(std::string word) {
    return [this, word] { heard += word + " "; };
  }
  std::string Heard() { return std::exchange(heard, ""); }
};

}  // namespace

TEST_CASE("every ease begins at 0 and ends at 1, and In mirrors Out") {
  for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
    CAPTURE(i);
    CHECK(Eased(Ease(i), 0) == 0);
    CHECK(Eased(Ease(i), 1) == 1);
    CHECK(std::abs(Eased(Ease(i), 0.001f)) < 0.05f);
    CHECK(std::abs(Eased(Ease(i), 0.999f) - 1) < 0.05f);
    // Leans on the order of the enum: from 1 on, the eases come in threes of In, Out and InOut, so
    // i + 1 is the Out that belongs to i.
    if (i % 3 == 1) CHECK(Eased(Ease(i), 0.3f) == doctest::Approx(1 - Eased(Ease(i + 1), 0.7f)));
    if (i % 3 == 0) CHECK(Eased(Ease(i), 0.5f) == doctest::Approx(0.5f));
  }
  CHECK(Eased(Ease::OutQuad, 0.5f) == 0.75f);
  float highest = 0;
  for (float t = 0; t < 1; t += 0.01f) highest = std::max(highest, Eased(Ease::OutBack, t));
  CHECK(highest == doctest::Approx(1.1f).epsilon(0.001));
}

TEST_CASE_FIXTURE(Fixture, "tweens take a value from where it is to its goal") {
  // The parent's offset and scale make local and world values differ: world x 100 is local x (100
  // - 100) / 2 = 0.
  auto parent = SceneObject::Create("parent");
  parent->SetPosition({100, 0});
  parent->SetScale(2);
  object->SetParent(parent);
  // The cases share one object and build on each other: "move" leaves it at 8, 4, so "by" climbs
  // from y 4 to 8, and "world" goes from local x 8 to 0.
  struct {
    const char* what;
    std::function<Tween()> start;
    std::function<float()> value;
    float half, end;
  } cases[] = {
      {"move",
       [&] {
         return Move(object, {8, 4}, 1);
       },
       [&] { return object->Position().x; }, 4, 8},
      {"by", [&] { return MoveY(object, 4, 1).Relative(); }, [&] { return object->Position().y; }, 6, 8},
      {"world", [&] { return MoveX(object, 100, 1, Space::World); }, [&] { return object->Position().x; }, 4, 0},
      {"scale", [&] { return Scale(object, 3, 1); }, [&] { return object->Scale().y; }, 2, 3},
      {"turn", [&] { return Rotate(object, 720, 1); }, [&] { return object->Rotation(); }, 360, 720},
      {"size",
       [&] {
         return Resize(object, {50, 10}, 1);
       },
       [&] { return object->Size().x; }, 25, 50},
  };
  for (auto& c : cases) {
    CAPTURE(c.what);
    auto tween = c.start().Ease(Ease::Linear);
    Run(0.5);
    CHECK(c.value() == doctest::Approx(c.half));
    Run(0.5);
    CHECK(c.value() == doctest::Approx(c.end).epsilon(1e-5));
    CHECK_FALSE(tween.Running());
  }
}

TEST_CASE_FIXTURE(Fixture, "a tween begins in the next frame, after its delay, and keeps to its own clock and loops") {
  float value = -1;
  auto set = [&](float v) { value = v; };
  world.clock.SetScale(0.5f);
  Delayed(0, [&] {
    Change(0, 8, 1, set)
        .Ease(Ease::Linear)
        .Delay(0.25f)
        .Loops(3, Loop::BackAndForth)
        .RealTime()
        .Speed(2)
        .Then(Say("end"));
  });
  world.RunFrame();
  CHECK(value == -1);
  std::vector<float> values;
  for (int i = 0; i < 13; ++i) {
    world.RunFrame();
    values.push_back(value);
  }
  // Real time ignores the clock's scale, and speed 2 makes a frame count 0.25 s. The first frame
  // uses up the delay and shows 0, then value moves by 8 * 0.25 = 2 a frame, four frames a round.
  CHECK(values == std::vector<float>{0, 2, 4, 6, 8, 6, 4, 2, 0, 2, 4, 6, 8});
  CHECK(Heard() == "end ");
  Change(0, 8, 1, set).Ease(Ease::Linear).Loops(Endless);
  Run(1.5);
  CHECK(value == 6);  // the clock runs at half speed
  // An endless tween is not completed but goes on: twenty frames at half speed make 1.25 s, which
  // is 0.25 s into the second round, or 2.
  CompleteAllTweens();
  Run(1);
  CHECK(value == 2);
  CHECK(motion.Tweens().size() == 1);
}

TEST_CASE_FIXTURE(Fixture, "killing calls the kill callback at once and never the end") {
  auto start = [&] { return MoveX(object, 10, 1).Then(Say("end")).OnKill(Say("kill")); };
  auto tween = start();
  Run(0.5);
  tween.Kill();
  CHECK(Heard() == "kill ");
  const float left = object->Position().x;
  CHECK(left > 0);
  tween.Kill();
  tween.Complete();
  tween.Restart();
  tween.Play();
  Run(2);
  CHECK(Heard() == "");
  CHECK(object->Position().x == left);

  // Complete needs no frame: the object is at its goal at once, and the kill callback follows the
  // end callback.
  start().Complete();
  CHECK(Heard() == "end kill ");
  CHECK(object->Position().x == 10);

  start().OnKill(nullptr).Complete();
  CHECK(Heard() == "end ");

  auto image = object->Add<Owner>();
  start().On(image);
  auto other = start();
  // A component as owner picks out its own tweens, so other runs on. The object also takes in
  // those of its components, which gives two kills further down.
  KillTweens(image);
  CHECK(Heard() == "kill ");
  CHECK(other.Running());
  start().On(image);
  KillTweens(object);
  CHECK(Heard() == "kill kill ");
  auto free = Delayed(1, Say("free"));
  // An empty reference matches nothing, not even a tween that was given no owner.
  KillTweens(Ref<SceneObject>());
  Run(1.25);
  CHECK(Heard() == "free ");

  start().On(SceneObject::Create("host"));
  Run(0.125);
  object->Destroy();
  Run(0.25);
  CHECK(Heard() == "kill ");
  Delayed(1, Say("never")).On(image);
  Run(0.125);
  CHECK(motion.Tweens().empty());
  CHECK(logged == "");
}

TEST_CASE_FIXTURE(Fixture, "callbacks skip a destroyed owner, may replace their tween, and routines can wait for one") {
  auto owner = SceneObject::Create("owner")->Add<Owner>(), waiting = SceneObject::Create("waiting")->Add<Owner>();
  // A callback given with its owner is skipped once that is destroyed, yet the tween still ends,
  // so the routine waiting for it goes on.
  Tween tween = Delayed(0.25f, {owner.Get(), &Owner::Hear});
  waiting->Start(waiting->WaitFor(tween));
  Count(0, 10, 1, {owner.Get(), [&](int64_t) { Say("count")(); }});
  Kept<Owner> remains = owner;
  owner->Object().Destroy();
  Run(0.5);
  CHECK(remains.Remains()->heard == 0);
  CHECK(waiting->heard == 1);
  CHECK(Heard() == "");
  CHECK(motion.Tweens().empty());

  int rounds = 0;
  std::function<void()> again = [&] {
    // The new tween is assigned while the old one's callback is running, and the step callback
    // clears itself during its own call.
    if (++rounds < 3) tween = Delayed(0, again).OnStep([&] { tween.OnStep(nullptr); });
  };
  again();
  Run(0.5);
  CHECK(rounds == 3);
  Delayed(0, [] { throw std::runtime_error("on purpose"); }).OnKill(Say("kill"));
  Run(0.25);
  CHECK(Heard() == "kill ");
  CHECK(logged.find("on purpose") != std::string::npos);
}

TEST_CASE_FIXTURE(Fixture, "sequences play parts and calls in their order, whatever the length of the frames") {
  for (float step : {0.0625f, 0.125f, 10.f}) {
    CAPTURE(step);
    world.clock.Simulate(0, step);
    object->SetPosition({});
    auto inner = Sequence().Append(Say("inner")).Append(MoveY(object, 5, 0.5f)).Append(Say("inner end"));
    Sequence all;
    // The move takes 0 to 0.5, the scale 0 to 0.25, inner 0.5 to 1, the wait lasts until 1.25 and
    // the relative move until 1.75. That move reads its start when its turn comes, hence 10 + 3 =
    // 13, even if one frame of 10 s covers it all.
    all.Append(MoveX(object, 10, 0.5f).Then(Say("there")).OnKill(Say("kill")))
        .Join(Scale(object, 2, 0.25f).Then(Say("large")))
        .Append(Say("call"))
        .Append(inner)
        .Wait(0.25f)
        .Append(MoveX(object, 3, 0.5f).Relative())
        .Insert(0.125f, Say("early"));
    all.Then(Say("end"));
    for (float t = 0; t < 2.5f; t += step) world.RunFrame();
    // The first move's kill callback comes after the end of the whole sequence, as its parts are
    // kept until then.
    CHECK(Heard() == "early large there call inner inner end end kill ");
    CHECK(object->Position() == Vec2{13, 5});
    CHECK_FALSE(all.Running());
  }
}

TEST_CASE_FIXTURE(Fixture, "every part of a sequence ends, however its times are rounded") {
  // Times like 1/60 and 0.1 have no exact binary form, so a part's end may fall just beside a
  // frame's time and must still be noticed.
  for (float step : {1 / 60.f, 1 / 30.f, 0.1f}) {
    world.clock.Simulate(0, step);
    Sequence sequence;
    int ends = 0;
    for (int i = 1; i < 20; ++i)
      sequence.Append(MoveX(object, 1, 0.1f * float(i)).Delay(0.7f / float(i)).Then([&] { ++ends; }));
    while (sequence.Running()) world.RunFrame();
    CHECK(ends == 19);
  }
}

TEST_CASE_FIXTURE(Fixture, "sequences repeat, turn back, and start again after their end if kept") {
  struct {
    Loop loop;
    // Calls are silent on the way back, so of three rounds the second says nothing and two pairs
    // are heard.
    const char* heard;
    float end;
  } cases[] = {{Loop::Restart, "a b a b a b ", 4}, {Loop::BackAndForth, "a b a b ", 4}};
  for (auto& c : cases) {
    object->SetPosition({1, 0});
    Sequence sequence;
    sequence.Append(Say("a")).Append(MoveX(object, 2, 0.5f)).Append(MoveX(object, 4, 0.5f)).Append(Say("b"));
    sequence.Loops(3, c.loop).Keep();
    Run(3);
    CHECK(Heard() == c.heard);
    CHECK(object->Position().x == c.end);
    CHECK_FALSE(sequence.Running());
    sequence.Restart();
    CHECK(object->Position().x == 1);
    Run(0.5);
    CHECK(object->Position().x == 2);
    CHECK(Heard() == "a ");
    // Keep holds an ended sequence for its handle. With the handle gone, Motion must drop it; the
    // words spoken meanwhile are thrown away.
    sequence = {};
    Run(3);
    Heard();
    CHECK(motion.Tweens().empty());
  }
}

TEST_CASE_FIXTURE(Fixture, "a sequence may be restarted or completed from within") {
  for (std::string at : {"part", "step", "end"}) {
    for (bool restart : {true, false}) {
      CAPTURE(at);
      CAPTURE(restart);
      Sequence sequence;
      bool done = false;
      auto act = [&](const char* now) {
        return [&, now] {
          Say(now)();
          // done lets the act happen once; otherwise a restart from the same place would go round
          // for ever.
          if (at == now && !std::exchange(done, true)) restart ? sequence.Restart() : sequence.Complete();
        };
      };
      sequence.Append(MoveX(object, 1, 0.25f)).Append(act("part")).Append(MoveX(object, 2, 0.25f));
      sequence.OnStep([&, call = act("step")] { at == "step" ? call() : void(); }).Then(act("end")).Keep();
      Run(2);
      std::string calls = Heard();
      while (calls.starts_with("step ")) calls.erase(0, 5);
      if (at == "part") CHECK(calls == (restart ? "part part end " : "part end "));
      if (at == "end") CHECK(calls == (restart ? "part end part end " : "part end "));
      // The letter d occurs in "end" alone, so this counts the ends: two after a restart from the
      // end callback.
      CHECK(std::count(calls.begin(), calls.end(), 'd') == (at == "end" && restart ? 2 : 1));
      CHECK(object->Position().x == 2);
      CHECK_FALSE(sequence.Running());
    }
  }
}

TEST_CASE_FIXTURE(Fixture, "tweens change what components show") {
  auto image = object->Add<Image>();
  auto group = SceneObject::Create("group")->Add<CanvasGroup>();
  auto both = SceneObject::Create("both")->Add<Image>();
  auto bothGroup = both->Object().Add<CanvasGroup>();
  auto slider = SceneObject::Create("slider")->Add<Slider>();
  float slid = 0;
  slider->onChange.Add([&](float value) { slid = value; });
  Fade(object, 0, 0.5f);
  Fade(group, 0.5f, 0.5f);
  // An object with both a CanvasGroup and an Image fades by its group, and the image's alpha stays
  // 1.
  Fade(both->Object(), 0, 0.5f);
  FillTo(image, 0.25f, 0.5f);
  SlideTo(slider, 1, 0.5f).Ease(Ease::Linear);
  Run(0.25);
  CHECK(slid == 0.5f);
  Run(0.25);
  CHECK(image->color == Color{1, 1, 1, 0});
  CHECK(group->alpha == 0.5f);
  CHECK(both->color.a == 1);
  CHECK(bothGroup->alpha == 0);
  CHECK(image->fillAmount == 0.25f);
  CHECK(slid == 1);
  Tint(image, {0, 0, 0, 1}, 0.25f);
  Fade(both, 0, 0.25f);
  Run(0.25);
  CHECK(image->color == Color{0, 0, 0, 1});
  CHECK(both->color.a == 0);
  CHECK(logged == "");
  FillTo(slider, 1, 0.25f).Then(Say("end"));
  Run(0.25);
  CHECK(Heard() == "end ");
  CHECK(logged == "'Scene/slider' has no engine::Image to change\n");
}

TEST_CASE_FIXTURE(Fixture, "texts are typed letter by letter") {
  auto label = object->Add<Text>();
  label->font = Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
  auto typing = TypeText(label, "<b>Hello</b> you", 1);
  CHECK(label->letters == 0);
  Run(0.5);
  CHECK(label->letters == label->LetterCount() / 2);
  CHECK(label->GetText() == "<b>Hello</b> you");
  typing.Complete();
  CHECK(label->letters == -1);
}

TEST_CASE_FIXTURE(Fixture, "whatever a callback destroys, the rest goes on") {
  for (std::string at : {"step", "end", "kill", "part"}) {
    for (int what = 0; what < 4; ++what) {
      CAPTURE(at);
      CAPTURE(what);
      auto doomed = SceneObject::Create("doomed");
      auto owner = doomed->Add<Owner>();
      Sequence tween;
      auto act = [&, what](const char* now) {
        return [&, now, what] {
          if (at != now) return;
          if (what == 0) doomed->DestroyNow();
          if (what == 1) tween.Kill();
          if (what == 2) tween = {};
          if (what == 3) KillTweens(doomed);
        };
      };
      int ends = 0;
      tween.Append(MoveX(doomed, 1, 0.25f).OnStep(act("step")).Then(act("part"))).Append(Shake(doomed, 0.25f));
      tween.On(owner).Then(act("end")).OnKill([&, call = act("kill")] {
        ++ends;
        call();
      });
      MoveX(object, 7, 0.5f);
      Run(1);
      // Killed, let go of or destroyed, the sequence calls its kill callback exactly once. The
      // callbacks refer to locals of this round, so no tween may be left after it.
      CHECK(ends == 1);
      CHECK(object->Position().x == 7);
      CHECK(motion.Tweens().empty());
      object->SetPosition({});
      if (doomed) doomed->DestroyNow();
    }
  }
}

TEST_CASE_FIXTURE(Fixture, "paths go through their points at an even pace") {
  for (Curve curve : {Curve::Straight, Curve::Smooth, Curve::Bezier}) {
    CAPTURE(int(curve));
    object->SetPosition({});
    MoveAlong(object, {{10, 0}, {10, 10}, {0, 10}}, 1, curve).Ease(Ease::Linear);
    Vec2 last;
    std::vector<float> steps;
    for (int i = 0; i < 8; ++i) {
      world.RunFrame();
      steps.push_back((object->Position() - last).Length());
      last = object->Position();
      if (i == 3) CHECK(last.y == doctest::Approx(5));
    }
    CHECK(last == Vec2{0, 10});
    const auto [shortest, longest] = std::minmax_element(steps.begin(), steps.end());
    // On straight lines a frame that cuts a corner covers less ground: 30 units in 8 frames are
    // 3.75 each, but from 7.5, 0 to 10, 1.25 it is about 2.8, a ratio of 1.34.
    CHECK(*longest < *shortest * (curve == Curve::Straight ? 1.5f : 1.1f));
  }
}

TEST_CASE_FIXTURE(Fixture, "shakes and punches end where they began, together and also when killed") {
  object->SetPosition({5, 5});
  Shake(object, 1);
  auto punch = PunchPosition(object, {20, 0}, 2);
  PunchScale(object, 0.3f, 1);
  MoveX(object, 9, 0.5f).Relative();
  Run(0.375);
  CHECK(object->Position().y != 5);
  CHECK(object->Scale().x != 1);
  Run(1);
  // Killed at 1.375 of its 2 s, the punch must leave no offset behind; the shake and the scaling
  // have run out by then.
  punch.Kill();
  CHECK(object->Position().y == doctest::Approx(5));
  CHECK(object->Scale().x == doctest::Approx(1));
}
