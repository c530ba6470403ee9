#include "game/flow/UnlockManager.h"

#include <doctest/doctest.h>

#include <tuple>

#include "game/config/RavadIvodConfigManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;
using Gate = UnlockManager::MergeUnlockType;

TEST_CASE("features open with the number of decorated places") {
  Program program;
  auto& tables = RavadIvodConfigManager::Instance();
  auto& table = tables.GlobalList;
  auto& progress = StorageManager::Instance().GetStorage<StorageHome>().unlockNodeCount;
  const auto open = [&](int decorated, Gate type) {
    progress = decorated;
    return UnlockManager::IsOpen(type);
  };
  const auto configure = [&](const HotelGlobalConfig& row) { table.Replace({row}); };

  HotelGlobalConfig row;
  row.ShopUnlockLevel = 3;
  row.GuideChestOpen = {5, 1};
  row.SoftGuideUnlockLevel = {4, 9};
  row.ExhibitionLevel = 3;
  row.NewExhibitionLevel = 10;
  configure(row);
  const std::tuple<int, Gate, bool> cases[] = {
      {2, Gate::shop, false},
      {3, Gate::shop, true},
      {4, Gate::GuideChestOpen, false},
      {5, Gate::GuideChestOpen, true},
      {99, Gate::GuideCdSkip, false},  // its list is empty
      {0, Gate::mail, true},
      {0, Gate::SoftGuideUnlockLevel, true},
  };
  for (const auto& [decorated, type, expected] : cases) {
    CHECK_MESSAGE(open(decorated, type) == expected, decorated << " for " << int(type));
  }
  for (int decorated = 3; decorated <= 10; ++decorated) {
    progress = decorated;
    CHECK(UnlockManager::IsUnlockSoftGuide() == (decorated >= 4 && decorated <= 9));
  }

  // Who first comes too early has to go the new way, also when the tables change.
  CHECK_FALSE(open(2, Gate::Exhibition));
  row.NewExhibitionLevel = 4;
  configure(row);
  CHECK_FALSE(open(5, Gate::Exhibition));
  CHECK(open(10, Gate::Exhibition));
  StorageManager::Instance().GetStorage<StorageHotel>().nodeChange.exhibtion = 0;
  CHECK(open(3, Gate::Exhibition));

  table.Replace({});
  CHECK_FALSE(open(99, Gate::shop));
  tables.InitConfig();
}
