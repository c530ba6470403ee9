#include <doctest/doctest.h>

#include "game/rewards/Rewards.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "a prize is won once; the next time the one after it comes") {
  constexpr int Lantern = 2034, Cup = 2054;
  const Rewards::Items prizes{{Lantern, 1}, {Cup, 1}, {ResourceId::ExhibitionCoin, 20}};
  StorageManager::Instance().Clear();
  for (const ItemData& next : prizes) {
    CHECK(Rewards::WithShowroomPrize({}, prizes).front().id == next.id);
    CHECK(prizes[Exhibition::Model::GetRewardExhibitionItemIndex({Lantern, Cup, 120}, {1, 1, 20})].id == next.id);
    Rewards::Grant({next, next}, {BiEventLarkmoor::ItemChangeReason::Ranklist});
  }
  CHECK(HotelItemModel::Instance().ItemNumber(Lantern) == 1);
  CHECK(HotelItemModel::Instance().ItemNumber(ResourceId::ExhibitionCoin) == 40);
  CHECK(Exhibition::Model::GetRewardExhibitionItemIndex({Lantern, Cup}, {1, 1}) == -1);
}
