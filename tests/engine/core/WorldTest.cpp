/*
 * Drives a World frame by frame and checks in which order objects, components, routines, timers
 * and scenes come to life, act and end. Teller's hooks append to the global heard and then call
 * atHook, through which a test can act from inside a hook. The fixture puts its own log sink in
 * place, and Frame runs one frame and returns what was heard up to its end. Create is given no
 * world, yet its objects take part in the fixture's frames.
 */
#include "engine/core/World.h"

#include <doctest/doctest.h>

#include "engine/core/MainThread.h"

using namespace engine;

namespace {

std::string heard;
std::function<void(Component&, std::string_view)> atHook;

struct Teller : Component {
  void Tell(const char* hook) {
    heard += Object().Name() + "." + hook + " ";
    if (atHook) atHook(*this, hook);
  }
  void OnWake() override { Tell("wake"); }
  void OnEnable() override { Tell("enable"); }
  void OnStart() override { Tell("start"); }
  void OnUpdate() override { Tell("update"); }
  void OnLateUpdate() override { Tell("late"); }
  void OnDisable() override { Tell("disable"); }
  void OnDestroy() override { Tell("destroy"); }
  Routine Wait(int frames) {
    Tell("begin");
    co_await Frames{frames};
    Tell("end");
  }
};

struct Fixture {
  World world;
  Log::Sink log = Log::SetSink([this](LogLevel, std::string_view line) { logged += std::string(line) + "\n"; });
  std::string logged;
  Fixture() {
    heard.clear();
    atHook = nullptr;
  }
  ~Fixture() {
    // A hook may hold references to locals of the finished test, so it is dropped before the world
    // member is destroyed, whose end could call hooks again.
    atHook = nullptr;
    Log::SetSink(log);
  }
  std::string Heard() { return std::exchange(heard, ""); }
  std::string Frame() {
    world.RunFrame();
    return Heard();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture,
                  "components wake in the call that adds them and start in the next frame, in the order of adding") {
  auto a = SceneObject::Create("a");
  a->Add<Teller>();
  // Created inactive, so its component isn't woken before SetActive(true) below.
  auto hidden = SceneObject::Create("b", a.Get(), false);
  hidden->Add<Teller>();
  CHECK(Heard() == "a.wake a.enable ");
  CHECK(Frame() == "a.start a.update a.late ");
  hidden->SetActive(true);
  CHECK(Heard() == "b.wake b.enable ");
  // b starts ahead of all updates, and each kind of hook goes through both objects before the next
  // kind begins.
  CHECK(Frame() == "b.start a.update b.update a.late b.late ");
  a->SetActive(false);
  CHECK(Heard() == "a.disable b.disable ");
  a->SetActive(true);
  CHECK(Heard() == "a.enable b.enable ");
  CHECK(Frame() == "a.update b.update a.late b.late ");
}

TEST_CASE_FIXTURE(Fixture, "a destroyed object is gone at once; what was moved out of it in time lives on") {
  auto window = SceneObject::Create("window");
  auto teller = window->Add<Teller>();
  auto cell = SceneObject::Create("cell", window), lost = SceneObject::Create("lost", window);
  cell->Add<Teller>();
  lost->Add<Teller>();
  Frame();
  CHECK_THROWS_WITH_AS(window->Find("cell/Icon")->Name(),
                       "a missing engine::SceneObject was used; last not found: 'cell/Icon' in 'window'",
                       MissingObject);
  // A Kept still reaches the object after its end, when the plain handles are empty.
  Kept<SceneObject> remains = window;
  window->Destroy();
  // Handles turn false in the call to Destroy, but the hooks and the end of the children wait for
  // the end of the frame.
  CHECK_FALSE(window);
  CHECK_FALSE(teller);
  CHECK_THROWS_WITH_AS(window->Name(), "a destroyed engine::SceneObject was used", MissingObject);
  CHECK_FALSE(world.FindActive("window"));
  CHECK(lost);
  // Moved out before the frame ends, cell escapes; lost stays under window and goes with it.
  cell->SetParent(nullptr);
  CHECK(Frame() ==
        "cell.update lost.update cell.late lost.late window.disable window.destroy lost.disable lost.destroy ");
  CHECK(cell);
  CHECK_FALSE(lost);
  CHECK_FALSE(lost.Remains());
  CHECK(remains.Remains()->Name() == "window");
}

TEST_CASE_FIXTURE(Fixture, "a component can go alone") {
  auto object = SceneObject::Create("object");
  auto first = object->Add<Teller>(), second = object->Add<Teller>();
  Frame();
  SceneObject::Destroy(first);
  CHECK_FALSE(first);
  CHECK(object->Get<Teller>() == second);
  CHECK(Frame() == "object.update object.late object.disable object.destroy ");
  CHECK(second);
}

TEST_CASE_FIXTURE(Fixture, "whatever hook destroys its own object, at once or later, nothing else is harmed") {
  for (bool now : {false, true}) {
    for (std::string hook : {"wake", "enable", "start", "update", "late", "disable", "destroy", "begin", "end"}) {
      CAPTURE(hook);
      auto doomed = SceneObject::Create("doomed"), neighbour = SceneObject::Create("neighbour");
      neighbour->Add<Teller>();
      // After ending the object the hook also throws, so each of the 18 rounds tests the
      // destruction and the error together.
      atHook = [&](Component& teller, std::string_view at) {
        if (at != hook || teller.Object().Name() != "doomed") return;
        now ? teller.Object().DestroyNow() : teller.Object().Destroy();
        throw std::runtime_error("on purpose");
      };
      auto teller = doomed->Add<Teller>();
      if (teller) teller->Start(teller->Wait(1));
      Frame();
      Frame();
      // In the disable and destroy rounds the object is still alive here, since nothing has called
      // those hooks yet.
      if (doomed) doomed->SetActive(false);
      if (doomed) doomed->Destroy();
      Frame();
      CHECK_FALSE(doomed);
      CHECK_FALSE(doomed.Remains());
      atHook = nullptr;
      CHECK(Frame() == "neighbour.update neighbour.late ");
      neighbour->DestroyNow();
      Frame();
    }
  }
  CHECK(world.ObjectCount() == 2);
  CHECK(logged.find("Teller.OnUpdate: on purpose") != std::string::npos);
}

TEST_CASE_FIXTURE(Fixture, "a listener, a repeating call, a condition or posted work may end its own owner at once") {
  static auto waitFor = [](std::function<bool()> condition) -> Routine { co_await Until{condition}; };
  using Arm = void (*)(Ref<Teller>, Signal<>&, std::function<void()>);
  const Arm arms[] = {
      [](Ref<Teller> owner, Signal<>& signal, std::function<void()> end) { signal.Add(owner.Get(), end); },
      [](Ref<Teller> owner, Signal<>&, std::function<void()> end) { owner->Repeat("end", 0, 0.001, end); },
      [](Ref<Teller> owner, Signal<>&, std::function<void()> end) {
        // The comma runs end first and then says that the condition holds, though the routine's
        // owner is already gone by then.
        owner->Start(waitFor([end] { return end(), true; }));
      },
      [](Ref<Teller>, Signal<>&, std::function<void()> end) { PostToMain(end); },
  };
  for (const Arm arm : arms) {
    auto object = SceneObject::Create("owner");
    auto owner = object->Add<Teller>();
    Signal<> signal;
    int ended = 0, after = 0;
    arm(owner, signal, [&ended, object] {
      ++ended;
      object->DestroyNow();
    });
    signal.Add([&after] { ++after; });
    for (int frame = 0; frame < 3; ++frame) {
      signal();
      world.RunFrame();
    }
    CHECK(ended == 1);
    CHECK(after == 3);
    CHECK_FALSE(object.Remains());
  }
}

TEST_CASE_FIXTURE(Fixture, "a step of the frame may let others join") {
  std::string took;
  world.Join(Phase::Input, "first", [&, joined = false]() mutable {
    took += "1";
    if (!std::exchange(joined, true)) {
      // A list that grows by a hundred may move its entries while this lambda still runs, and took
      // is reached through its captures again below.
      for (int i = 0; i < 100; ++i) world.Join(Phase::Input, "later", [&] { took += "."; });
    }
    took += "2";
  });
  world.Join(Phase::Input, "second", [&] { took += "3"; });
  Frame();
  // Those who join during the phase wait for the next frame, where they come after the older two.
  CHECK(std::exchange(took, "") == "123");
  Frame();
  CHECK(took == "123" + std::string(100, '.'));
}

TEST_CASE_FIXTURE(Fixture, "repeating calls go on while hidden and end with their component") {
  world.clock.Simulate(0, 0.5f);
  auto object = SceneObject::Create("o");
  auto teller = object->Add<Teller>();
  int each = 0, once = 0;
  teller->Repeat("tick", 1, 0.5, [&] { ++each; });
  teller->After(1, [&] { ++once; });
  object->SetActive(false);
  for (int i = 0; i < 4; ++i) world.RunFrame();
  // Four frames of half a second make 2 s: tick comes at 1, 1.5 and 2, the single call at 1.
  CHECK(each == 3);
  CHECK(once == 1);
  teller->Cancel("tick");
  teller->Repeat("tick", 0, 0.5, [&] {
    teller->Object().Destroy();
    ++each;
  });
  // The first of these frames makes the fourth call, which destroys the object; the second makes
  // none.
  world.RunFrame();
  world.RunFrame();
  CHECK(each == 4);
}

TEST_CASE_FIXTURE(Fixture, "a call after no time comes in the next frame, whoever asks for it") {
  int64_t asked = 0, came = 0;
  SceneObject::Create("o")->Add<Teller>();
  atHook = [&](Component& component, std::string_view hook) {
    // asked is also the mark that the hook has done its work, so the frame number must not be
    // zero.
    if (hook != "update" || asked) return;
    asked = world.clock.Frame();
    component.After(0, [&] { came = world.clock.Frame(); });
  };
  for (int i = 0; i < 4; ++i) world.RunFrame();
  CHECK(came == asked + 1);
}

TEST_CASE_FIXTURE(Fixture, "players who change their clock don't change the server's") {
  world.clock.Simulate(1000);
  world.clock.SetServerTime(1000);
  world.clock.SetDeviceTime(999'000);
  CHECK(world.clock.ServerTime() == 1000);
}

TEST_CASE_FIXTURE(Fixture, "a change of scene ends the old one with its routines and spares what persists") {
  world.scenes.SetBuilder([](const std::string& name, SceneObject& root) {
    SceneObject::Create("in " + name, &root)->Add<Teller>();
    return name != "Nowhere";
  });
  world.scenes.Load("Home");
  Frame();
  auto old = world.FindActive("in Home");
  auto kept = SceneObject::Create("kept");
  world.Persist(kept);
  auto load = world.scenes.Load("Level");
  // Hold stops the load at 0.9, so Home still has its whole frame; Release lets the next frame
  // make the change.
  load->Hold();
  CHECK(Frame() == "in Home.start in Home.update in Home.late ");
  CHECK(load->Progress() == 0.9f);
  load->Release();
  // The old scene is ended before the new one is built, and the new one's start waits for a
  // further frame.
  CHECK(Frame() == "in Home.disable in Home.destroy in Level.wake in Level.enable ");
  CHECK_FALSE(old);
  CHECK(kept);
  CHECK(world.scenes.Name() == "Level");
  CHECK(world.scenes.Load("Nowhere")->Done() == false);
  Frame();
  CHECK(world.scenes.Name() == "Level");
}

TEST_CASE_FIXTURE(Fixture, "rectangles hang between their anchors and keep their place in the world when moved over") {
  auto screen = SceneObject::Create("screen");
  screen->SetScale(0.01f);
  screen->SetSize({1334, 750});
  auto panel = SceneObject::Create("panel", screen), corner = SceneObject::Create("corner", panel);
  panel->SetAnchors({0, 0}, {1, 0.5f});
  panel->SetInsets(10, 20, 30, 5);
  // The anchors span 1334 by 375; insets of 10 and 30 leave 1294, and 20 and 5 leave 350. Across,
  // the edges are -667 + 10 and 667 - 30, with their middle at -10; in height they are -375 + 20
  // and 0 - 5, with theirs at -180.
  CHECK(panel->Size() == Vec2{1294, 350});
  CHECK(panel->LocalPosition() == Vec2{-10, -180});
  corner->SetAnchors({1, 1}, {1, 1});
  corner->SetSize({50, 50});
  corner->SetPosition({-4, -5});
  // The panel's far edge is at 647; less 4, and with the panel's own -10, that gives 633, which
  // the screen's scale makes 6.33.
  CHECK(corner->WorldPosition().x == doctest::Approx(6.33f));
  panel->SetRotation(90);
  screen->SetSize({1334, 800});
  // 800 / 2 - 25 = 375: the size follows the parent's and is not touched by the rotation.
  CHECK(panel->Size() == Vec2{1294, 375});
  panel->SetRotation(0);
  const Vec2 before = corner->WorldPosition();
  corner->SetParent(nullptr, SceneObject::Keep::World);
  CHECK(corner->WorldPosition().x == doctest::Approx(before.x));
  CHECK(corner->WorldPosition().y == doctest::Approx(before.y));
  CHECK(corner->Scale().x == doctest::Approx(0.01f));
  CHECK(corner->Size() == Vec2{50, 50});
}

TEST_CASE_FIXTURE(Fixture, "children are found by path, hidden ones too, and drawn in their order") {
  auto root = SceneObject::Create("Root");
  for (auto name : {"a", "b b", "c"}) SceneObject::Create(name, root.Get(), false);
  SceneObject::Create("(1) x", root->Find("b b"));
  CHECK(root->Find("b b/(1) x"));
  CHECK(root->Find("b b")->SiblingIndex() == 1);
  root->Find("c")->SetFirstSibling();
  root->Find("a")->SetLastSibling();
  CHECK(root->Child(0)->Name() == "c");
  CHECK(root->Child(2)->Name() == "a");
  CHECK_FALSE(root->Child(3));
  CHECK_FALSE(root->Need("b b/y"));
  // An exact match: Need writes one line, and the lookups before it wrote none.
  CHECK(logged == "'Scene/Root' has no 'b b/y'\n");
}
