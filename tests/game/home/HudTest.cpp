/*
 * Plays the home screen's HUD in a running game and checks when its entry buttons appear, how they
 * are ordered and scrolled, and when the HUD steps aside. Several tests swap their own entries or
 * steps into the global registries, let game time pass with Run, and read the outcome from the
 * live buttons. The later ones cover the checks at home, the shows that follow the board and the
 * gift for a new version. Registries, singletons and saves are shared between tests, so what one
 * test replaces has to be put back.
 */
#include <doctest/doctest.h>

#include "engine/app/Trace.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuide.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/update/NewVersionModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;
using Hud = UIMainGroupController;

namespace {

// Stands in for all that the game has registered of one kind.
template <class Entry>
struct Only {
  // The old list is kept in before and put back by the destructor, so the next test finds the
  // game's own entries again, even when a failed REQUIRE leaves the test by an exception.
  explicit Only(std::vector<Entry> entries) : before(std::exchange(Registered<Entry>(), std::move(entries))) {}
  ~Only() { Registered<Entry>() = before; }
  std::vector<Entry> before;
};

// A new player at home, where nothing pops up.
struct WithHud : Program {
  // Members are built before the constructor's body runs, so the list of checks is already empty
  // when EnterGame is called. A test that needs the real checks takes them from checks.before.
  Only<HomeCheck> checks{{}};
  Ref<Hud> hud;

  WithHud() {
    StorageManager::Instance().Clear();
    EnterGame();
    // Waits in half-second steps, for 30 seconds at most, until the HUD exists; the REQUIRE below
    // ends the test if it never came.
    for (int i = 0; i < 60 && !Hud::Instance(); ++i) Run(0.5f);
    hud = Hud::Instance();
    REQUIRE(hud);
    Run(1);
  }
  void GoTo(SceneType scene) {
    SceneFsm::Instance().ChangeScene(scene, {true});
    Run(1);
  }
};

// These outlive a single test, as the registered callbacks read them whenever the HUD asks. A test
// therefore sets the ones it depends on before it looks at the result, or restores them at its
// end.
std::string happened;
bool isOn = false;
int waiting = 0;

constexpr auto Pointing = HotelWorldGuideStepEnum(903);  // a number that the game doesn't use
// The button is looked up when the step runs, not at registration, when there is no HUD yet.
REGISTER(WorldGuide, .step = Pointing, .steps = {[] { return TapStep(-1, Hud::Instance()->GetButton("Guided"), {}); }});

}  // namespace

TEST_CASE_FIXTURE(WithHud, "entries come and go by themselves, in the table's order, but first where something waits") {
  // Rush is registered first but expected last, so the order in the column can't simply be that of
  // registration. Unbuilt names a window that doesn't exist: it must stay out of the column
  // without keeping the others from it.
  const Only<HudEntry> entries({
      {.name = "Rush", .type = ButtonType::LevelRush, .badge = [] { return waiting; }},
      {.name = "Race", .type = ButtonType::SpeedRace},
      {.name = "Video", .type = ButtonType::AdTask},
      {.name = "Unbuilt", .window = "No/Such/Window"},
      {.name = "Bank",
       .type = ButtonType::PiggyBank,
       .shown = [] { return isOn; },
       .secondsLeft = []() -> int64_t { return 3725; },
       .badge = [] { return 3; },
       .tap = [] { happened += "tap "; }},
  });
  RavadIvodConfigManager::Instance().MainBtnConfigList.Replace({{.Id = 10, .Order = 5}, {.Id = 3, .Order = 9}});
  // Lets the HUD catch up, then reads the names in the order of the column's children. Race has no
  // condition, so its parent serves to find the column; inactive buttons and children that aren't
  // registered entries are passed over.
  const auto column = [&] {
    Run(1.5f);
    std::string names;
    for (const auto& button : hud->GetButton("Race")->Parent()->Children()) {
      if (button->ActiveSelf() && std::ranges::count(Registered<HudEntry>(), button->Name(), &HudEntry::name))
        names += button->Name() + " ";
    }
    return names;
  };
  happened = "";
  isOn = false;
  CHECK(column() == "Race Video Rush ");
  isOn = true;
  CHECK(column() == "Bank Race Video Rush ");

  const auto bank = hud->GetButton(ButtonType::PiggyBank);
  // 3725 seconds are 1 hour (3600), 2 minutes (120) and 5 seconds.
  CHECK(bank->Find<Text>("Root/Timer/Text")->GetText() == "01:02:05");
  CHECK(bank->Find<Text>("Root/Badge")->GetText() == "3");
  Tap(bank);
  isOn = false;
  CHECK(column() == "Race Video Rush ");
  CHECK(happened == "tap ");

  waiting = 1;
  CHECK(column() == "Race Video Rush ");  // nothing moves under the player's hand
  GoTo(SceneType::Merge);
  GoTo(SceneType::Home);
  // The waiting badge moves Rush from last to first, but not before the player has been away and
  // come home.
  CHECK(column() == "Rush Race Video ");
  waiting = 0;
}

TEST_CASE_FIXTURE(WithHud, "events that begin together come one at a homecoming, and stay once they were seen") {
  const auto shown = [] { return isOn; };
  const Only<HudEntry> entries({{.name = "Cup", .type = ButtonType::RankList},
                                {.name = "Rush", .type = ButtonType::LevelRush, .shown = shown},
                                {.name = "Race", .type = ButtonType::SpeedRace, .shown = shown}});
  // Gives one mark per entry in the order of registration, x for a button and - for none, so "xx-"
  // means that Race is still held back.
  const auto there = [&] {
    Run(1.5f);
    std::string names;
    for (const HudEntry& entry : Registered<HudEntry>()) names += hud->GetButton(entry.name) ? "x" : "-";
    return names;
  };
  const auto comeHome = [&] {
    GoTo(SceneType::Merge);
    GoTo(SceneType::Home);
  };
  isOn = false;
  CHECK(there() == "x--");
  comeHome();
  // Rush and Race share one condition and so begin at the same moment. One is let in now; the
  // second look shows that time alone doesn't bring the other, which needs another homecoming.
  isOn = true;
  CHECK(there() == "xx-");
  CHECK(there() == "xx-");
  comeHome();
  CHECK(there() == "xxx");
  comeHome();
  CHECK(there() == "xxx");
}

TEST_CASE_FIXTURE(WithHud, "a column scrolls to what a guide points at, and to a new event") {
  // Without rows in the table, no configured order can move Guided or New up the column.
  RavadIvodConfigManager::Instance().MainBtnConfigList.Replace({});
  const Only<HudEntry> entries({{.name = "A"},
                                {.name = "B"},
                                {.name = "C"},
                                {.name = "D"},
                                {.name = "E"},
                                {.name = "F"},
                                {.name = "Guided"},
                                {.name = "New", .type = ButtonType::easter, .shown = [] { return isOn; }}});
  const Screen& screen = Screen::Current();
  isOn = false;
  Run(1.5f);
  REQUIRE(screen.IsSeen(hud->GetButton("A")));
  // The column has to be longer than its view, or the check after the guide would pass without any
  // scrolling.
  REQUIRE_FALSE(screen.IsSeen(hud->GetButton("Guided")));

  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  guides.OpenGuide = true;
  guides.CheckGuide(Pointing, HotelConst::MinLevelId);
  Run(1);
  CHECK(screen.IsSeen(hud->GetButton("Guided")));
  // Scrolling to the button must not count as the tap that the step waits for.
  CHECK(guides.CurrentStep() == Pointing);
  guides.HideGuide();

  HotelSave().hotelActivityData->metEvents.Add("A");  // or the player's first events come together
  GoTo(SceneType::Merge);
  GoTo(SceneType::Home);
  // Sets the column to a known position before New appears, so that seeing New can't be left over
  // from the guide's scrolling.
  hud->GetButton("A")->GetAbove<ScrollView>()->SetVertical(1);
  isOn = true;
  Run(2);
  CHECK(screen.IsSeen(hud->GetButton("New")));
}

TEST_CASE_FIXTURE(WithHud, "the HUD stays out for a window, returns without being called, and keeps off the board") {
  Hud::HideOtherUIForPopPanel(false);
  const auto window = UIManager::Instance().OpenWindow("Gallery");
  Run(3);
  CHECK(hud->IsOut());
  window->CloseWindowWithinUIMgr();
  Run(2);
  // Nothing asked the HUD to come back; the closing of the window was enough.
  CHECK_FALSE(hud->IsOut());

  GoTo(SceneType::Merge);
  CHECK_FALSE(Hud::TryAnimShow());
  CHECK_FALSE(Hud::Instance());
  const uint64_t reported = HotelSave().biData.isSendFirstLogin;
  // 24 hours in milliseconds. The clock moves on while the player is at the board, so that the
  // homecoming falls on another day.
  app.world.clock.SetDeviceTime(app.world.clock.DeviceTime() + 86'400'000);
  GoTo(SceneType::Home);
  CHECK(Hud::Instance());
  CHECK_FALSE(hud->IsOut());
  CHECK(HotelSave().biData.isSendFirstLogin > reported);  // the day's first arrival
}

TEST_CASE_FIXTURE(WithHud, "checks wait for a window that the player opened, and then show a level's reward") {
  // The fixture emptied this list, and here the game's own checks are needed.
  Registered<HomeCheck>() = checks.before;
  WorldCheckModel& chain = WorldCheckModel::Instance();
  std::vector<std::string> told;
  Trace::Told().Add(&chain, [&](std::string_view kind, std::string_view what) {
    if (kind == "check") told.emplace_back(what);
  });
  // The window must be open before the chain restarts, since the test is about the chain finding
  // it there.
  const auto window = UIManager::Instance().OpenWindow("Gallery");
  ClientMgr::Instance().SetShouldShowLevelReward(true);
  hud->SetAllUIToOut();
  chain.RestartCheck();
  Run(2);
  CHECK(told.empty());
  window->CloseWindowWithinUIMgr();
  Run(0.5f);
  CHECK_FALSE(told.empty());
  CHECK(UIManager::Instance().IsWindowOpen("VexloUI/MainUI/LevelProgressMask"));
  // Keeps the chain from running on after the test.
  chain.StopCheck();
}

TEST_CASE_FIXTURE(WithHud, "the shows after the board take turns, and end when the player leaves") {
  // The numbers decide the order, not the places in the list. A step that answers false lets the
  // next one follow at once; one that answers true has the turn until NextCall. So StartCheck runs
  // a and b, and NextCall runs c.
  const Only<AfterMergeStep> steps({{3, [] { return happened += "c", true; }},
                                    {1, [] { return happened += "a", false; }},
                                    {2, [] { return happened += "b", true; }}});
  const auto after = [&](Event<> event) {
    happened = "";
    EventDispatcher::DispatchEvent(event);
    Run(0.2f);
    return happened;
  };
  CHECK(after(Events::StartCheck) == "ab");
  CHECK(after(Events::NextCall) == "c");
  CHECK(after(Events::NextCall) == "");
  CHECK(after(Events::StartCheck) == "ab");
  GoTo(SceneType::Merge);
  // The c was still due when the player left, and leaving has dropped it.
  CHECK(after(Events::NextCall) == "");

  EnterGame();  // who was on the board when the game ended sees them at the start
  for (int i = 0; i < 60 && happened.empty(); ++i) Run(0.5f);
  CHECK(happened == "ab");
}

TEST_CASE_FIXTURE(WithHud, "only a higher version brings a gift, and only once") {
  NewVersionModel& gift = NewVersionModel::Instance();
  // Makes the save look as if the given version had run last, then lets the storage update decide
  // about a gift.
  const auto startAfter = [&](const std::string& version) {
    CommonSave().naviveVersion = version;
    StorageManager::Instance().UpdateStorageCommon();
    return gift.IsWaiting();
  };
  // No version, one that isn't a number, and one above the current version all bring nothing.
  for (const char* version : {"", "beta", "999999999"}) CHECK_FALSE(startAfter(version));
  CHECK(startAfter("0"));
  CHECK(gift.Claim().size() == gift.Gift().size());
  CHECK(gift.Claim().empty());
  // The same old version again, but the gift has been claimed.
  CHECK_FALSE(startAfter("0"));
}
