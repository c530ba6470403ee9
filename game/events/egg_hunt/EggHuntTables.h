#pragma once
#include <string>
#include <vector>

#include "game/config/ConfigModule.h"
#include "game/config/MergeTables.h"

// The egg hunt. Lists of ids and of amounts are of equal length.
namespace larkmoor::MergeEaster {

// An egg and one way to paint it. Several rows with the same egg are a choice.
struct MergeItem {
  RECORD(MergeItem)
  FIELD(Id, int) = 0;
  FIELD(Require_item, std::vector<int>);  // dropped on it, these paint it
  FIELD(Require_amount, std::vector<int>);
  FIELD(Output, std::vector<int>);  // what it is then: the last of them stays
  FIELD(Output_amount, std::vector<int>);
};

struct Task {
  RECORD(Task)
  FIELD(Task_id, int) = 0;
  FIELD(Group, int) = 0;
  FIELD(Taskname_key, std::string);
  FIELD(DemandsStr, std::vector<int>);
  FIELD(Deamands_amount, std::vector<int>);
  FIELD(Reward, std::vector<int>);
  FIELD(Reward_amount, std::vector<int>);
  FIELD(Xp, int) = 0;  // eggs
  FIELD(PreTasksStr, std::vector<int>);
  FIELD(UnlockTasksStr, std::vector<int>);
};

// What eggs buy for the showroom.
struct Collection {
  RECORD(Collection)
  FIELD(Id, int) = 0;
  FIELD(Item, int) = 0;
  FIELD(Price, int) = 0;
};

// A gift box for so many filled orders.
struct TaskAwards {
  RECORD(TaskAwards)
  FIELD(Id, int) = 0;       // how many
  FIELD(GroupId, int) = 0;  // its stage
  FIELD(Awards, std::vector<int>);
  FIELD(AwardsCount, std::vector<int>);
  FIELD(Image, std::string);
};

// The bubble that gives something for a video.
struct RV {
  RECORD(RV)
  FIELD(Id, int) = 0;
  FIELD(Reward_id, std::vector<int>);
  FIELD(Power, std::vector<int>);  // how likely each is
  FIELD(Live_time, int) = 0;       // seconds that it stays
};

}  // namespace larkmoor::MergeEaster

namespace larkmoor {

class MergeEasterConfigManager : public ConfigManager<MergeEasterConfigManager> {
 public:
  MergeEasterConfigManager() : ConfigManager("Configs/MergeEaster/eventmergeeaster") { GuardBy("EggHunt"); }
  ConfigTable<MergeEaster::MergeItem> MergeItemList{*this, "mergeitem"};
  ConfigTable<MergeEaster::Task> TaskList{*this, "task"};
  ConfigTable<BoardGrid> BoardGridList{*this, "boardgrid"};
  ConfigTable<MergeEaster::Collection> CollectionList{*this, "collection"};
  ConfigTable<MergeEaster::TaskAwards> TaskAwardsList{*this, "taskawards"};
  ConfigTable<MergeEaster::RV> RVList{*this, "rv"};
};

}  // namespace larkmoor
