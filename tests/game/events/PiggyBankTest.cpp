#include <doctest/doctest.h>

#include "game/events/piggy_bank/PiggyBankActivityModel.h"
#include "game/shop/store/StoreModel.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

constexpr int Small = 651, Large = 652, Grand = 653;

struct Saver : EventPlayer {
  PiggyBankActivityModel& piggy = PiggyBankActivityModel::Instance();
  Saver() { Announce({RunOf("OPS_EVENT_TYPE_PIGGYBANK", -1, 5 * Day, 6 * Day)}); }
  static std::optional<ShopOrder> Order(int shopId) { return StoreModel::Instance().OrderFor(shopId); }
};

}  // namespace

TEST_CASE_FIXTURE(Saver, "only the present piggy bank is sold, and only once it holds enough") {
  piggy.AddAccumulateRandomDiamondData(149);
  CHECK_FALSE(Order(Small));
  CHECK(piggy.AddAccumulateRandomDiamondData(500) == 240 - 149);
  CHECK_FALSE(Order(Large));
  const ShopOrder order = Order(Small).value();
  CHECK(order.Goods() == std::vector<ItemData>{{ResourceId::Diamond, 240}});

  piggy.OnBought(order);
  piggy.AddAccumulateRandomDiamondData(400);
  piggy.OnBought(order);  // a late payment for the one before takes nothing from this one
  At(5 * Day + 1);
  CHECK(Order(Large));
  piggy.RefreshNowPiggyBank();
  CHECK_FALSE(Order(Large));
  At(4 * Day);  // so the date was wrong
  CHECK(Order(Large));
}

TEST_CASE_FIXTURE(Saver, "a piggy bank that is emptied stays empty, and ends with its event") {
  piggy.SelectNextConfigId();
  piggy.SelectNextConfigId();
  piggy.AddAccumulateRandomDiamondData(1000);
  CHECK(Order(Grand));
  At(3 * Day);
  CHECK(piggy.IsExpired());
  piggy.RefreshNowPiggyBank();
  piggy.ShowPending();
  CHECK(piggy.Diamonds() == 200);
  CHECK(piggy.GetOneDataEndTime() == 2 * Day);

  piggy.SelectNextConfigId();
  CHECK_FALSE(piggy.IsShown());
}
