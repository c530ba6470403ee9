#include "game/hotel/level/HotelLevelRewardModel.h"

#include <doctest/doctest.h>

#include "game/hotel/map/HotelMapModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(InTheHotel, "a chapter's rewards are paid once, those of later chapters with them") {
  HotelLevelRewardModel model(11);
  CHECK(model.GetAllCanGet().empty());
  CHECK(model.GetCurProgress() == 0);
  CHECK(model.GetNextRewardData(3) == std::pair{1, 3});

  HotelMapModel::Instance().StorageLevelId(11, 11004);
  CHECK(model.GetLevelProgress() == "3/5");
  CHECK(model.GetPreProgress() == doctest::Approx(0.4));
  CHECK(model.GetStatus(11003) == eLevelRewardStatus::Can);
  CHECK(model.GetStatus(11005) == eLevelRewardStatus::Cant);
  CHECK(model.GetReward() == std::vector<ItemData>{{102, 60}});
  CHECK(model.GetReward().empty());
  CHECK(model.Chapter() == 1);

  HotelMapModel::Instance().StorageLevelId(11, 11011);
  const int diamonds = HotelDiamondModel::Instance().DiamondNumber();
  CHECK(model.GetCurProgress() == 1);
  CHECK(model.GetAllCanGet().size() == 3);
  CHECK(model.GetReward().front() == ItemData{101, 13});
  CHECK(HotelDiamondModel::Instance().DiamondNumber() == diamonds + 13);
  CHECK(model.Chapter() == 3);

  HotelMapModel::Instance().StorageLevelId(11, 11040);  // levels that come round again carry some, too
  model.GetReward();
  CHECK(model.Chapter() > 3);
}
