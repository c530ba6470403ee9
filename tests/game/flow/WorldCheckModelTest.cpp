#include "game/flow/WorldCheckModel.h"

#include <doctest/doctest.h>

#include "engine/app/Trace.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

Routine ShowGallery() { co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("Gallery")); }
Routine Fail() {
  co_await NextFrame{};
  throw std::runtime_error("a check's mistake");
}

}  // namespace

TEST_CASE("checks take turns at home, leave room for each other, and go on whatever became of the one before") {
  Program game;
  const auto sink = Log::SetSink([](LogLevel, std::string_view) {});
  const auto checks = std::exchange(Registered<HomeCheck>(), {{"a", ShowGallery}, {"b", ShowGallery}, {"c", Fail}});
  SceneFsm& scenes = SceneFsm::Instance();
  for (SceneType type : {SceneType::Home, SceneType::Merge}) scenes.SetState(type, std::make_unique<FsmState>());
  WorldCheckModel& chain = WorldCheckModel::Instance();
  std::string told;
  Trace::Told().Add(&chain, [&](std::string_view kind, std::string_view what) {
    if (kind == "check") told += std::string(what) + ", ";
  });
  const auto after = [&](auto action) {
    action();
    game.Run(0.5f);
    return std::exchange(told, {});
  };
  const auto close = [] { UIManager::Instance().CloseWindow("Gallery", false); };

  chain.Init({.names = {"a", "b", "c"}, .exclusive = {{"a", "b"}}, .notAtFirst = {"a"}});
  CHECK(after([&] { chain.RestartCheck(); }) == "");
  CHECK(after([&] { scenes.ChangeScene(SceneType::Home); }) == "a skipped, b shown, ");
  CHECK(after(close) == "c passed, ");
  CHECK_FALSE(chain.IsChecking());

  chain.FirstLoginOver();
  CHECK(after([&] { chain.RestartCheck(); }) == "a shown, ");
  CHECK(after([&] { scenes.ChangeScene(SceneType::Merge); }) == "");
  CHECK(after(close) == "");
  CHECK(after([&] { scenes.ChangeScene(SceneType::Home); }) == "b skipped, c passed, ");

  EventDispatcher::DispatchEvent(Events::OnDialogueEnter);  // right after a scene it is as at first
  CHECK(after([&] { chain.RestartCheck(); }) == "a skipped, b shown, ");

  chain.Init({.names = {"a", "b"}, .spaced = {"a", "b"}, .pause = 60});  // none of them for a minute after one
  CHECK(after([&] { chain.RestartCheck(); }) == "a shown, ");
  CHECK(after(close) == "b skipped, ");
  game.Run(60);
  EventDispatcher::DispatchEvent(Events::OnDialogueEnter);
  CHECK(after([&] { chain.RestartCheck(); }) == "a skipped, b skipped, ");
  chain.FirstLoginOver();
  CHECK(after([&] { chain.RestartCheck(); }) == "a shown, ");
  Registered<HomeCheck>() = checks;
  Log::SetSink(sink);
}
