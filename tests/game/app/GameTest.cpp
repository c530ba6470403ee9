#include "game/app/Game.h"

#include <doctest/doctest.h>

#include "engine/app/Trace.h"
#include "engine/platform/Notices.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/flow/SceneFsm.h"
#include "game/home/settings/LanguageModel.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelEnergyModel.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE("the game reports once that it came to the front, however often the player passes by") {
  std::vector<std::string> reports;
  Program game;
  const Callback<std::string_view, std::string_view> listener = [&](std::string_view kind, std::string_view what) {
    if (kind == "report") reports.emplace_back(what);
  };
  Trace::Told().Add(listener);
  for (int visit = 0; visit < 2; ++visit) {
    for (int i = 0; i < 3; ++i) {
      game.app.world.Focus(false);
      game.app.world.Focus(true);
      game.Run(1);
    }
    game.Run(2);
  }
  Trace::Told().Remove(listener);
  REQUIRE(reports.size() == 2);
  CHECK(reports[0] == "GameEventShowMain, gamestate 0, reboot 1, source launch, systemstate 0");
  CHECK(reports[1].find("reboot 0") != std::string::npos);
}

TEST_CASE("players who leave tired hear when they are rested, unless they are back by then") {
  Program game;
  SceneFsm::Instance().ChangeScene(SceneType::Loading, {SceneType::Home});
  game.Run(5);
  HotelEnergyModel& energy = HotelEnergyModel::Instance();
  const auto leave = [&] {
    game.app.world.Pause(true);
    auto notices = Notices::Shared().List();
    std::erase_if(notices, [](const Notice& notice) { return notice.id != 3000; });
    return notices;
  };
  energy.SetEnergyFull();
  CHECK(leave().empty());
  energy.SetEnergy(0);
  const auto notices = leave();
  REQUIRE(notices.size() == 1);
  CHECK(notices[0].time == (game.app.world.clock.DeviceTime() + energy.MilisecondsBeforeEnergyFull()) / 1000);
  game.app.world.Pause(false);
  CHECK(Notices::Shared().List().empty());
}

TEST_CASE("a profile in a language that this version lacks is read in the device's, and stays so") {
  setenv("LANG", "zh_CN.UTF-8", true);
  Program game;
  CommonSave().locale = "fr";
  EventManager::Trigger(ProfileReplacedEvent{});
  CHECK(LocalizationManager::Instance().GetCurrentLocale() == "zh");
  CHECK(LanguageModel::GetLocale() == "zh");
  unsetenv("LANG");
  LanguageModel::SetLocale("en");
  LanguageModel::MatchLanguage();
}

TEST_CASE("only those who ask for it get the debug menu, and not while they write") {
  for (const bool asked : {false, true}) {
    Program game({.headless = true, .debugMenu = asked, .now = 0});
    const auto menu = [&] {
      game.app.world.input.PressKey(Key('c'));
      game.Run(0.1f);
      return UIManager::Instance().IsWindowOpen("RovudED/DebugUi");
    };
    UIManager::Instance().OpenWindow("Gallery");
    game.Run(0.5f);
    const auto gallery = UIManager::Instance().Find("Gallery");
    game.Tap(gallery->Find("Root/Tabs/ControlsTab"));
    game.Tap(gallery->Find("Root/Controls/Settings/Name"));
    CHECK_FALSE(menu());
    game.app.world.input.PressKey(Key::Enter);
    game.Run(0.1f);
    if (asked) game.Tap(UIRoot::Instance().mRoot->Find("DebugOverlays/Console"));
    CHECK(UIManager::Instance().IsWindowOpen("RovudED/DebugConsole") == asked);
    CHECK(menu() == asked);
  }
}

TEST_CASE("a cover that is seen keeps its looks; the next one has its own") {
  using enum CutSceneCtrl::CutSceneType;
  Program game;
  CutSceneCtrl& covers = CutSceneCtrl::Instance();
  const auto seen = [&](const char* name) {
    const auto cover = UIRoot::Instance().mRoot->Find(name);
    return cover && cover->Active();
  };
  int ends = 0;
  const Callback<CutSceneCtrl::Stage> count = [&](CutSceneCtrl::Stage stage) {
    ends += stage == CutSceneCtrl::Stage::End;
  };
  covers.Play(Sakura, count, 0.5f);
  game.Run(0.2f);
  covers.Play(Black, count, 0);
  game.Run(0.2f);
  CHECK((seen("Sakura") && !seen("Loading")));
  game.Run(2);
  CHECK(ends == 2);
  CHECK_FALSE((seen("Sakura") || seen("Loading")));
  covers.Play(Black, count, 0);
  game.Run(0.2f);
  CHECK((!seen("Sakura") && seen("Loading")));
}
