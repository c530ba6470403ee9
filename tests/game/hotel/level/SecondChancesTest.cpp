#include <doctest/doctest.h>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr auto Drop = eFaildConditionType::Drop;

struct Failing : InTheHotel {
  // Plays a level until it would end, or has only so many seconds left.
  void Play(int levelId, double pace, float left) {
    Begin(levelId);
    Level().FaildConditions.clear();
    const RoutineHandle player = app.world.Start(AttentivePlayer::Serve(1e6f, pace));
    RunUntil([&] { return Level().LastTime < left || Level().Spawner().IsEverybodyLeaving(); });
    RoutineHandle(player).Stop();
  }
  bool IsAsked() {
    RunUntil([this] { return Level().IsPause || !Level().IsStart; });
    return Level().IsPause;
  }
  void Leave() {
    hotel.QuitLevel();
    Run(0.1f);
  }

  static constexpr double Never = 1e6;  // a pace
  static constexpr float JustOver = 0.05f;
};

}  // namespace

TEST_CASE("a second chance is offered if a quick player can win with it, and hardly ever otherwise") {
  Failing game;
  int lost = 0, hopeless = 0, withheld = 0;
  const auto fail = [&](int levelId, float left, const std::vector<eFaildConditionType>& broken) {
    game.Play(levelId, AttentivePlayer::Ordinary, left);
    HotelLevelCollection& level = game.Level();
    if (!level.IsSuccess()) {
      level.FaildReason = broken;
      const bool offered = level.IsVideoEnough();
      HotelDiamondModel::Instance().SetDiamondNumber(40);
      if (broken.empty()) level.TakeWeakenChance(LevelChanceType::GuestOver);
      if (!broken.empty()) REQUIRE(level.TakeChance(LevelChanceType::OrderSkipped));
      level.GiveUpChance = true;
      game.Serve();
      ++lost;
      hopeless += offered && !level.IsSuccess();
      withheld += !offered && level.IsSuccess();
    }
    game.Leave();
  };
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    for (int number = 1; map.IsInGame && number <= map.LevelCount; ++number) {
      const HotelLevelConfig& row = *HotelConfigManager::Instance().GetHotelLevelConfigById(map.MapId * 1000 + number);
      fail(row.LevelId, Failing::JustOver, {});
      if (!row.FailType.empty()) fail(row.LevelId, float(row.TimeOut) / 2, {Drop});
    }
  }
  REQUIRE(lost > 0);
  CHECK(hopeless * 10 <= lost);
  CHECK(withheld * 10 <= lost);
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
      {11015, 0, 5, {Drop}, false, false}, {11015, 930, 5, {Drop}, true, true}, {91004, 0, 75, {Drop}, false, false},
  };
  Failing game;
  for (const Case& one : cases) {
    INFO("level ", one.levelId, " at ", one.coins, " coins");
    game.Play(one.levelId, Failing::Never, one.left);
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
