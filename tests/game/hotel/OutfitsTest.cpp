#include <doctest/doctest.h>

#include "game/hotel/actors/Waiter.h"
#include "game/hotel/outfits/HotelFashionModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/UserData.h"
#include "tests/game/hotel/InTheHotel.h"

namespace larkmoor {

TEST_CASE_FIXTURE(InTheHotel, "outfits: one is paid for once and worn in levels, and a hired one comes off") {
  constexpr int Sailor = 301, Gala = 302, Earned = 303, Gem = 101;
  HotelFashionModel& outfits = HotelFashionModel::Instance();
  UserData& wallet = UserData::Instance();
  wallet.SetRes(Gem, 39);
  CHECK_FALSE(outfits.Buy(Sailor));
  wallet.SetRes(Gem, 100);
  CHECK(outfits.Buy(Sailor));
  CHECK_FALSE(outfits.Buy(Sailor));
  CHECK_FALSE(outfits.Buy(Earned));
  CHECK(wallet.GetRes(Gem) == 60);

  outfits.AddFashion(Sailor, 2);  // takes nothing from one that is owned for good
  outfits.AddFashion(Gala, 20);
  outfits.TakeOn(EmployeeType::WAITER, Gala);
  Begin(11001);
  CHECK(hotel.Waiter->AvatarName == "waiter_gala");
  Run(22);
  CHECK(HotelSave().fashionData.avatar0 == 0);
  CHECK(outfits.GetSpineName(EmployeeType::WAITER) == "waiter");
  CHECK(outfits.IsForSale(Gala));
  CHECK(outfits.IsOwned(Sailor));
  app.world.clock.SetDeviceTime(app.world.clock.DeviceTime() - 10'000);  // the date was wrong
  CHECK(outfits.IsOwned(Gala));
}

}  // namespace larkmoor
