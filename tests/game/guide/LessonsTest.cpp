#include <doctest/doctest.h>

#include "game/debug/GuideCommands.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/lessons/HotelGGTables.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

using Cue = HotelGGEventTypeEnum;
using Action = HotelGGStepActionTypeEnum;

constexpr int CheckIn = 1, Goal = 2, Cocoa = 3;  // lessons

struct Pupil : InTheHotel {
  RavadIvodGuideManager& lessons = RavadIvodGuideManager::Instance();
  HotelGGConfigManager& tables = HotelGGConfigManager::Instance();

  Pupil() { lessons.OpenGuide = true; }
  ~Pupil() { tables.InitConfig(); }

  void FollowUntilDone(int lesson) {
    RoutineHandle hand;
    RunUntil([&] {
      if (hand.Running()) return false;
      if (lessons.GetGameGuideState(lesson)) return true;
      hand = app.world.Start(FollowTheHand());
      return false;
    });
  }
  // The only lesson is now number 1, with these steps, and begins with a gold order.
  void Make(std::vector<HotelGGStep> steps) {
    for (int id = 0; HotelGGStep & step : steps) step.StepId = ++id, step.GroupId = 1;
    tables.GuideGroups.Replace({{.Id = 1, .TriggerType = Cue::GoldOrder}});
    tables.GuideSteps.Replace(std::move(steps));
    Begin(11001);
  }
  void Send(Cue cue, int paramId = 0) {
    SendGuideEvent(cue, paramId);
    Run(0.1f);
  }
  bool IsFreeToPlay() const {
    return !lessons.IsRunning() && IsRunning() && !Level().IsPauseTime && !Level().IsInGuide && Scene().Taps.allowed;
  }
};

}  // namespace

TEST_CASE("the hand leads through all lessons that levels begin with, and no step has to time out") {
  Pupil game;
  const int errors = Log::Errors();
  std::vector steps(game.tables.GuideSteps.begin(), game.tables.GuideSteps.end());
  for (HotelGGStep& step : steps) {
    if (step.FinishType != Cue::None) step.DelayEndTime = 0;
  }
  game.tables.GuideSteps.Replace(steps);
  for (const HotelGGGroup& lesson : game.tables.GuideGroups) {
    if (lesson.TriggerType != Cue::LevelStart) continue;
    INFO(lesson.Desc);
    game.Begin(std::stoi(lesson.TriggerValue1));
    game.FollowUntilDone(lesson.Id);
    for (const auto& guest : game.Scene().AllGuestsInMap()) CHECK_FALSE(guest->IsAngry);
    game.hotel.QuitLevel();
    game.Run(0.1f);
  }
  CHECK(Log::Errors() == errors);
}

TEST_CASE("lessons count once their level is won") {
  bool won = false;
  SUBCASE("won") { won = true; }
  SUBCASE("lost") {}
  Pupil game;
  game.Begin(11001);
  game.FollowUntilDone(Goal);
  won ? game.Serve() : game.Idle();
  game.hotel.QuitLevel();
  CHECK(game.lessons.GetGameGuideState(Goal) == won);
  game.Run(0.1f);
  game.Begin(11001);
  game.Run(1);
  CHECK(game.lessons.CurrentGuideId() == (won ? 0 : CheckIn));
}

TEST_CASE("lessons wait for a slow reader, and can be left at any moment") {
  Pupil game;
  game.Begin(11002);
  game.Run(100);
  REQUIRE(game.lessons.CurrentGuideId() == Cocoa);
  CHECK_FALSE(game.Scene().AllGuestsInMap().at(0)->IsAngry);
  game.Tap(game.Scene().Find("ResponseArea/Room1"));  // reads on
  game.Tap(game.hotel.RavadIvodUIController->GetItem("TopRight/PauseButton"));
  game.Run(1);
  REQUIRE(game.Level().IsPause);
  game.Tap(UIManager::Instance()
               .GetOpenedWindowByPath<UIWindow>(UINameConst::GamePause)
               ->GetItem("Root/ButtonGroup/ContinueButton"));
  game.Run(1);
  REQUIRE(game.IsRunning());
  game.FollowUntilDone(Cocoa);

  for (float seconds = 0.1f; seconds < 10; seconds += 1.5f) {
    INFO("after ", seconds, " s");
    game.hotel.QuitLevel();
    CHECK_FALSE(game.lessons.IsRunning());
    game.Run(0.1f);
    game.lessons.OpenGuide = true;
    game.Begin(11002);
    game.Serve(seconds);
    game.lessons.OpenGuide = false;
    game.Run(0.1f);
    CHECK(game.IsFreeToPlay());
    game.Serve(40);
    CHECK_FALSE(game.Level().IsUseTimelineConfig);
  }
}

TEST_CASE("lessons that are due during a pause begin after it, and give back a pause that they have made") {
  Pupil game;
  game.Make({{.ActionType1 = Action::PauseGame, .FinishType = Cue::TouchAny, .HasMask = true}});
  game.Level().Pause();
  game.Send(Cue::GoldOrder);
  CHECK_FALSE(game.lessons.IsRunning());
  game.Level().Resume();
  game.Run(0.1f);
  CHECK((game.lessons.IsRunning() && game.Level().IsPause));
  game.lessons.Reset();
  game.Run(0.1f);
  CHECK(game.IsFreeToPlay());
}

TEST_CASE("the steps of lessons end with their own event, and no wait outlasts its lesson") {
  Pupil game;
  game.Make(
      {{.ActionType1 = Action::WaitForSeconds, .ActionParm1 = "3", .FinishType = Cue::WorkDone, .FinishParm1 = "30,50"},
       {.FinishType = Cue::WaitForSecondsEnd}});
  game.Send(Cue::GoldOrder);
  game.Send(Cue::WorkDone, 40);
  game.Run(4);
  CHECK(game.lessons.IsRunning());

  game.lessons.Reset();
  game.Send(Cue::GoldOrder);
  game.Run(1.5f);
  game.lessons.Reset();
  game.Send(Cue::GoldOrder);
  game.Send(Cue::WorkDone, 50);
  game.Run(2);
  CHECK(game.lessons.IsRunning());
  game.Run(1.5f);
  CHECK(game.lessons.GetGameGuideState(1));
}

TEST_CASE("lessons hand on only a timely touch in the hole") {
  Pupil game;
  game.Make({{.ActionType1 = Action::PickTwoItems,
              .ActionParm1 = "1201",
              .FinishType = Cue::TouchHole,
              .FixedDuration = 2,
              .HasMask = true,
              .HasArrow = true,
              .HoleBindType = HotelGGHoleBindTypeEnum::Hand}});
  game.Send(Cue::GoldOrder);
  const auto& hud = *game.hotel.RavadIvodUIController;
  game.Tap(hud.HandBtn(HandType::LeftHand));
  game.Run(2);
  game.Tap(hud.HandBtn(HandType::RithtHand));
  CHECK(game.hotel.Waiter->TakeGoodsCout() == 2);
  game.Tap(hud.HandBtn(HandType::LeftHand));
  CHECK_FALSE(game.hotel.Waiter->InHand(HandType::LeftHand));
  CHECK(game.IsFreeToPlay());
}

TEST_CASE("special orders get their lessons in the middle of a level, which goes on afterwards") {
  Pupil game;
  game.Begin(11012);
  HotelLevelCollection& level = game.Level();
  for (const auto& [left, cue] : {std::pair{&level.RemainGoldOrder, Cue::GoldOrder},
                                  {&level.RemainLevelRushOrder, Cue::LevelRushOrder},
                                  {&level.RemainMoreCoinOrder, Cue::MoreCoinOrderShow}}) {
    level.RemainGoldOrder = level.RemainLevelRushOrder = level.RemainMoreCoinOrder = 0;
    *left = level.AllRoomOrderCount;
    game.Serve(20);
    CHECK(game.lessons.GetGameGuideState(game.tables.GuideGroups.Find(&HotelGGGroup::TriggerType, cue)->Id));
  }
  CHECK(game.IsFreeToPlay());
}
