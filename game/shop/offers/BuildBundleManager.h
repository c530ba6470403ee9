#pragma once
#include <cstdint>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"
#include "game/core/Manager.h"
#include "game/sdk/storage/SavedMoment.h"

namespace larkmoor {

struct BuildingBundle {
  RECORD(BuildingBundle)
  FIELD(BundleId, int) = 0;
  FIELD(Re_line, int) = 0;  // of the producers that bring it up
  FIELD(Order, int) = 0;    // within that line, from 1
  FIELD(ShopItemId, int) = 0;
  FIELD(Name, std::string);  // the words of its window, with a place for the building's name
  FIELD(BuildId, int) = 0;   // the merge item in its picture
  FIELD(BundleItemList, std::vector<int>);
  FIELD(BundleItemCountList, std::vector<int>);
  FIELD(ValidTime, int) = 0;  // hours
  FIELD(CdTime, int) = 0;     // hours from its own last start, or from the purchase of the one before it
};

class BuildBundleConfigManager : public ConfigManager<BuildBundleConfigManager> {
 public:
  BuildBundleConfigManager() : ConfigManager("Configs/Module/buildbundle") {}
  ConfigTable<BuildingBundle> BuildingBundleList{*this, "buildingbundle"};
};

// Offers for the line of a producer that has run dry. Each line has a series of them, and each is sold once. Times are
// seconds by the server's clock.
class BuildBundleManager : public Manager<BuildBundleManager> {
 public:
  static const BuildingBundle* Row(int bundleId);  // none, too, if it can't be sold as it stands in the table

  int GetMergeLineBundle(int lineId) const;  // the next of that line, or -1
  bool IsCanTriggerBundle(int bundleId) const;
  void TriggerBundle(int bundleId);  // if it can

  std::vector<int> GetInDurationBundles() const;
  int64_t GetLeftTime(int bundleId) const;  // seconds

  int GetOneTodayNotPopBundle() const;  // 0 if all have opened by themselves today
  void SetAutoShowTime(int bundleId);

  void BuyBuildBundle(int bundleId);  // for the store, which gives the goods

  static void ClearAllData();
  int debugHourOffset = 0;

 private:
  Moment Now() const;
  const char* WhyNot(const BuildingBundle& row) const;  // none if it may begin
};

}  // namespace larkmoor
