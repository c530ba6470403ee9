/*
 * Checks the wallet's common entrance to all resources, and the experience levels. Prices are
 * parsed from text as pairs of id and amount, and are paid in one go. Balances set or changed
 * through UserData are read back there and from the models behind it, so that both are known to
 * share one number.
 */
#include "game/wallet/UserData.h"

#include <doctest/doctest.h>

#include "game/config/GameConfigManager.h"
#include "game/wallet/HotelExperenceModel.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;
using BiEventLarkmoor::ItemChangeReason;

TEST_CASE_FIXTURE(SamplePlayer, "a price is paid whole or not at all") {
  UserData& user = UserData::Instance();
  const struct {
    const char* price;
    BalanceAnswer::Reason answer;
    int gems, coins;  // that are left of 10 and 100
  } cases[] = {
      {"101,10;102,30", BalanceAnswer::Done, 0, 70},
      {"101,5;102,101", BalanceAnswer::TooLittle, 10, 100},
      {"102,60;102,60", BalanceAnswer::TooLittle, 10, 100},
      {"102,60;130,60", BalanceAnswer::TooLittle, 10, 100},  // all coins are spent from one purse
      {"101,5;102,-5", BalanceAnswer::NoAmount, 10, 100},
      {"0", BalanceAnswer::Done, 10, 100},
      {"101,5;", BalanceAnswer::Done, 5, 100},
  };
  // Entries are summed per purse before anything is taken: 60 + 60 is more than 100, though each
  // alone could be paid. When a later entry fails, the gems of an earlier one stay. A price of "0"
  // costs nothing and succeeds.
  for (const auto& [price, answer, gems, coins] : cases) {
    CAPTURE(std::string(price));
    user.SetRes(Gem, 10);
    user.SetRes(Coin, 100);
    CHECK(user.CosumeRes(ItemData::ParseList(price), ItemChangeReason::BuyBag).reason == answer);
    CHECK(user.GetRes(Gem) == gems);
    CHECK(user.GetRes(Coin) == coins);
  }
}

TEST_CASE_FIXTURE(SamplePlayer, "every resource has one balance, however it is reached") {
  UserData& user = UserData::Instance();
  for (const int id : {Ticket, Shoes, Star, Unlisted}) {
    CAPTURE(id);
    CHECK(user.AddRes(id, 4, ItemChangeReason::Debug));
    CHECK(user.CosumeRes(id, 3, ItemChangeReason::CollectionRoomToken));
    CHECK(!user.CosumeRes(id, 2, ItemChangeReason::Debug));
    // 4 - 3 = 1, and the refused payment of 2 takes nothing from it.
    CHECK(user.GetRes(id) == 1);
    if (id != Unlisted) CHECK(HotelItemModel::Instance().ItemNumber(id) == 1);
  }
  // This resource is kept as a mark on the privilege card, not as a count.
  user.AddRes(ResourceId::RemoveAd, 1, ItemChangeReason::Debug);
  CHECK(bool(HotelSave().privilegeCard.isRemoveInterAds));
}

TEST_CASE_FIXTURE(SamplePlayer, "experience levels are taken one at a time, up to the last") {
  GameConfigManager::Instance().LevelList.Replace({{.Lv = 1, .Xp = 100}, {.Lv = 2, .Xp = 150}, {.Lv = 3, .Xp = 1}});
  HotelExperenceModel& model = HotelExperenceModel::Instance();
  model.AddExp(99, ItemChangeReason::Debug);
  CHECK(!model.LevelUp());
  // 99 + 201 = 300, but adding alone raises no level. Each LevelUp takes the Xp of the current
  // row: 300 - 100 = 200, then 200 - 150 = 50.
  model.AddExp(201, ItemChangeReason::Debug);
  CHECK(model.GetLevel() == 1);
  CHECK(model.LevelUp());
  CHECK(model.GetExp() == 200);
  CHECK(model.LevelUp());
  // The last row can't be left, although 50 is more than its Xp of 1; its bar counts as full.
  CHECK(!model.LevelUp());
  CHECK(model.GetLevel() == 3);
  CHECK(model.GetExp() == 50);
  CHECK(model.GetPercentExp() == 1);
}
