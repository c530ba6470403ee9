/*
 * Changes scenes in a running game and checks where the player ends up. A fixture takes the game
 * through loading to the home scene; the tests then ask for other scenes, let seconds of game time
 * run, and look at the scene type, the world and the covers drawn over it. Each change is followed
 * by a Run before anything is checked, so that it has time to finish. Log lines above Info are
 * gathered, because a scene that can't be shown has to be reported as well as left.
 */
#include "game/app/SceneStates.h"

#include <doctest/doctest.h>

#include "game/core/HotelConst.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct AtHome : Program {
  SceneFsm& scenes = SceneFsm::Instance();
  std::string warnings;
  // SetSink hands back the sink it replaces. The new one holds `this` and writes to `warnings`, so
  // that string is declared first, and the destructor has to put the old sink back.
  Log::Sink sink = Log::SetSink([this](LogLevel level, std::string_view line) {
    if (level != LogLevel::Info) warnings += std::string(line) + "\n";
  });

  AtHome() {
    scenes.ChangeScene(SceneType::Loading, {SceneType::Home});
    // At most 600 steps of a sixtieth of a second, ten seconds in all, so a home that fails to
    // appear ends in a failed check and not in an endless loop.
    for (int i = 0; i < 600 && scenes.GetCurrSceneType() != SceneType::Home; ++i) Run(1 / 60.f);
    Run(1);
  }
  ~AtHome() { Log::SetSink(sink); }

  // The scene type alone would be true too early. An inactive Loading cover may stay in the tree,
  // but a Blur must be gone from it altogether.
  bool HomeIsSeen() {
    const auto& root = UIRoot::Instance().mRoot;
    const auto cover = root->Find("Loading");
    return scenes.GetCurrSceneType() == SceneType::Home && app.world.FindActive("HomeMain") && !app.busy() &&
           !(cover && cover->Active()) && !root->Find("Blur");
  }
};

}  // namespace

TEST_CASE("where there is nothing to show, the player is back home by whatever way they went") {
  struct Case {
    const char* name;
    SceneType type;
    OpenArgs args;
  };
  const Case cases[] = {
      {"a map without a scene", SceneType::RavadIvod, {std::vector<int>{}}},
      {"a world still to come", SceneType::Chapter, {HotelConst::ComingSoonId}},
  };
  AtHome game;
  REQUIRE(game.HomeIsSeen());
  for (const Case& to : cases) {
    CAPTURE(to.name);
    for (int way = 0; way < 3; ++way) {
      CAPTURE(way);
      game.warnings.clear();
      ClientMgr::Instance().CurLevelId = 99001;
      if (way == 0) game.scenes.ChangeScene(to.type, to.args);
      if (way == 1) game.scenes.ChangeSceneWithEffect(to.type, {}, {}, to.args);
      if (way == 2) game.scenes.ChangeSceneWithBlurEffect(to.type, {}, {}, to.args);
      game.Run(4);
      // Home has to be reached by way of the other scene: had the change merely been ignored, the
      // previous scene would be a different one.
      CHECK(game.scenes.GetPreSceneType() == to.type);
      CHECK(game.HomeIsSeen());
      CHECK_FALSE(game.warnings.empty());
    }
  }
}

TEST_CASE("a level takes the home's place, and gives it back") {
  AtHome game;
  const auto music = [] { return AudioManager::Instance().Report().at(0).name; };
  const std::string homeMusic = music();
  // Taken once, before the first visit, so the same controller has to open and close twice and
  // still exist afterwards.
  const auto level = ClientMgr::Instance().MapBaseController;
  // The second visit fails if the first one left the home, the music or the controller in another
  // state.
  for (int visit = 0; visit < 2; ++visit) {
    game.scenes.ChangeSceneWithEffect(SceneType::RavadIvod);
    game.Run(4);
    CHECK(game.scenes.GetCurrSceneType() == SceneType::RavadIvod);
    CHECK(level->IsOpen());
    CHECK_FALSE(game.app.world.FindActive("HomeMain"));
    CHECK(music() != homeMusic);
    ClientMgr::Instance().CurLevelId = 99001;  // such as a level of an event
    game.scenes.ChangeSceneWithEffect(SceneType::Home);
    game.Run(4);
    CHECK(game.HomeIsSeen());
    REQUIRE(level);
    CHECK_FALSE(level->IsOpen());
    CHECK(music() == homeMusic);
    CHECK(ClientMgr::Instance().CurLevelId == HotelConst::MinLevelId);
  }
}
