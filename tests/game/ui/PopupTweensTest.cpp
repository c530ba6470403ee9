/*
 * Tests the opening, closing and tapping animations of popups on a bare World, without the rest of
 * the game. Frames have a fixed length of 0.01 seconds, so the checks can look at an exact moment
 * of an animation.
 */
#include "game/ui/PopupTweens.h"

#include <doctest/doctest.h>

#include "engine/animation/Motion.h"
#include "engine/ui/CanvasGroup.h"

using namespace larkmoor;

namespace {

struct Popup {
  World world;
  Motion motion{world};
  Ref<SceneObject> window = SceneObject::Create("window"), root = SceneObject::Create("Root", window);

  Popup() { world.clock.Simulate(0, 0.01f); }
  void Run(float seconds) {
    // Half a frame is added before cutting to a whole number, since 0.14 times 100 may come out
    // just below 14 as a float.
    for (int i = 0; i < int(seconds * 100 + 0.5f); ++i) world.RunFrame();
  }
};

}  // namespace

TEST_CASE("a popup that is closed at once closes, and can be opened again") {
  Popup popup;
  int opened = 0, closed = 0;
  CommonUtils::TweenOpen(popup.root, [&] { ++opened; });
  CHECK(popup.root->Scale().x == 0);
  CommonUtils::TweenClose(
      popup.root,
      [&] {
        ++closed;
        // The popup is still faded out when the callback comes. Scale and alpha are back at 1
        // afterwards, or the next opening would show nothing.
        CHECK(popup.window->Get<CanvasGroup>()->alpha < 0.01f);
      },
      true);
  popup.Run(0.14f);
  CHECK(closed == 0);
  popup.Run(0.15f);
  CHECK(closed == 1);
  CHECK(opened == 1);
  CHECK(popup.root->Scale() == Vec2{1, 1});
  CHECK(popup.window->Get<CanvasGroup>()->alpha == 1);
}

TEST_CASE("whoever waits for a popup hears of its end, though it may be gone") {
  Popup popup;
  int closed = 0;
  CommonUtils::TweenClose(
      popup.root, [&] { ++closed; }, true);
  CommonUtils::TweenClose(
      nullptr, [&] { ++closed; }, true);
  popup.window->DestroyNow();
  popup.Run(0.3f);
  CHECK(closed == 2);
}

TEST_CASE("what has the tag jumps when tapped, and quick taps don't make it grow") {
  Popup popup;
  auto hidden = SceneObject::Create("hidden", popup.window.Get(), false), cup = SceneObject::Create("cup", hidden);
  for (const auto& object : {popup.root, cup}) object->tag = "DoScale";
  // The negative x stands for a mirrored part, whose sign must survive the jump.
  popup.root->SetScale({-2, 2});
  for (int tap = 0; tap < 5; ++tap) {
    CommonUtils::DoScale(popup.window, true);
    popup.Run(0.05f);
    CHECK(popup.root->Scale().y > 2.05f);
    // Each jump has to start from the resting size of 2. If every tap took the current size as its
    // base, jumps of a tenth would reach 2 * 1.1^5 = 3.2 after five taps.
    CHECK(popup.root->Scale().y < 2.21f);
  }
  CHECK(cup->Scale() == Vec2{1, 1});
  CHECK(popup.window->Scale() == Vec2{1, 1});
  popup.Run(0.2f);
  CHECK(popup.root->Scale() == Vec2{-2, 2});
}
