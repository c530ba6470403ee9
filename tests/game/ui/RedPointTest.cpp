/*
 * Tests counters whose dotted keys form a tree: Set changes a leaf, Get on a key above it gives
 * the sum of the leaves below, and badges show their key's count after the next frame.
 */
#include <doctest/doctest.h>

#include "engine/ui/Text.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/RedPointController.h"

using namespace larkmoor;

TEST_CASE("red points add up, and badges follow them even while hidden") {
  World world;
  world.clock.Simulate(0);
  RedPointCenter& points = RedPointCenter::Instance();
  const auto badge = [](const char* key) {
    const auto object = SceneObject::Create(key);
    object->Add<Text>();
    object->Add<RedPointController>()->SetData(key);
    return object;
  };
  const auto menu = badge("menu"), friends = badge("menu.mailbox.friend"), portrait = badge("menu.set.profile.head12");
  CHECK_FALSE(menu->Active());

  points.Set("menu.mailbox.system", 1);
  points.Set("menu.mailbox.friend", 2);
  points.Set("menu.set.profile.head12", 1);
  world.RunFrame();
  CHECK(points.Get("menu.mailbox") == 3);
  // 1 from system, 2 from friend and 1 from head12 add up to 4. The badge was inactive until now,
  // so it must be updated while hidden.
  CHECK(menu->Get<Text>()->GetText() == "4");
  CHECK(friends->Active());
  CHECK(portrait->Get<Text>()->GetText() == "!");

  points.Set("menu.mailbox.friend", 0);
  world.RunFrame();
  CHECK_FALSE(friends->Active());
  CHECK(menu->Get<Text>()->GetText() == "2");

  const auto sink = Log::SetSink([](LogLevel, std::string_view) {});
  // A key with others below it can't be set directly, and neither can unknown ones, even if they
  // begin like a known one. Refusals are logged, hence the muted sink.
  for (const char* refused : {"menu", "mapfashion", "menu.set.profile.headless"}) {
    const int before = points.Get(refused);
    points.Set(refused, 9);
    CHECK(points.Get(refused) == before);
  }
  Log::SetSink(sink);
}
