#include "engine/ui/Layout.h"

#include <doctest/doctest.h>

#include "engine/core/World.h"
#include "engine/ui/AspectFitter.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/Screen.h"
#include "engine/ui/SizeFitter.h"

using namespace engine;

namespace {

// Takes up an area of its own, as texts do: the narrower, the higher.
struct Words : Graphic {
  void Draw(const Painting&) override {}
  Vec2 PreferredSize(float width) const override {
    ++asked;
    if (width <= 0 || width > length) return {length, 10};
    return {width, std::ceil(length / width) * 10};
  }
  float length = 100;
  static inline int asked;
};

struct Fixture {
  World world;
  Screen screen{world};
  Ref<SceneObject> root = screen.CreateRoot("root");

  Ref<SceneObject> Box(const Ref<SceneObject>& parent, Vec2 size) {
    auto object = SceneObject::Create("box", parent);
    object->SetSize(size);
    return object;
  }
  Ref<SceneObject> Box(const Ref<SceneObject>& parent, Vec2 size, int children) {
    auto object = Box(parent, size);
    for (int i = 1; i <= children; ++i) Box(object, {10.f * float(i), 10});
    return object;
  }
  // Left, lower, right and upper edges of all children, from the parent's lower left corner.
  static std::string Places(const Ref<SceneObject>& parent) {
    std::string places;
    for (const auto& child : parent->Children()) {
      const Vec2 at = child->LocalPosition() + child->LocalRect().Min() - parent->LocalRect().Min();
      const Vec2 end = at + child->Size();
      char line[80];
      snprintf(line, sizeof line, "%g,%g-%g,%g ", at.x, at.y, end.x, end.y);
      places += line;
    }
    return places;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "rows place children of 10, 20 and 30 units in a box of 100 x 50") {
  struct Case {
    const char* what;
    std::function<void(HorizontalLayout&)> set;
    const char* places;
  };
  const Case cases[] = {
      {"packed", [](auto&) {}, "0,40-10,50 10,40-30,50 30,40-60,50 "},
      {"apart",
       [](auto& row) {
         row.SetSpacing(5), row.SetPadding({1, 2, 3, 4});
       },
       "1,36-11,46 16,36-36,46 41,36-71,46 "},
      {"overlapping", [](auto& row) { row.SetSpacing(-5); }, "0,40-10,50 5,40-25,50 20,40-50,50 "},
      {"centred", [](auto& row) { row.SetAlign(Alignment::Center); }, "20,20-30,30 30,20-50,30 50,20-80,30 "},
      {"lower right", [](auto& row) { row.SetAlign(Alignment::LowerRight); }, "40,0-50,10 50,0-70,10 70,0-100,10 "},
      {"reversed", [](auto& row) { row.SetReverse(true); }, "50,40-60,50 30,40-50,50 0,40-30,50 "},
      {"spread", [](auto& row) { row.SetExpand(true, false), row.SetSpacing(5); },
       "0,40-10,50 25,40-45,50 60,40-90,50 "},
      {"controlled", [](auto& row) { row.SetControl(true, true), row.SetExpand(true, true), row.SetSpacing(5); },
       "0,0-30,50 35,0-65,50 70,0-100,50 "},
  };
  for (const Case& c : cases) {
    CAPTURE(c.what);
    auto box = Box(root, {100, 50}, 3);
    c.set(*box->Add<HorizontalLayout>());
    world.RunFrame();
    CHECK(Places(box) == c.places);
  }
}

TEST_CASE_FIXTURE(Fixture, "columns give way where room is scarce, and the flexible take what is left") {
  auto box = Box(root, {50, 100}, 3);
  auto column = box->Add<VerticalLayout>();
  column->SetControl(true, true);
  column->SetExpand(true, false);
  for (int i = 0; i < 3; ++i) {
    auto element = box->Child(i)->Add<LayoutElement>();
    element->SetLeast({0, 10});
    element->SetPreferred({20, i == 0 ? 10.f : 50.f});
  }
  world.RunFrame();
  CHECK(Places(box) == "0,90-50,100 0,45-50,90 0,0-50,45 ");
  box->Child(1)->Get<LayoutElement>()->SetPreferred({20, 10});
  box->Child(0)->Get<LayoutElement>()->SetFlexible({0, 3});
  box->Child(2)->Get<LayoutElement>()->SetFlexible({0, 1});
  box->SetSize({50, 110});
  world.RunFrame();
  CHECK(Places(box) == "0,70-50,110 0,60-50,70 0,0-50,60 ");
}

TEST_CASE_FIXTURE(Fixture, "grids fill rows or columns and grow with what they hold") {
  auto box = Box(root, {35, 0}, 5);
  auto grid = box->Add<GridLayout>();
  grid->SetCell({10, 10});
  grid->SetSpacing({2, 1});
  box->Add<SizeFitter>()->SetFit(false, true);
  world.RunFrame();
  CHECK(Places(box) == "0,11-10,21 12,11-22,21 24,11-34,21 0,0-10,10 12,0-22,10 ");
  grid->SetColumns(2);
  world.RunFrame();
  CHECK(box->Size() == Vec2{35, 32});
  grid->SetRows(2);
  grid->SetAlign(Alignment::UpperRight);
  world.RunFrame();
  CHECK(Places(box) == "1,11-11,21 1,0-11,10 13,11-23,21 13,0-23,10 25,11-35,21 ");
}

TEST_CASE_FIXTURE(Fixture, "a bubble grows with the words inside of it, in the same frame") {
  auto bubble = Box(root, {80, 0});
  bubble->Add<SizeFitter>()->SetFit(false, true);
  auto column = bubble->Add<VerticalLayout>();
  column->SetPadding({5, 5, 5, 5});
  column->SetSpacing(5);
  auto icon = Box(bubble, {20, 20});
  auto label = Box(bubble, {70, 0});
  auto words = label->Add<Words>();
  label->Add<SizeFitter>()->SetFit(false, true);
  // What hangs between the bubble's edges follows, and so does a layout in there.
  auto frame = Box(bubble, {});
  frame->SetAnchors({0, 0}, {1, 1});
  frame->SetSizeDelta({});
  frame->Add<LayoutElement>()->SetIgnore(true);
  auto corner = Box(frame, {});
  corner->SetAnchors({0, 0}, {1, 1});
  corner->SetSizeDelta({});
  Box(corner, {10, 10});
  corner->Add<HorizontalLayout>()->SetAlign(Alignment::LowerRight);
  world.RunFrame();
  CHECK(Places(bubble) == "5,30-25,50 5,5-75,25 0,0-80,55 ");
  words->length = 200;
  label->NotifyLayout();
  world.RunFrame();
  CHECK(Places(bubble) == "5,40-25,60 5,5-75,35 0,0-80,65 ");
  CHECK(Places(corner) == "70,0-80,10 ");
  icon->SetActive(false);
  Layout::Rebuild(bubble);
  CHECK(bubble->Size().y == 40);
  Words::asked = 0;
  world.RunFrame();
  world.RunFrame();
  CHECK(Words::asked == 0);
}

TEST_CASE_FIXTURE(Fixture, "layouts work while hidden when asked, and leave everything in place when switched off") {
  auto box = Box(root, {100, 50}, 2);
  auto row = box->Add<HorizontalLayout>();
  box->SetActive(false);
  Layout::Rebuild(box);
  CHECK(Places(box) == "0,40-10,50 10,40-30,50 ");
  box->SetActive(true);
  world.RunFrame();
  row->SetEnabled(false);
  box->Child(0)->Destroy();
  world.RunFrame();
  CHECK(Places(box) == "10,40-30,50 ");
  row->SetEnabled(true);
  world.RunFrame();
  CHECK(Places(box) == "0,40-20,50 ");
}

TEST_CASE_FIXTURE(Fixture, "aspect fitters keep their proportions whatever happens around them") {
  auto parent = Box(root, {100, 100});
  auto box = Box(parent, {30, 40});
  auto fitter = box->Add<AspectFitter>();
  fitter->SetRatio(2);
  const std::pair<AspectMode, Vec2> cases[] = {{AspectMode::HeightFromWidth, {30, 15}},
                                               {AspectMode::WidthFromHeight, {30, 15}},
                                               {AspectMode::FitInside, {100, 50}},
                                               {AspectMode::FillOver, {200, 100}}};
  for (const auto& [mode, size] : cases) {
    fitter->SetMode(mode);
    world.RunFrame();
    CHECK(box->Size() == size);
  }
  parent->SetSize({300, 100});
  world.RunFrame();
  CHECK(box->Size() == Vec2{300, 150});
}
