#include "engine/ui/Screen.h"

#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"

using namespace engine;

namespace {

std::string drawn;

struct Mark : Graphic {
  void Draw(const Painting& painting) override {
    drawn += Object().Name() + " ";
    alpha = painting.tint.a;
    at = painting.toCanvas.Shift();
    clip = painting.list.Clip();
    stamp = painting.stamp;
    if (fails) throw std::runtime_error("on purpose");
  }
  float alpha = 0;
  Vec2 at;
  Rect clip;
  uint32_t stamp = 0;
  bool fails = false;
};

struct Fixture {
  World world;
  Screen screen{world};
  Ref<SceneObject> root = screen.CreateRoot("root");
  Log::Sink log = Log::SetSink([this](LogLevel, std::string_view line) { logged += std::string(line) + "\n"; });
  std::string logged;
  ~Fixture() { Log::SetSink(log); }

  Ref<Mark> Add(const char* name, const Ref<SceneObject>& parent, Vec2 size = {100, 100}) {
    auto object = SceneObject::Create(name, parent);
    object->SetSize(size);
    return object->Add<Mark>();
  }
  std::string Frame() {
    drawn.clear();
    world.RunFrame();
    return drawn;
  }
  std::string Hits(Vec2 point) {
    std::string names;
    for (const auto& hit : screen.HitsAt(point)) names += hit->Object().Name() + " ";
    return names;
  }
};

const Vec2 middle{667, 375};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "graphics sort by layer, order and tree, and touches meet them the other way round") {
  screen.SetLayers({"Default", "Top"});
  auto a = Add("a", root), b = Add("b", root), c = Add("c", root);
  Add("a1", &a->Object());
  auto canvas = b->Object().Add<Canvas>();
  canvas->order = 5;
  CHECK(Frame() == "a a1 b c ");  // a nested canvas follows its place until it asks for an order of its own
  canvas->ownOrder = true;
  CHECK(Frame() == "a a1 c b ");
  canvas->order = -1;
  a->order = 1;
  CHECK(Frame() == "b a1 c a ");
  auto window = screen.CreateRoot("window");
  Add("w", window);
  CHECK(Frame() == "b a1 c w a ");
  root->Get<Canvas>()->layer = "Top";
  CHECK(Frame() == "w b a1 c a ");
  CHECK(Hits(middle) == "a c a1 b w ");
  a->layer = "Default";
  CHECK(Frame() == "w a b a1 c ");
  a->layer = "Misspelt";
  CHECK(Frame() == "w b a1 c a ");
  Frame();
  CHECK(logged == "there is no layer 'Misspelt'\n");
}

TEST_CASE_FIXTURE(Fixture, "what can't be seen is neither drawn nor touched") {
  auto window = screen.CreateRoot("window");
  auto mark = Add("mark", window);
  auto inner = Add("inner", &mark->Object());
  SceneObject& object = mark->Object();
  struct Case {
    const char* what;
    std::function<void(bool)> set;
    const char *seen, *touched;
  };
  const Case cases[] = {
      {"as it is", [](bool) {}, "mark inner ", "inner mark "},
      {"hidden", [&](bool on) { object.SetActive(!on); }, "", ""},
      {"switched off", [&](bool on) { mark->SetEnabled(!on); }, "inner ", "inner "},
      {"canvas off", [&](bool on) { window->Get<Canvas>()->SetEnabled(!on); }, "", ""},
      {"transparent", [&](bool on) { mark->color.a = on ? 0 : 1; }, "inner ", "inner mark "},
      {"untouchable", [&](bool on) { mark->touchable = !on; }, "mark inner ", "inner "},
      {"no size",
       [&](bool on) {
         object.SetSize(on ? Vec2{0, 100} : Vec2{100, 100});
       },
       "inner ", "inner "},
      {"flattened", [&](bool on) { object.SetScale(on ? 0 : 1); }, "", ""},
      {"parked",
       [&](bool on) {
         window->SetPosition({on ? 50.f : 0, 0});
       },
       "", ""},
      {"out of sight",
       [&](bool on) {
         object.SetPosition({on ? 718.f : 0, 0});
       },
       "", ""},
      {"at the rim",
       [&](bool on) {
         object.SetPosition({on ? 716.f : 0, 0});
       },
       "mark inner ", ""},
  };
  for (const Case& c : cases) {
    CAPTURE(c.what);
    c.set(true);
    CHECK(Frame() == c.seen);
    CHECK(Hits(middle) == c.touched);
    c.set(false);
  }
  CHECK(Frame() == "mark inner ");
}

TEST_CASE_FIXTURE(Fixture, "groups fade, let touches through and switch off; one may free itself from those above") {
  auto outer = Add("outer", root), inner = Add("inner", &outer->Object());
  auto above = outer->Object().Add<CanvasGroup>(), below = inner->Object().Add<CanvasGroup>();
  above->alpha = 0.5f;
  below->alpha = 0.5f;
  above->interactable = above->blocksTouches = false;
  Frame();
  CHECK(outer->alpha == 0.5f);
  CHECK(inner->alpha == 0.25f);
  CHECK(Hits(middle) == "");
  CHECK_FALSE(CanvasGroup::Interactable(inner->Object()));
  below->ignoreAbove = true;
  Frame();
  CHECK(inner->alpha == 0.5f);
  CHECK(Hits(middle) == "inner ");
  CHECK(CanvasGroup::Interactable(inner->Object()));
  above->alpha = 0;
  CHECK(Frame() == "inner ");
}

TEST_CASE_FIXTURE(Fixture, "masks cut each other, and what is drawn apart too") {
  auto outer = Add("outer", root, {200, 200}), inner = Add("inner", &outer->Object(), {200, 50});
  auto leaf = Add("leaf", &inner->Object(), {500, 500}), gone = Add("gone", &inner->Object());
  auto after = Add("after", root);
  gone->Object().SetPosition({0, 100});
  inner->Object().SetPosition({100, 0});
  outer->Object().Add<Mask>();
  inner->Object().Add<Mask>();
  leaf->order = 1;
  CHECK(Frame() == "outer inner after leaf ");
  CHECK(leaf->clip == Rect{667, 350, 100, 50});
  CHECK(after->clip.Contains(CanvasArea));
  CHECK(Hits({700, 375}) == "leaf after inner outer ");
  CHECK(Hits({700, 401}) == "after outer ");
}

TEST_CASE_FIXTURE(Fixture, "the main camera looks at the world, not at canvases") {
  auto thing = Add("thing", world.scenes.Root(), {1, 1}), label = Add("label", root);
  Frame();
  CHECK(thing->at == middle);
  auto camera = SceneObject::Create("camera")->Add<Camera>();
  const auto still = label->stamp, before = thing->stamp;
  camera->Object().SetPosition({2, 1});
  camera->halfHeight = 7.5f;
  Frame();
  CHECK(thing->at == Vec2{567, 325});
  CHECK(label->at == middle);
  CHECK(label->stamp == still);
  CHECK(thing->stamp != before);
  CHECK(screen.ToCanvas(thing->Object(), {1, 0}) == Vec2{617, 325});
  CHECK(screen.ToLocal(thing->Object(), {617, 325}) == Vec2{1, 0});
  CHECK(screen.ToCanvas(label->Object(), {10, 0}) == Vec2{677, 375});
  CHECK(Hits({567, 325}) == "thing ");
  CHECK(camera->ToWorld({567, 325}) == Vec2{0, 0});
  CHECK(camera->Seen().height == doctest::Approx(15));
}

TEST_CASE_FIXTURE(Fixture, "a graphic that fails is logged once, switched off, and disturbs no other") {
  auto bad = Add("bad", root), good = Add("good", root);
  bad->fails = true;
  Frame();
  CHECK(Frame() == "good ");
  CHECK(logged.find("Mark.Draw: on purpose") != std::string::npos);
}
