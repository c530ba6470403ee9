#include <doctest/doctest.h>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/LevelBoosters.h"
#include "game/hotel/rehearsal/StillToCome.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr auto Drop = eFaildConditionType::Drop;

struct Failing : InTheHotel {
  // Plays a level whose goal is out of reach until it would end, or has only so many seconds left.
  void Play(int levelId, double pace, float left = 0.05f) {
    Begin(levelId);
    Level().FaildConditions.clear();
    Level().CompleteTarget = OutOfReach;
    const RoutineHandle player = app.world.Start(AttentivePlayer::Serve(1e6f, pace));
    RunUntil([&] { return Level().LastTime < left || Level().Spawner().IsEverybodyLeaving(); });
    RoutineHandle(player).Stop();
  }
  bool IsAsked() {
    RunUntil([this] { return Level().IsPause || !Level().IsStart; });
    return Level().IsPause;
  }
  int Gain(LevelChanceType kind) {
    const int before = Level().GetCurrent();
    HotelDiamondModel::Instance().SetDiamondNumber(40);
    REQUIRE(Level().TakeChance(kind));
    HotelItemModel& items = HotelItemModel::Instance();
    if (items.ItemNumber(LevelBoosters::Music) > 0)
      REQUIRE(items.CostItem(LevelBoosters::Music, 1, BiEventBellcrest::ItemChangeReason::PlayLevel));
    Level().GiveUpChance = true;
    Serve();
    return Level().GetCurrent() - before;
  }
  void Leave() {
    hotel.QuitLevel();
    Run(0.1f);
  }
  void BuyAnUpgrade() {
    HotelUpgradeModel& upgrades = *hotel.UpgradeModel;
    HotelCoinModel::Instance().SetCoin(100'000);
    upgrades.CheckUpgradeRecommendUpgradeID();
    if (const int id = upgrades.GetRecommendID(); id >= 0 && upgrades.StartUpgrade(id)) upgrades.SpeedUp(id);
    upgrades.LstUpgradeOK.clear();
  }

  static constexpr int OutOfReach = 1 << 14;
  static constexpr double Never = 1e6, Slowly = 3;  // paces
};

}  // namespace

TEST_CASE("a second chance is offered for just what a quick player could still get") {
  Failing game;
  HomeSave().unlockNodeCount = HotelConfigManager::Instance().Global().LockVip;  // with all that pays extra
  struct Shares {
    float sum = 0;
    int count = 0;
    float Mean() const { return sum / float(count); }
  } whenOver, whenBroken;  // of what was promised
  const auto check = [&](int levelId, const std::string& failure, Shares& shares, LevelChance chance) {
    INFO("level ", levelId, ", failed ", failure);
    const int lullabies = levelId % 2;  // some have one
    HotelItemModel::Instance().SetItemNumber(LevelBoosters::Music, lullabies);
    chance.soothes |= lullabies > 0;
    const int promised = StillToCome(game.Level(), chance);
    const int gained = game.Gain(chance.guests > 0 ? LevelChanceType::GuestOver : LevelChanceType::OrderSkipped);
    CHECK(float(gained) <= float(promised) * 1.1f + 1);  // or a chance that wins would be withheld
    if (promised > 0) shares.sum += float(gained) / float(promised), ++shares.count;
    game.Leave();
  };
  constexpr LevelChance More{.seconds = 60, .guests = 3}, Pardon{.soothes = true};
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    for (int number = 1; map.IsInGame && number <= map.LevelCount; ++number) {
      const int id = map.MapId * 1000 + number;
      game.Play(id, Failing::Never);
      check(id, "early", whenOver, More);
      game.Play(id, AttentivePlayer::Ordinary);
      check(id, "late", whenOver, More);
      const HotelLevelConfig& row = *HotelConfigManager::Instance().GetHotelLevelConfigById(id);
      if (!row.FailType.empty()) {
        game.Play(id, Failing::Slowly, float(row.TimeOut) / 2);
        game.Level().FaildReason = {Drop};
        check(id, "by a broken rule", whenBroken, Pardon);
      }
      game.BuyAnUpgrade();
    }
  }
  CHECK(whenOver.Mean() > 0.95f);
  CHECK(whenBroken.Mean() > 0.8f);  // half a level leaves more to go wrong
}

TEST_CASE("no second chance is sold that can't win the level") {
  struct Case {
    int levelId, coins;
    float left;  // seconds; otherwise all guests have gone
    std::vector<eFaildConditionType> broken;
    bool byVideo, forDiamonds;
  };
  const Case cases[] = {
      {11003, 16, 0, {}, false, false},
      {11003, 60, 0, {}, false, true},
      {11003, 90, 0, {}, true, true},
      {11015, 0, 5, {Drop}, false, false},
      {11015, 930, 5, {Drop}, true, true},
      {91004, 0, 75, {Drop}, false, false},  // who found the desk full comes in at once
  };
  Failing game;
  for (const Case& one : cases) {
    INFO("level ", one.levelId, " at ", one.coins, " coins");
    game.Play(one.levelId, Failing::Never, one.left);
    HotelLevelCollection& level = game.Level();
    level.CompleteTarget = level.HotelLevelConfig->ObjectiveValue;
    level.Money = one.coins;
    level.FaildReason = one.broken;
    CHECK(level.IsChanceEnough(ChancePaidWith::Video) == one.byVideo);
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
