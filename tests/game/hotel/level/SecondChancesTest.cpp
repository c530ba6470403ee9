#include <doctest/doctest.h>

#include <algorithm>

#include "game/hotel/actors/Guest.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr auto Drop = eFaildConditionType::Drop;

struct Failing : InTheHotel {
  // Serves nobody until the level would end, or has only so many seconds left.
  void Wait(int levelId, float left) {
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

TEST_CASE("a lost level always asks before it ends, however far its goal is") {
  struct Case {
    int levelId, coins;
    float left;  // seconds; otherwise all guests have gone
    std::vector<eFaildConditionType> broken;
  };
  const Case cases[] = {{11003, 16, 0, {}}, {11003, 90, 0, {}}, {11015, 0, 5, {Drop}}, {91004, 0, 75, {Drop}}};
  Failing game;
  for (const Case& one : cases) {
    INFO("level ", one.levelId, " at ", one.coins, " coins");
    game.Wait(one.levelId, one.left);
    game.Level().Money = one.coins;
    game.Level().FaildReason = one.broken;
    if (!one.broken.empty()) game.Level().End();
    CHECK(game.IsAsked());
    game.Leave();
  }
}

TEST_CASE("so does one that is lost while a lesson has its own guests") {
  Failing game;
  RavadIvodGuideManager::Instance().OpenGuide = true;
  game.Begin(11007);
  REQUIRE(game.Level().IsUseTimelineConfig);
  game.Level().FaildReason = {Drop};
  game.Level().End();
  CHECK(game.IsAsked());
}

TEST_CASE("whoever buys a chance after the last guest has walked out can play on") {
  Failing game;
  game.Begin(11007);
  HotelLevelCollection& level = game.Level();
  level.LastTime = 900;
  level.FaildConditions.clear();
  game.RunUntil([&] {
    const auto stays = [](const Ref<Guest>& guest) { return guest && !guest->IsExitHotelStatue(); };
    return level.RemainGuestCount == 0 && std::ranges::count_if(level.CurrentGuestList, stays) == 1;
  });
  level.FaildConditions = {eFaildConditionType::MissGuest};
  HotelDiamondModel::Instance().SetDiamondNumber(40);
  const auto offer = [] { return UIManager::Instance().GetOpenedWindowByPath(UINameConst::LevelChanceUI); };
  game.RunUntil(offer);
  game.Run(1);
  REQUIRE(level.FaildReason.size() == 1);
  game.Tap(offer()->GetItem("Root/ConfirmButton"));
  game.Run(15);
  CHECK(HotelDiamondModel::Instance().DiamondNumber() == 0);
  CHECK(game.IsRunning());
}
