#include <doctest/doctest.h>

#include "engine/ui/Button.h"
#include "game/config/HotelConfigManager.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr auto Drop = eFaildConditionType::Drop;

struct Failing : InTheHotel {
  // Until the level has ended without a player, or has only so many seconds left.
  void Idle(int levelId, float left) {
    Begin(levelId);
    Level().FaildConditions.clear();
    RunUntil([&] { return Level().LastTime < left || Level().Spawner().IsEverybodyLeaving(); });
  }
  bool IsAsked() {
    RunUntil([this] { return Level().IsPause || !Level().IsStart; });
    return Level().IsPause;
  }
  void Leave() {
    hotel.QuitLevel();
    Run(0.1f);
  }
};

}  // namespace

TEST_CASE("whoever was too slow and is offered a second chance can mostly win with it") {
  Failing game;
  int offered = 0, lost = 0;
  const auto play = [&](int levelId, double pace) {
    game.Begin(levelId);
    game.Serve(1e6f, pace);
    if (game.Level().IsPause) {
      ++offered;
      HotelDiamondModel::Instance().SetDiamondNumber(40);
      game.RunUntil([&] { return game.hotel.IsBuyingChance; });
      UIManager::Instance().GetCurrentFocusWindow()->Find<Button>("Root/ConfirmButton")->Click();
      game.Level().GiveUpChance = true;
      game.Serve();
      lost += !game.Level().IsSuccess();
    }
    game.Leave();
  };
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    for (int number = 1; map.IsInGame && number <= map.LevelCount; ++number) {
      for (const double pace : {1.2, 1.6, 2.0}) play(map.MapId * 1000 + number, pace);
    }
  }
  CHECK(offered > 20);
  CHECK(lost * 5 <= offered);
}

TEST_CASE("no second chance is sold that can't win the level") {
  struct Case {
    int levelId, coins;
    float left;  // seconds; otherwise all guests have gone
    std::vector<eFaildConditionType> broken;
    bool byVideo, forDiamonds;
  };
  const Case cases[] = {
      {11003, 16, 0, {}, false, false},    {11003, 60, 0, {}, false, true},     {11003, 90, 0, {}, true, true},
      {11015, 0, 5, {Drop}, false, false}, {11015, 930, 5, {Drop}, true, true},
  };
  Failing game;
  for (const Case& one : cases) {
    INFO("level ", one.levelId, " at ", one.coins, " coins");
    game.Idle(one.levelId, one.left);
    HotelLevelCollection& level = game.Level();
    level.Money = one.coins;
    level.FaildReason = one.broken;
    CHECK(level.IsVideoEnough() == one.byVideo);
    if (!one.broken.empty()) level.End();
    CHECK(game.IsAsked() == one.forDiamonds);
    game.Leave();
  }
}

TEST_CASE("a rule broken while a lesson has its own guests can be pardoned, for the level's have yet to come") {
  Failing game;
  RavadIvodGuideManager::Instance().OpenGuide = true;
  game.Begin(11007);
  REQUIRE(game.Level().IsUseTimelineConfig);
  game.Level().FaildReason = {Drop};
  game.Level().End();
  CHECK(game.IsAsked());
}
