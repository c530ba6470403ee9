/*
 * Checks how energy refills, is spent, bought and shown, on a simulated clock. The tests set a
 * balance and, where the refill matters, the saved time of the last step, then move the clock and
 * read the balance. The limits come from the sample tables: at most 30, one more per 100 seconds,
 * and 10 diamonds for a full refill.
 */
#include "game/wallet/HotelEnergyModel.h"

#include <doctest/doctest.h>

#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;
using BiEventLarkmoor::ItemChangeReason;

namespace {

struct Player : SamplePlayer {
  HotelEnergyModel& energy = HotelEnergyModel::Instance();
};

}  // namespace

TEST_CASE_FIXTURE(Player, "energy fills up by the clock, also while the game is closed or the clock is changed") {
  // In milliseconds. Three and a half steps add 3 energy and move the saved time by 3 steps, so
  // the half left over counts towards the next one. A hundred years are 31,536,000 whole steps.
  constexpr int64_t Step = 100'000, Year = 365 * int64_t(86'400'000);
  const struct {
    const char* what;
    int energy;
    int64_t passed;
    int after;
    int64_t start;  // of the next step, since the beginning
  } cases[] = {
      {"part of a step", 25, Step - 1000, 25, 0},
      {"the rest of a step counts", 25, Step * 7 / 2, 28, Step * 3},
      {"no more than the maximum", 25, Step * 10, 30, Step * 10},
      {"years ahead", 0, Year * 100, 30, Year * 100},
      {"set back: the step stands still", 25, -Step, 25, 0},
      {"full", 30, Step * 10, 30, 0},
      {"gifts above the maximum stay", 40, Step * 10, 40, 0},
  };
  for (const auto& [what, before, passed, after, start] : cases) {
    CAPTURE(what);
    world.clock.SetDeviceTime(Now);
    energy.SetEnergy(before);
    HotelSave().lastAddEnergyTime = Now;
    world.clock.SetDeviceTime(Now + passed);
    world.RunFrame();
    CHECK(energy.EnergyNumber() == after);
    CHECK(std::abs(HotelSave().lastAddEnergyTime - Now - start) < 100);  // a frame takes time, too
    // With the clock set back by one step, the plain difference to the next refill would be two
    // steps, but the wait must never exceed one.
    CHECK(energy.LeftAutoAddEnergyTime() <= Step);
  }
}

TEST_CASE_FIXTURE(Player, "the first step begins when energy is no longer full") {
  energy.SetEnergy(31);
  HotelSave().lastAddEnergyTime = 5;
  CHECK(energy.CostEnergy(1, ItemChangeReason::UseBuilding));
  // 31 - 1 = 30 is still full, so the saved time stays 5. Spending 2 more leaves 28, and only then
  // does the step begin.
  CHECK(HotelSave().lastAddEnergyTime == 5);
  CHECK(energy.CostEnergy(2, ItemChangeReason::UseBuilding));
  CHECK(HotelSave().lastAddEnergyTime == Now);
  CHECK(energy.MilisecondsBeforeEnergyFull() == 200'000);
}

TEST_CASE_FIXTURE(Player, "while energy is unlimited it costs nothing and doesn't fill up") {
  Hear(Events::CHANGE_ENERGY);
  HotelSave().lastAddEnergyTime = Now;
  energy.SetEnergyUnlimitedTime(600'000, ItemChangeReason::Gallery);
  energy.SetEnergyUnlimitedTime(3'600'000, ItemChangeReason::Gallery);
  CHECK(energy.EnergyUnlimitedLeftTime() == 4'200'000);
  CHECK(energy.CostEnergy(5, ItemChangeReason::UseBuilding));
  CHECK(energy.CostEnergy(0, ItemChangeReason::UseBuilding).reason == BalanceAnswer::NoAmount);
  CHECK_FALSE(energy.IsEnergyEmpty());
  world.clock.SetDeviceTime(Now + 4'199'000);
  // The first Heard() runs a frame and its text is dropped, so the second returns the events of a
  // single frame.
  heard.clear();
  Heard();
  CHECK(Heard() == "CHANGE_ENERGY 1 0 0");
  // 41 whole steps have passed since the saved time, yet none is credited, not even when the
  // unlimited time ends.
  CHECK(energy.EnergyNumber() == 0);
  world.clock.SetDeviceTime(Now + 4'200'000);
  Heard();
  CHECK(Heard() == "CHANGE_ENERGY 0 0 0");
  CHECK(energy.IsEnergyEmpty());
  CHECK(energy.CostEnergy(1, ItemChangeReason::UseBuilding).reason == BalanceAnswer::TooLittle);

  // More milliseconds than 32 bits can hold.
  constexpr int64_t HundredDays = 100 * int64_t(86'400'000);
  energy.SetEnergyUnlimitedTime(HundredDays, ItemChangeReason::Gallery);
  CHECK(energy.EnergyUnlimitedLeftTime() > HundredDays - 1000);
}

TEST_CASE_FIXTURE(Player, "the counter waits for energy that is still flying there") {
  Hear(Events::CHANGE_ENERGY);
  energy.SetEnergy(2);
  energy.AddEnergy(5, ItemChangeReason::Gallery, 0.5f);
  CHECK(energy.CostEnergy(4, ItemChangeReason::UseBuilding));
  // The balance is 2 + 5 - 4 = 3 while 5 are still flying, so the counter shows 0 rather than -2.
  CHECK(energy.DisplayEnergyNumber() == 0);
  Heard();
  for (int i = 0; i < 32; ++i) world.RunFrame();
  CHECK(heard == "CHANGE_ENERGY 0 3 3");
  CHECK(energy.DisplayEnergyNumber() == 3);
}

TEST_CASE_FIXTURE(Player, "a full refill is paid first") {
  energy.SetEnergy(12);
  CHECK(energy.BuyEnergyWithDiamond().reason == BalanceAnswer::TooLittle);
  CHECK(energy.EnergyNumber() == 12);
  HotelDiamondModel::Instance().SetDiamondNumber(15);
  CHECK(energy.BuyEnergyWithDiamond());
  // Now full with 5 diamonds left, the player is told NoAmount, not TooLittle: the missing energy
  // is looked at before the price.
  CHECK(energy.BuyEnergyWithDiamond().reason == BalanceAnswer::NoAmount);
  CHECK(energy.EnergyNumber() == 30);
  CHECK(HotelDiamondModel::Instance().DiamondNumber() == 5);
}
