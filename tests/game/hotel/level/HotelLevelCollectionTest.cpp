/*
 * Checks what a level costs and pays, how it is won or lost, and what it leaves behind. The tests
 * begin a level, let guests be served, ignored or held at the desk, and compare the level's own
 * money and counters with the player's coins, energy, stars and diamonds. Boosters, second chances
 * and pauses are applied in the middle of play, because they have to work on guests who are
 * already there. Balances are read before the step that changes them.
 */
#include <doctest/doctest.h>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/level/GameHelper.h"
#include "game/hotel/level/HotelLevelRewardModel.h"
#include "game/hotel/level/LevelBoosters.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/StarModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr int First = 11001;

// Starts in the first level with nobody serving, so guests at the desk wait until a test does
// something about them.
struct Playing : InTheHotel {
  Playing() { Begin(First); }

  // Runs the game until somebody waits to check in. An empty reference stands for nobody yet, and
  // a guest who still waits is found again by a second call.
  Ref<Guest> NextAtDesk() {
    const auto waiting = [this] {
      for (const auto& guest : Level().CurrentGuestList) {
        if (guest && guest->Status == GuestServiceState::WaitCheckIn) return guest;
      }
      return Ref<Guest>();
    };
    RunUntil([&] { return bool(waiting()); });
    return waiting();
  }
  // What the next guest pays for a room, in that mood.
  int CheckIn(Patience::Mood mood) {
    const auto guest = NextAtDesk();
    RunUntil([&] { return guest->Order().patience.Current() == mood; });
    const int before = Level().Money;
    // The player starts only now, as he would otherwise serve the guest before the mood is
    // reached. He stops right after, so that he earns nothing more.
    const auto player = app.world.Start(AttentivePlayer::Serve());
    RunUntil([&] { return guest->Status != GuestServiceState::WaitCheckIn; });
    RoutineHandle(player).Stop();
    return Level().Money - before;
  }
  // Puts exactly one item in stock and spends it as if in play, then lets the game run briefly so
  // that the booster can take effect.
  void Use(int itemId) {
    HotelItemModel::Instance().SetItemNumber(itemId, 1);
    REQUIRE(HotelItemModel::Instance().CostItem(itemId, 1, BiEventBellcrest::ItemChangeReason::PlayLevel));
    Run(0.05f);
  }
};

int Coins() { return HotelCoinModel::Instance().CoinNumber(); }
int Energy() { return HotelEnergyModel::Instance().EnergyNumber(); }

}  // namespace

TEST_CASE("a level that is won pays its coins and a star, gives the energy back, and leads to the next") {
  InTheHotel game;
  // Read before Begin, which already takes the energy.
  const int coins = Coins(), energy = Energy(), stars = StarModel::Instance().StarNumber();
  game.Begin(First);
  CHECK(Energy() == energy - 1);
  game.Serve();
  REQUIRE(game.Level().IsSuccess());
  CHECK(Coins() == coins + game.Level().Money);
  CHECK(GameBIManager::Instance().LevelInfo.Coin == game.Level().Money);
  CHECK(Energy() == energy);
  CHECK(StarModel::Instance().StarNumber() == stars + 1);
  CHECK(game.hotel.CurLevelId == First + 1);
  CHECK(game.hotel.MaxLevel() == First + 1);

  // Ending the level a second time must not pay it out again.
  game.Level().End();
  CHECK(Coins() == coins + game.Level().Money);
}

TEST_CASE("a level that is lost pays half of what was earned, and is easier the next time") {
  Playing game;
  game.hotel.IsDynamicDifficultyEnabled = true;
  const int coins = Coins();
  // Half of 7 is rounded down to 3.
  game.Level().AddMoney(7);
  game.Idle();
  CHECK(Coins() == coins + 3);
  CHECK(game.hotel.CurLevelId == First);
  CHECK(GameBIManager::Instance().LevelInfo.FailReason == "target");
  CHECK_FALSE(game.Level().DynamicDifficultyConfig);

  // The help comes only with the next start of the level, not at the moment of losing.
  game.Begin(First);
  CHECK(game.Level().DynamicDifficultyConfig);
}

TEST_CASE("the rewards of the end follow the map's rates") {
  Playing game;
  HotelLevelCollection& level = game.Level();
  const HotelWorldMapConfig& map = game.hotel.CurMap();
  // The three likes pay, the three satisfied guests don't because smiles are off, and the
  // condition against missed guests adds its bonus once. A hard level doubles all of it, not just
  // the 100.
  level.Money = 100;
  level.LikeCount = level.SatisfactionCount = 3;
  level.IsEnableLike = true;
  level.IsEnableSmile = false;
  level.FaildConditions = {eFaildConditionType::MissGuest};
  const int expected = 100 + 3 * map.LikeMultiplier + map.GuestMultiplier;
  CHECK(game.hotel.CalMoney() == expected);
  const HotelLevelConfig hard{.LevelType = true};
  level.HotelLevelConfig = &hard;
  CHECK(game.hotel.CalMoney() == 2 * expected);
}

TEST_CASE("a guest who is kept waiting pays less and gives no like; double coins double it") {
  Playing game;
  // The prices are those of the facility without upgrades, in the order of the moods: 0 for green
  // and 2 for red.
  const auto& prices =
      HotelConfigManager::Instance().GetUpgradeConfigByIDAndLevel(game.NextAtDesk()->TimelineInfo->RoomType, 0)->Cost1;
  // Without this no like would be given in any mood, and the zero below would prove nothing.
  game.Level().IsEnableLike = true;
  SUBCASE("at once") {
    CHECK(game.CheckIn(Patience::Green) == prices[0]);
    CHECK(game.Level().LikeCount == 1);
  }
  SUBCASE("late") {
    game.Use(LevelBoosters::DoubleCoins);
    CHECK(game.CheckIn(Patience::Red) == 2 * prices[2]);
    CHECK(game.Level().LikeCount == 0);
  }
  SUBCASE("late, but soothed by music") {
    // The guest has to be red first, otherwise the full price would show nothing about the music.
    const auto guest = game.NextAtDesk();
    game.RunUntil([&] { return guest->Order().patience.Current() == Patience::Red; });
    game.Use(LevelBoosters::Music);
    REQUIRE(guest->Order().patience.Current() == Patience::Green);
    CHECK(game.CheckIn(Patience::Green) == prices[0]);
  }
}

TEST_CASE("a guest who gives up loses a level that forbids it, even with the goal reached") {
  Playing game;
  game.Level().FaildConditions = {eFaildConditionType::MissOrder, eFaildConditionType::MissGuest};
  // The goal is reached at once, so that only the conditions can lose the level.
  game.Level().AddCurrentMainObject(game.Level().CompleteTarget);
  const auto guest = game.NextAtDesk();
  game.Idle();
  CHECK(guest->IsAngry);
  // Time is left, so it was the guest and not the clock that ended the level.
  CHECK(game.Level().LastTime > 0);
  CHECK(game.hotel.CurLevelId == First);
  CHECK(GameHelper::Instance().GetLevelFailureCount(First) == 1);
}

TEST_CASE("second chances bring time and guests, are dearer each time, and the third one bought brings wings") {
  Playing game;
  HotelLevelCollection& level = game.Level();
  // Just enough for the three chances that are bought. The weakened one before them takes none of
  // it.
  HotelDiamondModel::Instance().SetDiamondNumber(40 + 80 + 120);
  const float time = level.LastTime;
  const int guests = level.RemainGuestCount;
  level.TakeWeakenChance(LevelChanceType::GuestOver);
  level.TakeChance(LevelChanceType::GuestOver);
  // The time and the guests are those of both chances together, the weakened one and the bought
  // one.
  CHECK(level.LastTime == doctest::Approx(time + 120));
  CHECK(level.RemainGuestCount == guests + 4);

  level.FaildReason = {eFaildConditionType::Drop};
  level.TakeChance(LevelChanceType::OrderSkipped);
  CHECK_FALSE(game.hotel.Waiter->IsUseSpeedBooster);
  level.TakeChance(LevelChanceType::OrderSkipped);
  CHECK(game.hotel.Waiter->IsUseSpeedBooster);
  CHECK_FALSE(level.TakeChance(LevelChanceType::OrderSkipped));  // no diamonds are left

  game.Serve();
  CHECK(level.IsSuccess());
  CHECK(level.FinishedWork["checkout"] == guests + 4);
  const auto& report = GameBIManager::Instance().LevelInfo;
  // The report names the three that were bought and leaves out the weakened one.
  CHECK(report.RespawnSequence == R"(["main","throw","main"])");
  // The wings that came with the third one don't count as a booster spent.
  CHECK(report.BoostFlyingShoes + report.BoostMusic == 0);
}

TEST_CASE("after a pardon nobody gives up before the player can serve them") {
  Playing game;
  const auto guest = game.NextAtDesk();
  const Patience& patience = guest->Order().patience;
  // The guest is about to give up, the worst moment for a pardon, and must come out of it with
  // nearly full patience.
  game.RunUntil([&] { return patience.AlmostGone(); });
  game.Level().FaildReason = {eFaildConditionType::MissGuest};
  game.Level().TakeWeakenChance(LevelChanceType::OrderSkipped);
  CHECK(patience.Left() > 0.9f);
}

TEST_CASE("a pause holds the clock, the guests and their patience") {
  Playing game;
  const auto waiting = game.NextAtDesk();
  // One guest waits at the desk and another is walking, so that both kinds of progress are seen to
  // stop.
  game.RunUntil([&] { return game.Level().CurrentGuestList.back()->IsMoveing(); });
  const auto walking = game.Level().CurrentGuestList.back();
  game.Level().Pause();
  const auto state = [&] {
    return std::tuple(game.Level().LastTime, waiting->Order().patience.Left(), walking->Object().WorldPosition());
  };
  const auto before = state();
  game.Run(60);
  CHECK(state() == before);
  game.Level().Resume();
  // Winning afterwards shows that the pause has left nothing stuck.
  game.Serve();
  CHECK(game.Level().IsSuccess());
}

TEST_CASE("nothing of a level reaches the next, whenever it is left") {
  InTheHotel game;
  game.Begin(11008);
  const auto objects = [&] {
    int count = 0;
    // The visitor returns true each time so that the walk goes on through the whole scene.
    game.Scene().Object().Visit([&](const SceneObject&) { return ++count > 0; });
    return count;
  };
  const int atStart = objects();
  // The level is left early, in the middle and late, and while it is paused, with the shoes in
  // use.
  for (const float seconds : {3.f, 21.f, 47.f}) {
    HotelItemModel::Instance().SetItemNumber(LevelBoosters::FlyShoes, 1);
    REQUIRE(
        HotelItemModel::Instance().CostItem(LevelBoosters::FlyShoes, 1, BiEventBellcrest::ItemChangeReason::PlayLevel));
    game.Serve(seconds);
    game.Level().Pause();
    game.hotel.QuitLevel();
    // Anything still running from the level that was left has time to show itself before the next
    // one begins.
    game.Run(6);
    game.Begin(11008);
    CHECK(objects() == atStart);
    CHECK(game.Level().Money == 0);
    CHECK(game.hotel.Waiter->CurrentSpeed == game.hotel.Waiter->InitialSpeed);
    CHECK(game.hotel.Waiter->TakeGoodsCout() == 0);
  }
}

TEST_CASE("a level that doesn't exist costs nothing") {
  InTheHotel game;
  const int energy = Energy();
  // The start has to fail before any energy is taken.
  game.hotel.CurLevelId = 11999;
  CHECK_FALSE(game.Level().Start());
  CHECK(Energy() == energy);
  CHECK_FALSE(game.hotel.IsInTheGame);
}

TEST_CASE_FIXTURE(InTheHotel, "the last level that there is can be played again and again") {
  const int last = HotelMapModel::Instance().GetMapLimitLevelId(11);
  Begin(last);
  Level().DebugComplete();
  // There is no level after this one, so the current one stays, and its reward can be collected.
  CHECK(hotel.CurLevelId == last);
  CHECK(HotelLevelRewardModel().GetStatus(last) == eLevelRewardStatus::Can);
}

TEST_CASE_FIXTURE(InTheHotel, "a hotel with stars has orders that pay more") {
  HotelSave().mapReputationData.GetOrAdd(11).level = 5;
  Begin(11010);
  const RoutineHandle player = app.world.Start(AttentivePlayer::Serve());
  // A reference to the level's own field, which may still be empty here and is filled when such a
  // guest is chosen.
  const Ref<Guest>& guest = Level().CurMoreCoinOrderGuest;
  RunUntil([&] { return guest && guest->Order().Has(OrderAttrType::MoreCoin); });
  const int before = Level().Money;
  // Paid by hand with a price of 20, so anything above that is the extra for the order.
  guest->Order().Pay({guest->Status, {20}});
  CHECK(Level().Money > before + 20);
  CHECK(Level().MoreCoinOrderCount == 1);
}
