/*
 * Checks that items of different kinds go through one model, and that each change reaches the
 * save, the reports and the listeners in a fixed order. The fixture writes reports and events into
 * one text, which the tests compare word for word after each call. Further tests cover what isn't
 * a plain count: wands that ask for notice, decorations and portraits, timed boosters and outfits,
 * and coins kept per world.
 */
#include "game/wallet/HotelItemModel.h"

#include <doctest/doctest.h>

#include <climits>

#include "game/core/EventDispatcher.h"
#include "game/core/events/SocialEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/MagicWandModel.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;
using BiEventLarkmoor::ItemChangeReason;

namespace {

struct Player : SamplePlayer {
  HotelItemModel& items = HotelItemModel::Instance();

  Player() {
    Hear(Events::CHANGE_GOLD);
    Hear(Events::CHANGE_DIAMOND);
    Hear(Events::CHANGE_ENERGY);
    Hear(Events::CHANGE_ITEM);
    // A braced list in a loop needs elements of one type, so events with other arguments are heard
    // in calls of their own.
    for (auto event : {Events::CostCoin, Events::CostDiamond, Events::AddStar, Events::CHANGE_ITEM_USE,
                       Events::OnRewardRoomItem, Events::OnRewardDecoEffect, Events::UnlockPortrait}) {
      Hear(event);
    }
    Hear(Events::OnUpdateCurrency);
    EventDispatcher& bus = EventDispatcher::Instance();
    // These two events carry a struct, which Hear can't turn into text, so their fields are
    // written out here.
    bus.AddEventListener(Events::STAR_CHANGED, ear.Get(), [this](const StarChangedEvent& event) {
      Note("STAR_CHANGED " + std::to_string(event.CurrentNumber) + " " + std::to_string(event.ChangedNumber));
    });
    bus.AddEventListener(Events::MAGICWAND_CHANGED, ear.Get(), [this](const MagicWandChangedEvent& event) {
      Note("MAGICWAND_CHANGED " + std::to_string(event.CurrentNumber) + " " + std::to_string(event.ChangedNumber));
    });
  }
};

}  // namespace

// A report in brackets gives the change, the new balance and the reason's number: 28 is Gallery,
// 14 is BuyBag. It comes before the events, and CHANGE_ITEM follows the event of the item's own
// kind. Adding 5 and spending 2 leaves 3, on which the checks below build. Ids without a row in
// the table, such as 9999, are counted as well.
TEST_CASE_FIXTURE(Player, "each kind of item is kept, told and reported in one place") {
  const struct {
    int id;
    const char *added, *spent;
  } cases[] = {
      {Gem, "[Diamond +5 = 5, reason 28], CHANGE_DIAMOND 5 5, CHANGE_ITEM 101 5 5",
       "[Diamond -2 = 3, reason 14], CHANGE_DIAMOND 3 -2, CostDiamond 2, CHANGE_ITEM 101 3 -2, CHANGE_ITEM_USE 101"},
      {Coin, "[Coin +5 = 5, reason 28], CHANGE_GOLD 1 5 5, CHANGE_ITEM 102 5 5",
       "[Coin -2 = 3, reason 14], CHANGE_GOLD 1 3 -2, CostCoin 2, CHANGE_ITEM 102 3 -2, CHANGE_ITEM_USE 102"},
      {Energy, "[Energy +5 = 5, reason 28], CHANGE_ENERGY 0 5 5, CHANGE_ITEM 111 5 5",
       "[Energy -2 = 3, reason 14], CHANGE_ENERGY 0 3 3, CHANGE_ITEM 111 3 -2, CHANGE_ITEM_USE 111"},
      {Star, "[Star +5 = 5, reason 28], STAR_CHANGED 5 5, AddStar 5, CHANGE_ITEM 150 5 5",
       "[Star -2 = 3, reason 14], STAR_CHANGED 3 -2, CHANGE_ITEM 150 3 -2, CHANGE_ITEM_USE 150"},
      {Wand, "[MagicWand +5 = 5, reason 28], MAGICWAND_CHANGED 5 5, CHANGE_ITEM 151 5 5",
       "[MagicWand -2 = 3, reason 14], MAGICWAND_CHANGED 3 -2, CHANGE_ITEM 151 3 -2, CHANGE_ITEM_USE 151"},
      {Ticket, "[Exhibition +5 = 5, reason 28], HOME_OnUpdateCurrency, CHANGE_ITEM 120 5 5",
       "[BOOST -2 = 3, reason 14], CHANGE_ITEM 120 3 -2, CHANGE_ITEM_USE 120"},
      {Shoes, "[BOOST +5 = 5, reason 28], CHANGE_ITEM 601 5 5",
       "[BOOST -2 = 3, reason 14], CHANGE_ITEM 601 3 -2, CHANGE_ITEM_USE 601"},
      {Unlisted, "[BOOST +5 = 5, reason 28], CHANGE_ITEM 9999 5 5",
       "[BOOST -2 = 3, reason 14], CHANGE_ITEM 9999 3 -2, CHANGE_ITEM_USE 9999"},
  };
  for (const auto& [id, added, spent] : cases) {
    CAPTURE(id);
    CHECK(items.AddItem(id, 5, ItemChangeReason::Gallery));
    CHECK(Heard() == added);
    CHECK(items.CostItem(id, 2, ItemChangeReason::BuyBag));
    CHECK(Heard() == spent);

    // Refused calls must leave no trace, neither an event nor a changed save. An amount of 0 or
    // less is NoAmount, and 4 out of 3 is TooLittle.
    const std::string save = StorageManager::Instance().ToJson();
    CHECK(items.AddItem(id, 0, ItemChangeReason::Gallery).reason == BalanceAnswer::NoAmount);
    CHECK(items.CostItem(id, -1, ItemChangeReason::BuyBag).reason == BalanceAnswer::NoAmount);
    CHECK(items.CostItem(id, 4, ItemChangeReason::BuyBag).reason == BalanceAnswer::TooLittle);
    CHECK(items.AffordItem(id, 3));
    CHECK_FALSE(items.AffordItem(id, 4));
    CHECK(Heard().empty());
    CHECK(StorageManager::Instance().ToJson() == save);

    // 3 are left from above, so the sum would overflow an int; the balance stops at INT_MAX
    // instead.
    CHECK(items.AddItem(id, INT_MAX, BiEventBellcrest::ItemChangeReason::Mail, Announce::Later));
    CHECK(items.ItemNumber(id) == INT_MAX);
    CHECK(Heard().find('[') == std::string::npos);  // nobody gets reports of the hotel's own reasons
  }
}

TEST_CASE_FIXTURE(Player, "new wands are noticed once, and only if they were announced") {
  MagicWandModel& wands = MagicWandModel::Instance();
  CHECK(wands.AddMagicWand(1, ItemChangeReason::Gallery, Announce::Later));
  CHECK_FALSE(wands.TakeMagicWandIncreased());
  CHECK(wands.AddMagicWand(1, ItemChangeReason::Gallery));
  // Taking the mark also clears it, so the second call answers false.
  CHECK(wands.TakeMagicWandIncreased());
  CHECK_FALSE(wands.TakeMagicWandIncreased());
}

TEST_CASE_FIXTURE(Player, "what can't be counted is granted all the same") {
  const StorageHotel& hotel = HotelSave();
  const auto add = [&](int id) {
    items.AddItem(id, 2, ItemChangeReason::Gallery, Announce::Later);
    return Heard();
  };
  // Two chairs are reported as one, and a chair already owned isn't reported again, but its event
  // is sent each time. The event carries the SubId 7, while Snow, which has none, is told by its
  // own id.
  CHECK(add(Chair) == "[BOOST +1 = 1, reason 28], HOME_ONREWARDROOMITEM 7");
  CHECK(add(Chair) == "HOME_ONREWARDROOMITEM 7");
  CHECK(add(Snow) == "[BOOST +1 = 1, reason 28], HOME_ONREWARDDECOEFFECT 802");
  CHECK(add(Face) == "[BOOST +1 = 1, reason 28], UnlockPortrait 8");
  CHECK(add(Coin2) == "[Coin +2 = 2, reason 28]");
  CHECK(HotelCoinModel::Instance().CoinNumberByWorldId(2) == 2);
  CHECK(items.ItemNumber(Coin2) == 0);  // here, in world 1
  CHECK(items.AddItem(Endless, 2, BiEventBellcrest::ItemChangeReason::Mail));
  // Two of 600 seconds make 1,200; a fraction of a second is already gone, so 1199 whole ones
  // remain.
  CHECK(HotelEnergyModel::Instance().EnergyUnlimitedLeftTime() / 1000 == 1199);
  items.AddItem(Outfit, 2, ItemChangeReason::Gallery);
  // The outfit is saved under its Type, 301, not its Id, 700. Its end is in seconds, and the two
  // of them bring 600 seconds, not 1,200.
  CHECK(hotel.fashionData.fashions[0].id == 301);
  CHECK(hotel.fashionData.fashions[0].timestamp == Now / 1000 + 600);
  // 701 has no row and is refused, unlike 9999 above.
  CHECK(items.AddItem(Outfit + 1, 1, ItemChangeReason::Gallery).reason == BalanceAnswer::Unknown);
  CHECK(items.AddItem(Double, 1, ItemChangeReason::Gallery).reason == BalanceAnswer::Unknown);
  for (int id : {Outfit, Outfit + 1, Double, Endless}) CHECK(items.ItemNumber(id) == 0);
}

TEST_CASE_FIXTURE(Player, "endless boosters end by the server's clock, and a new one never begins in the past") {
  constexpr auto Kind = eBoosterType::InfinityFlyShoes;
  const auto add = [&] { items.AddItem(EndlessShoes, 1, ItemChangeReason::Gallery); };
  add();
  add();
  CHECK(items.GetInfinityBoosterTime(Kind) == 1'200'000);
  world.clock.SetDeviceTime(Now + 1'300'000);
  CHECK(items.GetInfinityBoosterTime(Kind) == 0);
  add();
  // The old time ended at 1'200'000. Counted on from there, the new one would have only 500'000
  // left at 1'300'000, so it has to start from the present.
  CHECK(items.GetInfinityBoosterTime(Kind) == 600'000);
  world.clock.SetServerTime(Now + 2'000'000);
  // The last booster ended at 1'900'000. Its entry leaves the save while frames run, so the test
  // gives them some time.
  for (int i = 0; i < 70; ++i) world.RunFrame();
  CHECK(HotelSave().infinityBoosts.Empty());
}

TEST_CASE_FIXTURE(Player, "coins belong to worlds, and those of events have none of their own") {
  HotelCoinModel& coins = HotelCoinModel::Instance();
  // The current level belongs to an event, so the coins go to world 2 once map 21 is unlocked.
  ClientMgr::Instance().CurLevelId = 91001;
  HotelMapModel::Instance().UnlockMap(21);
  CHECK(coins.AddCoin(50, ItemChangeReason::Gallery));
  CHECK(Heard() == "[Coin +50 = 50, reason 28], CHANGE_GOLD 2 50 50");
  CHECK(coins.CoinNumberByWorldId(2) == 50);
  CHECK(coins.CoinNumberByWorldId(1) == 0);
  // No world has the id 0: its balance reads -1, and spending there is Unknown rather than
  // TooLittle.
  CHECK(coins.CoinNumberByWorldId(0) == -1);
  CHECK(coins.CostCoinByWorldId(0, 1, ItemChangeReason::BuyBag).reason == BalanceAnswer::Unknown);
  // A negative balance becomes 0, and the event tells the real change, -50. Setting makes no
  // report.
  coins.SetCoin(-5);
  CHECK(Heard() == "CHANGE_GOLD 2 0 -50");
}
