/*
 * Tests how presses and drags turn into events, with a simulated finger on parts of 400 by 400
 * units. Listeners made by Say append a word to one string, and Press plays a whole gesture and
 * hands that string back, so a check sees both which events came and their order.
 */
#include <doctest/doctest.h>

#include "game/ui/ScrollRectTable.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/input/TapScrollView.h"
#include "game/ui/input/UIEventListener.h"
#include "game/ui/input/UIEventRelay.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct Hand : Program {
  std::string heard;
  auto Say(const char* what) {
    // Takes arguments of whatever kind and number, so the same listener fits events with different
    // signatures.
    return [this, what](auto&&...) { heard += what; };
  }
  static Ref<SceneObject> Part(const Ref<SceneObject>& parent = UIRoot::Instance().mRoot) {
    const auto part = SceneObject::Create("Part", parent);
    part->SetSize({400, 400});
    return part;
  }
  std::string Press(float seconds, Vec2 way = {}, Vec2 from = {667, 375}) {
    app.world.input.Press(from);
    Run(seconds);
    // Moves in four steps with a frame's time after each, as a finger would, instead of jumping to
    // the end at the release.
    for (int step = 1; step <= 4; ++step) {
      app.world.input.Move(from + way * (float(step) / 4));
      Run(0.02f);
    }
    app.world.input.Release(from + way);
    Run(1);
    // Empties the string as well, so that the next gesture starts with nothing heard.
    return std::exchange(heard, {});
  }
};

}  // namespace

TEST_CASE_FIXTURE(Hand, "a press is a tap, a long tap or a drag, and never two of them") {
  const auto part = Part();
  UIEventRelay::Get(part)->onClick.Add(Say("tap "));
  UIEventRelay::Get(part)->onLongTap.Add(Say("long "));
  UIEventListener::Get(part)->onEndDrag.Add(Say("drag "));
  CHECK(Press(0.7f) == "long ");
  CHECK(Press(0.2f) == "tap ");
  CHECK(Press(0.1f, {80, 0}) == "drag ");
}

TEST_CASE_FIXTURE(Hand, "a shaky tap in a list reaches all the buttons under it") {
  const auto view = Part(), content = Part(view);
  content->SetName("Content");
  view->Add<TapScrollView>();
  // Both buttons cover the same area and b, made last, lies on top. That is why it is heard first,
  // giving "ba".
  for (const char* name : {"a", "b"}) Part(content)->Add<EmptyButton>()->OnPointClick.Add(Say(name));
  CHECK(Press(0.1f, {0, 60}) == "ba");
  CHECK(Press(0.1f, {0, 130}) == "");
}

TEST_CASE_FIXTURE(Hand, "a table tells when it is pulled well past an end") {
  const auto table = UIManager::Instance().Open("Widgets")->Find<ScrollRectTable>("Root/Places");
  table->onDragFront.Add(Say("front "));
  table->onEndDragFront.Add(Say("let go "));
  table->onDragBack.Add(Say("back "));
  Run(0.5f);
  CHECK(Press(0.1f, {0, -60}, {430, 550}) == "");
  // A pull of 60 units was too short to tell anything. This one passes the threshold during the
  // drag, and the release adds the second event.
  CHECK(Press(0.1f, {0, -500}, {430, 550}) == "front let go ");
  CHECK(table->Index() == doctest::Approx(4));  // that window then glides there
  table->NearIndex(5000);
  CHECK(Press(0.1f, {0, 500}, {430, 200}) == "back ");
}
