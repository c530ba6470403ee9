/*
 * Checks what a player is offered when supplies run low: energy for diamonds or videos, and the
 * item that the store recommends.
 */
#include <doctest/doctest.h>

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/merge/supplies/EnergyRefills.h"
#include "game/merge/supplies/StoreSuggestion.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/UserData.h"
#include "tests/game/merge/ShownBoard.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(ShownBoard, "energy gets dearer and videos bring less, until the next day") {
  using namespace EnergyRefills;
  RavadIvodConfigManager::Instance().GemForEnergyList.Replace({{1, 10, 50}, {2, 20, 30}, {3, 40, 0}});
  UserData::Instance().SetRes(ResourceId::Diamond, 110);
  HotelEnergyModel::Instance().SetEnergy(0);
  // The price stays at the last row's 40. The four purchases use up all 110 diamonds, so a fifth
  // brings nothing.
  for (int price : {10, 20, 40, 40}) {
    CHECK(DiamondPrice() == price);
    CHECK_FALSE(Buy().empty());
  }
  CHECK(Buy().empty());
  for (int energy : {50, 30, 30}) CHECK(TakeForVideo().at(0).count == energy);
  // Four purchases of 100, and videos of 50, 30 and 30: the row with 0 is passed over.
  CHECK(HotelEnergyModel::Instance().EnergyNumber() == 510);

  StorageWatchRV& today = HotelSave().watchRV;
  const Moment now = today.recoverEnergyTime.When();
  today.recoverEnergyTime = now + days(1);  // as after a clock was set back
  CHECK(DiamondPrice() == 40);
  // Only a time on an earlier day clears both counts; one in the future keeps them.
  today.recoverEnergyTime = now - days(1);
  today.diamondsCount = today.recoverEnergyCount = 3;
  CHECK(DiamondPrice() == 10);
  CHECK(ForVideo() == 50);
}

TEST_CASE_FIXTURE(ShownBoard, "the store's best offer is the highest that can still be merged into something needed") {
  // 31205 is already past the level needed and 31404 belongs to another line.
  CHECK(StoreSuggestion::Best({31201, 31205, 31203, 31404, 31202}, {31203}) == 31203);
  CHECK(StoreSuggestion::Best({31205, 31401, 7}, {31203}) == NoItem);
}
