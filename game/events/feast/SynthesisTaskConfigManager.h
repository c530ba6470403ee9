#pragma once
#include "game/config/ConfigModule.h"
#include "game/config/ItemData.h"

// The rows of tables/Events/SynthesisTask/eventsynthesistask.json, or of the schedule.
namespace larkmoor::SynthesisTask {

// One course of the feast.
struct ActivityConfig {
  RECORD(ActivityConfig)
  FIELD(ID, int) = 0;
  FIELD(ActiveTime, int) = 0;         // minutes, from the beginning of the first course
  FIELD(NextID, int) = -1;            // the next course; -1 is the row below
  FIELD(Count, int) = 0;              // merges that it takes
  FIELD(Dish, std::string) = "cake";  // what it brings to the table
  FIELD(RewardItem, std::vector<int>);
  FIELD(RewardCount, std::vector<int>);
  FIELD(ExhibitionRewardIds, std::vector<int>);  // the first of these that the player lacks
  FIELD(ExhibitionRewardCounts, std::vector<int>);

  std::vector<ItemData> Rewards() const { return ItemData::Zip(RewardItem, RewardCount); }
  std::vector<ItemData> ShowroomPrizes() const { return ItemData::Zip(ExhibitionRewardIds, ExhibitionRewardCounts); }
};

}  // namespace larkmoor::SynthesisTask

namespace larkmoor {

class SynthesisTaskConfigManager : public ConfigManager<SynthesisTaskConfigManager> {
 public:
  SynthesisTaskConfigManager() : ConfigManager("Configs/Events/SynthesisTask/eventsynthesistask") { GuardBy("Feast"); }
  ConfigTable<SynthesisTask::ActivityConfig> ActivityConfigList{*this, "activityconfig"};
};

}  // namespace larkmoor
