#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/PointerFixture.h"

using namespace engine;

namespace {

struct Shop : Component {
  int opened = 0;
  void Open() { ++opened; }
};

}  // namespace

TEST_CASE_FIXTURE(PointerFixture, "a button runs its listeners once for a double tap, and only while it may be used") {
  std::string sounds;
  pointer.onSound.Add([&](const std::string& sound) { sounds += sound; });
  auto object = Box("button", root, {100, 100, 100, 50});
  auto button = object->Add<Button>();
  auto shop = root->Add<Shop>();
  button->onClick.Add([] { FAIL("replaced"); });
  button->onClick.Set(shop.Get(), &Shop::Open);
  Tap({150, 125});
  for (int frames : {2, 20}) {
    Frames(frames);
    Tap({150, 125});
  }
  CHECK(shop->opened == 1);
  Frames(20);
  Tap({150, 125});
  CHECK(shop->opened == 2);
  CHECK(sounds == "clickclick");

  auto group = root->Add<CanvasGroup>();
  for (bool* off : {&button->interactable, &group->interactable}) {
    Frames(60);
    *off = false;
    Tap({150, 125});
    *off = true;
  }
  CHECK(shop->opened == 2);
}

TEST_CASE_FIXTURE(PointerFixture, "a button lights up with its pictures while the pointer is over it") {
  auto object = Box("button", root, {100, 100, 100, 50});
  object->Add<Button>();
  auto icon = Box("icon", object, {0, 0, 20, 20})->Add<Image>();
  const auto brightness = [&] { return icon->material == Material() ? 1 : icon->material.Get("Brightness"); };
  Move({150, 125});
  CHECK(brightness() > 1);
  Move({400, 125});
  CHECK(brightness() == 1);
  object->Get<Button>()->interactable = false;
  Move({150, 125});
  CHECK(brightness() == 1);
}

TEST_CASE_FIXTURE(PointerFixture, "a pressed button shrinks, yet takes taps at its edge, and gets its own size back") {
  auto object = Box("button", root, {100, 100, 100, 50});
  auto button = object->Add<Button>();
  int clicks = 0;
  Vec2 scaleInClick;
  button->onClick.Add([&] {
    ++clicks;
    scaleInClick = object->Scale();
  });
  object->SetScale(1.5f);
  const Vec2 edge{76, 125};
  Press(edge);
  Frames(30);
  CHECK(object->Scale().x == doctest::Approx(1.5 * 0.94));
  object->SetScale(2);  // a tween, say
  Frames(1);
  Release(edge);
  CHECK(clicks == 1);
  CHECK(scaleInClick == Vec2{2, 2});
  Frames(60);
  CHECK(object->Scale() == Vec2{2, 2});

  Press({150, 125});  // slides off
  Move({400, 125});
  Frames(60);
  CHECK(object->Scale() == Vec2{2, 2});
  Release({400, 125});
  CHECK(clicks == 1);
  Press({150, 125});
  Frames(10);
  object->SetActive(false);
  CHECK(object->Scale() == Vec2{2, 2});
}

TEST_CASE_FIXTURE(PointerFixture,
                  "a window as one button hears what the buttons on it leave; closing it in a tap is safe") {
  auto window = Box("window", root, {0, 0, 800, 600}), inner = Box("inner", window, {0, 0, 100, 100});
  std::string heard;
  window->Add<Button>()->onClick.Add([&] { heard += "window "; });
  inner->Add<Button>()->onClick.Add([&] {
    heard += "inner ";
    window->DestroyNow();
  });
  Tap({500, 500});
  CHECK(window->Scale() == Vec2{1, 1});
  Tap({50, 50});
  CHECK(heard == "window inner ");
  Tap({50, 50});
  CHECK(heard == "window inner ");
}

TEST_CASE_FIXTURE(PointerFixture, "a toggle takes a double tap for one, and can be switched back soon") {
  auto toggle = Box("toggle", root, {100, 100, 100, 50})->Add<Toggle>();
  Tap({150, 125});
  Frames(6);
  Tap({150, 125});
  CHECK(toggle->on);
  Frames(10);
  Tap({150, 125});
  CHECK(!toggle->on);
}

TEST_CASE_FIXTURE(PointerFixture, "of the toggles in a group one is on, whoever switches them") {
  auto group = root->Add<ToggleGroup>();
  std::string heard;
  std::vector<Ref<Toggle>> tabs;
  for (int i = 0; i < 3; ++i) {
    auto tab = Box("tab", root, {100.f * float(i), 0, 100, 100});
    auto mark = SceneObject::Create("mark", tab);
    tabs.push_back(tab->Add<Toggle>());
    tabs[size_t(i)]->shownOn = mark;
    tabs[size_t(i)]->page = SceneObject::Create("page", root);
    tabs[size_t(i)]->OnFieldsSet();
    tabs[size_t(i)]->onChange.Add([&heard, i](bool on) { heard += std::to_string(i) + (on ? "on " : "off "); });
  }
  const auto Heard = [&] { return std::exchange(heard, ""); };
  tabs[0]->SetOn(true);
  Tap({150, 50});
  CHECK(Heard() == "0on 0off 1on ");
  CHECK(tabs[1]->shownOn->ActiveSelf());
  CHECK(!tabs[0]->shownOn->ActiveSelf());
  CHECK(tabs[1]->page->ActiveSelf());
  CHECK(!tabs[0]->page->ActiveSelf());
  Frames(30);
  Tap({150, 50});
  tabs[1]->SetOn(true);
  CHECK(Heard() == "");
  tabs[2]->Object().SetActive(false);
  tabs[2]->SetOnSilently(true);
  CHECK(Heard() == "");
  CHECK(group->Chosen() == tabs[2]);
  CHECK(!tabs[1]->on);
  tabs[0]->onChange.Add([&](bool on) {
    if (on) tabs[1]->SetOn(true);  // refuses, and sends the player elsewhere
  });
  tabs[0]->SetOn(true);
  CHECK(Heard() == "2off 0on 0off 1on ");
}

TEST_CASE_FIXTURE(PointerFixture, "a slider keeps to its range, and its listener may set it again") {
  auto object = Box("slider", root, {100, 0, 200, 40});
  auto slider = object->Add<Slider>();
  slider->SetRange(10, 20);
  CHECK(slider->value == 10);
  const struct {
    bool whole;
    float set, expected;
  } cases[] = {{false, 12.5f, 12.5f}, {true, 12.6f, 13}, {false, 99, 20}, {false, -1, 10}, {false, NAN, 10}};
  for (auto& c : cases) {
    slider->whole = c.whole;
    slider->SetValue(c.set);
    CHECK(slider->value == c.expected);
  }
  int level = 1;
  slider->SetRange(0, 100);
  slider->onChange.Add([&](float value) {
    if (value < 100) return;
    ++level;
    slider->SetValue(7);
  });
  slider->SetValue(130);
  CHECK(level == 2);
  CHECK(slider->value == 7);
}

TEST_CASE_FIXTURE(PointerFixture, "a slider that players drag follows the finger; a mere bar lets touches through") {
  auto button = Box("button", root, {100, 0, 200, 40});
  int clicks = 0;
  button->Add<Button>()->onClick.Add([&] { ++clicks; });
  auto object = Box("slider", button, {0, 0, 200, 40}), fill = SceneObject::Create("fill", object);
  auto slider = object->Add<Slider>();
  slider->fill = fill;
  Tap({150, 20});
  CHECK(clicks == 1);
  CHECK(slider->value == 0);
  Frames(60);
  slider->draggable = true;
  slider->OnFieldsSet();
  Press({150, 20});
  CHECK(slider->value == doctest::Approx(0.25));
  Move({250, 20});
  CHECK(slider->value == doctest::Approx(0.75));
  CHECK(fill->AnchorMax().x == doctest::Approx(0.75));
  Move({900, 20});
  Release({900, 20});
  CHECK(slider->value == 1);
  CHECK(clicks == 1);
}

TEST_CASE_FIXTURE(PointerFixture, "an event trigger keeps all events from what is above it") {
  auto outer = Box("outer", root, {0, 0, 400, 400}), inner = Box("inner", outer, {100, 100, 200, 200});
  outer->Add<Button>()->onClick.Add([] { FAIL("came through"); });
  std::string heard;
  inner->Add<EventTrigger>()->On(PointerKind::Down).Add([&](const PointerEvent& event) {
    heard += event.Under()->Name();
  });
  Tap({200, 200});
  CHECK(heard == "inner");
}
