#include "engine/ui/ScrollView.h"

#include "engine/ui/Button.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/SizeFitter.h"
#include "tests/engine/ui/PointerFixture.h"

using namespace engine;

namespace {

// A view of 200 x 200 at (100, 100).
struct Fixture : PointerFixture {
  Ref<SceneObject> object = Box("view", root, {100, 100, 200, 200}), content = SceneObject::Create("Content", object);
  Ref<ScrollView> view;

  Fixture() {
    content->SetAnchors({0, 1}, {0, 1});
    content->SetPivot({0, 1});
    content->SetSize({200, 1000});
    view = object->Add<ScrollView>();
    Frames(2);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "positions run from 0 to 1 at the top, and are 0 where all fits") {
  CHECK(view->Position() == Vec2{0, 1});
  view->SetVertical(0);
  CHECK(content->Position() == Vec2{0, 800});
  content->SetPosition({0, 400});
  CHECK(view->Position().y == doctest::Approx(0.5));
  content->SetSize({200, 150});
  CHECK(view->Position() == Vec2{0, 0});
  Frames();
  CHECK(content->Position() == Vec2{0, 0});
}

TEST_CASE_FIXTURE(Fixture, "a list scrolls to its end right after it has grown") {
  content->Add<VerticalLayout>();
  content->Add<SizeFitter>()->SetFit(false, true);
  Frames();
  for (int i = 0; i < 6; ++i) Box("row", content, {0, 0, 200, 100});
  view->SetVertical(0);
  Frames(2);
  CHECK(content->Position().y == doctest::Approx(400));
}

TEST_CASE_FIXTURE(Fixture, "content follows the finger, glides on, and comes back from beyond its ends") {
  std::vector<float> told;
  view->onScroll.Add([&](Vec2 position) { told.push_back(position.y); });
  SUBCASE("a slow drag") {
    Press({200, 150});
    Move({200, 200});
    Move({200, 250});
    CHECK(content->Position() == Vec2{0, 50});  // from where the drag began
    CHECK(told.size() == 1);
    Frames(30);
    Release({200, 250});
    Frames(30);
    CHECK(content->Position() == Vec2{0, 50});
  }
  SUBCASE("a flick") {
    Drag({200, 120}, {200, 280});
    const float released = content->Position().y;
    Frames(10);
    CHECK(content->Position().y > released + 50);
    view->StopMovement();
    const Vec2 stopped = content->Position();
    Frames(10);
    CHECK(content->Position() == stopped);
  }
  SUBCASE("beyond the end") {
    Press({200, 280});
    Move({200, 250});
    Move({200, 100});
    CHECK(content->Position().y < -30);
    CHECK(content->Position().y > -100);
    Release({200, 100});
    Frames(90);
    CHECK(view->Position().y == doctest::Approx(1));
  }
  SUBCASE("clamped") {
    view->elastic = false;
    Drag({200, 280}, {200, 100});
    CHECK(view->Position().y == doctest::Approx(1));
    Drag({200, 100}, {200, 280}, 2);
    for (int i = 0; i < 200; ++i) {
      Frames();
      REQUIRE(content->Position().y <= 800);
    }
  }
}

TEST_CASE_FIXTURE(Fixture, "what somebody points at glides into sight, and no further, unless the player scrolls") {
  object->Add<Mask>();
  const auto row = Box("row", content, {0, 300, 200, 50});  // 650 below the top
  CHECK_FALSE(screen.IsSeen(row));
  ScrollView::Reveal(row);
  SUBCASE("all of it") {
    Frames(60);
    CHECK(content->Position().y == doctest::Approx(500).epsilon(0.001));
    CHECK(screen.IsSeen(row));
    content->SetPosition({0, 0});
    Frames(10);
    CHECK(content->Position().y == 0);
  }
  SUBCASE("a drag is stronger") {
    Press({200, 150});
    Move({200, 200});
    Frames(30);
    Release({200, 200});
    const Vec2 left = content->Position();
    Frames(30);
    CHECK(content->Position() == left);
  }
}

TEST_CASE_FIXTURE(Fixture, "a tap on gliding content only stops it") {
  auto object = Box("button", content, {0, 0, 200, 1000});
  int clicks = 0;
  object->Add<Button>()->onClick.Add([&] { ++clicks; });
  Drag({200, 120}, {200, 290}, 2);
  Frames(3);
  Tap({200, 200});
  const Vec2 stopped = content->Position();
  Frames(30);
  CHECK(content->Position() == stopped);
  CHECK(clicks == 0);
  Tap({200, 200});
  CHECK(clicks == 1);
}

TEST_CASE_FIXTURE(Fixture, "nested views share out drags by their direction") {
  auto row = Box("row", content, {0, 800, 200, 200}), cards = SceneObject::Create("Content", row);
  cards->SetAnchors({0, 0}, {0, 1});
  cards->SetPivot({0, 0.5f});
  cards->SetSize({600, 200});
  auto inner = row->Add<ScrollView>();
  inner->horizontal = true;
  inner->vertical = false;
  Press({200, 200});
  Move({200, 220});
  Move({190, 260});
  CHECK(content->Position().y == doctest::Approx(40));
  CHECK(cards->Position().x == 0);
  Frames(30);
  Release({190, 260});
  view->SetVertical(1);
  Press({250, 200});
  Move({230, 200});
  Move({190, 230});
  CHECK(view->Position().y == doctest::Approx(1));
  CHECK(cards->Position().x == doctest::Approx(-40));
  Frames(30);
  Release({190, 230});
  inner->SetEnabled(false);
  Press({250, 200});
  Move({230, 200});
  Move({190, 230});
  CHECK(content->Position().y == doctest::Approx(30));
}

TEST_CASE_FIXTURE(Fixture, "the wheel and the bar move it, too") {
  auto way = Box("bar", root, {300, 100, 20, 200}), handle = Box("handle", way, {0, 0, 20, 20});
  auto bar = way->Add<Scrollbar>();
  bar->handle = handle;
  handle->SetSizeDelta({});
  handle->SetPosition({});
  view->verticalBar = bar;
  view->OnWake();
  world.input.Move({200, 200});
  world.input.Turn(-2);
  Frames();
  CHECK(content->Position().y > 50);
  CHECK(handle->AnchorMax().y == doctest::Approx(0.2 + 0.8 * view->Position().y));
  Drag({310, 290}, {310, 50});
  CHECK(view->Position().y == doctest::Approx(0));
}
