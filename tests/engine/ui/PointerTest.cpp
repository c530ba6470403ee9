#include "engine/ui/Pointer.h"

#include "engine/ui/Button.h"
#include "engine/ui/InputBlock.h"
#include "tests/engine/ui/PointerFixture.h"

using namespace engine;

namespace {

std::string heard;
std::function<void(Component&, std::string_view)> atEvent;

void Tell(Component& component, const char* kind) {
  heard += component.Object().Name() + "." + kind + " ";
  if (atEvent) atEvent(component, kind);
}

struct Clicked : Component, ClickHandler {
  void OnPointerClick(const PointerEvent&) override { Tell(*this, "click"); }
};
struct Pressed : Component, PressHandler {
  void OnPointerDown(const PointerEvent&) override { Tell(*this, "down"); }
  void OnPointerUp(const PointerEvent&) override { Tell(*this, "up"); }
};
struct Dragged : Component, DragHandler {
  void OnBeginDrag(const PointerEvent&) override { Tell(*this, "begin"); }
  void OnDrag(const PointerEvent&) override { Tell(*this, "drag"); }
  void OnEndDrag(const PointerEvent&) override { Tell(*this, "end"); }
};
struct Dropped : Component, DropHandler {
  void OnDrop(const PointerEvent& event) override { Tell(*this, ("drop-" + event.dragged->Name()).c_str()); }
};

// Lies over a board, receives everything, and passes it on to what is beneath.
struct Shield : Component, PressHandler, ClickHandler, DragHandler {
  Ref<SceneObject> beneath;

  void OnPointerDown(const PointerEvent& event) override {
    Tell(*this, "down");
    beneath = event.Behind(Object());
    Pointer::Send(beneath, PointerKind::Down, event);
  }
  void OnPointerUp(const PointerEvent& event) override {
    Tell(*this, "up");
    Pointer::Send(beneath, PointerKind::Up, event);
  }
  void OnPointerClick(const PointerEvent& event) override {
    Tell(*this, "click");
    Pointer::Send(beneath, PointerKind::Click, event);
  }
  void OnBeginDrag(const PointerEvent& event) override {
    Pointer::Current().KeepClick();
    Tell(*this, "begin");
    Pointer::SendUp(beneath, PointerKind::BeginDrag, event);
  }
  void OnDrag(const PointerEvent& event) override { Pointer::SendUp(beneath, PointerKind::Drag, event); }
  void OnEndDrag(const PointerEvent& event) override {
    Tell(*this, "end");
    Pointer::SendUp(beneath, PointerKind::EndDrag, event);
    if (event.dragged) Pointer::SendUp(event.Behind(Object()), PointerKind::Drop, event);
  }
};

struct Fixture : PointerFixture {
  Fixture() {
    heard.clear();
    atEvent = nullptr;
  }
  ~Fixture() { atEvent = nullptr; }
  std::string Heard() { return std::exchange(heard, ""); }
};

struct Board : Fixture {
  Ref<SceneObject> board = Box("board", root, {100, 100, 200, 100}), shield;

  Board() {
    board->Add<Dragged>();
    for (int i = 0; i < 2; ++i) {
      auto cell = Box("cell" + std::to_string(i), board, {100.f * float(i), 0, 100, 100});
      cell->Add<Pressed>();
      cell->Add<Clicked>();
      cell->Add<Dropped>();
    }
    shield = Box("shield", root, {100, 100, 200, 100});
    shield->Add<Shield>();
  }
};

constexpr Vec2 Cell0{150, 150}, Cell1{250, 150};

}  // namespace

TEST_CASE_FIXTURE(Fixture,
                  "events climb to the nearest object that hears their kind, where every component hears them") {
  auto outer = Box("outer", root, {0, 0, 400, 400}), inner = Box("inner", outer, {100, 100, 200, 200});
  Box("picture", inner, {50, 50, 100, 100});
  outer->Add<Clicked>();
  outer->Add<Dragged>();
  inner->Add<Pressed>();
  inner->Add<Pressed>();
  outer->Add<Dropped>();

  Tap({200, 200});
  CHECK(Heard() == "inner.down inner.down inner.up inner.up outer.click ");
  Drag({200, 200}, {300, 200}, 1);
  CHECK(Heard() == "inner.down inner.down outer.begin inner.up inner.up outer.drag outer.drop-outer outer.end ");
  Drag({200, 200}, {205, 200}, 1);  // a trembling finger
  CHECK(Heard() == "inner.down inner.down inner.up inner.up outer.click ");

  Press({200, 200});
  Move({300, 200});
  world.input.CancelTouches();
  Frames();
  Heard();
  Frames(2);
  CHECK(Heard() == "");
  inner->Get<Pressed>()->SetEnabled(false);
  Press({200, 200});
  Move({200, 300});
  outer->SetActive(false);  // what has begun still ends
  Heard();
  Release({200, 300});
  CHECK(Heard() == "outer.end ");
}

TEST_CASE_FIXTURE(Board, "a shield over a board passes its touches on to the cells and the board") {
  Tap(Cell0);
  CHECK(Heard() == "shield.down cell0.down shield.up cell0.up shield.click cell0.click ");
  Drag(Cell0, Cell1, 2);
  CHECK(Heard() ==
        "shield.down cell0.down shield.begin board.begin board.drag board.drag "
        "shield.up cell0.up shield.click cell0.click shield.end board.end cell1.drop-shield ");
}

TEST_CASE("whoever hears an event may destroy anything") {
  for (const char* victim : {"shield", "cell0", "board", "Root"}) {
    for (const char* moment : {"down", "up", "click", "begin", "drag", "end", "drop-shield"}) {
      for (bool now : {false, true}) {
        CAPTURE(victim);
        CAPTURE(moment);
        Board board;
        int destroyed = 0;
        atEvent = [&](Component&, std::string_view kind) {
          auto found = board.world.FindActive(victim);
          if (kind != moment || !found) return;
          ++destroyed;
          now ? found->DestroyNow() : found->Destroy();
        };
        board.Drag(Cell0, Cell1, 2);
        CHECK(destroyed == 1);
        board.Heard();
        board.Tap(Cell1);
        CHECK(board.Heard().find(std::string(victim) + ".") == std::string::npos);
      }
    }
  }
}

TEST_CASE_FIXTURE(Fixture, "a release clicks only what was pressed, though windows open and close meanwhile") {
  Box("below", root, {0, 0, 400, 400})->Add<Clicked>();
  auto window = Box("window", root, {0, 0, 400, 400});
  window->Add<Pressed>();
  SUBCASE("closed by the press") {
    atEvent = [&](Component&, std::string_view) { SceneObject::Destroy(window); };
    Tap({200, 200});
    CHECK(Heard() == "window.down ");
  }
  SUBCASE("opened by the press") {
    window->SetActive(false);
    Press({200, 200});
    window->SetActive(true);
    Release({200, 200});
    CHECK(Heard() == "");
  }
}

TEST_CASE_FIXTURE(Fixture, "quick clicks on a spot reach only what took the first, until there was time to look") {
  auto producer = Box("producer", root, {0, 0, 100, 100});
  producer->Add<Pressed>();
  Box("neighbour", root, {100, 0, 100, 100})->Add<Clicked>();
  Tap({75, 50});
  Tap({75, 50});
  Tap({110, 50});
  Tap({75, 50});
  CHECK(Heard() == "producer.down producer.up producer.down producer.up neighbour.click producer.down producer.up ");

  auto window = Box("window", root, {0, 0, 400, 400});
  window->Add<Clicked>();
  const auto tapsUntilHeard = [&](int frames) {
    for (int taps = 1;; ++taps) {
      Frames(frames);
      Tap({77, 50});
      if (!Heard().empty()) return taps;
    }
  };
  CHECK(tapsUntilHeard(10) == 6);
  for (const auto& [before, after] : {std::pair(1, 5), {50, 10}}) {  // who taps on and on notices later
    window->SetActive(false);
    Frames(60);
    for (int taps = 0; taps < before; ++taps) {
      Tap({75, 50});
      Frames(10);
    }
    Heard();
    window->SetActive(true);
    CHECK(tapsUntilHeard(10) == after);
  }
  window->SetActive(false);
  Frames(60);
  Tap({75, 50});
  Heard();
  window->SetActive(true);
  CHECK(tapsUntilHeard(30) == 1);

  // A list may still glide when it is dragged on, and has something else on either spot.
  for (const Vec2 next : {Vec2{75, 50}, Vec2{75, 90}}) {
    window->SetActive(false);
    Frames(60);
    Tap({75, 50});
    Drag({75, 50}, {75, 90});
    Heard();
    window->SetActive(true);
    Tap(next);
    CHECK(Heard() == "window.click ");
  }
}

TEST_CASE_FIXTURE(Fixture, "releases that no button took are told to all") {
  std::string told;
  pointer.onRelease.Add([&](const PointerEvent& event) { told += event.dragging ? "drag " : "tap "; });
  auto button = Box("button", root, {0, 0, 100, 100});
  button->Add<Button>();
  Tap({50, 50});
  CHECK(told == "");
  Tap({300, 300});
  Drag({300, 300}, {350, 300});
  CHECK(told == "tap drag ");
}

TEST_CASE_FIXTURE(Fixture, "a block stops presses, and clicks of presses that came before it") {
  auto box = Box("box", root, {0, 0, 100, 100});
  box->Add<Pressed>();
  box->Add<Clicked>();
  {
    InputBlock block;
    InputBlock second = block;
    Press({50, 50});
  }
  Release({50, 50});
  CHECK(Heard() == "");
  Press({50, 50});
  InputBlock block;
  Release({50, 50});
  CHECK(Heard() == "box.down box.up ");
}

TEST_CASE_FIXTURE(Fixture, "one finger leads") {
  Box("box", root, {0, 0, 100, 100})->Add<Clicked>();
  world.input.Press({300, 300}, 0);
  Frames();
  world.input.Press({50, 50}, 1);
  Frames();
  world.input.Release({50, 50}, 1);
  Frames();
  world.input.Release({300, 300}, 0);
  Frames();
  CHECK(Heard() == "");
}
