#pragma once
#include <string>
#include <vector>

#include "game/config/ConfigModule.h"
#include "game/config/MergeTables.h"

// The plumbing days. Lists of ids and of amounts, or of ids and weights, are of equal length.
namespace larkmoor::MergePlumbing {

// The sides that a piece of pipe joins; a thing fits a slot of its own kind.
enum PipeKind { bend, straight, all };

// What the event knows of an item of its board, besides its row of "mergeitem" in MergeConfigs/merge.
struct MergeItem {
  RECORD(MergeItem)
  FIELD(Id, int) = 0;
  FIELD(Require_item, std::vector<int>);  // dropped on it, these clean it
  FIELD(Require_amount, std::vector<int>);
  FIELD(Clean_item, int) = 0;  // what it is then
  FIELD(IsDirty, int) = 0;
  FIELD(Attr, int) = 0;  // PipeKind
};

// What is sold during the event.
struct SellItem {
  RECORD(SellItem)
  FIELD(Id, int) = 0;
  FIELD(ShopId, int) = 0;  // of the shop, and of its bundle
  FIELD(SellId, int) = 0;  // the item whose picture stands for it
};

// A puzzle: one pipe from its inlet on.
struct Plumbing {
  RECORD(Plumbing)
  FIELD(Id, int) = 0;
  FIELD(Maps, std::vector<int>);  // nine pieces, row by row from the upper left
  FIELD(Inter, int) = 0;          // which inlet is drawn: the child of PlumbingRoot with this name
};

struct PlumbingItem {
  RECORD(PlumbingItem)
  FIELD(Id, int) = 0;
  FIELD(Image, std::string);
  FIELD(Atrr, int) = 0;  // PipeKind
};

struct Level {
  RECORD(Level)
  FIELD(Id, int) = 0;  // 1, 2, …
  FIELD(Lv, int) = 0;
  FIELD(Xp, int) = 0;               // from it to the next
  FIELD(Reward, std::vector<int>);  // for reaching it, after the event
  FIELD(Amount, std::vector<int>);
  FIELD(Map, std::vector<int>);                  // its card's cells: a piece, 0 for none, -1 for a reward
  FIELD(WaterPos, int) = 0;                      // the cell with the water, from 1
  FIELD(ExhibitionRewardIds, std::vector<int>);  // the first that the player lacks
  FIELD(ExhibitionRewardCounts, std::vector<int>);
};

// A chain: one order at a time, as long as that many different orders have been filled.
struct TaskGroup {
  RECORD(TaskGroup)
  FIELD(Id, int) = 0;
  FIELD(StartTaskNum, int) = 0;
  FIELD(FinishTaskNum, int) = 0;     // from here on it is closed
  FIELD(Task_id, std::vector<int>);  // the kinds that it draws from
  FIELD(Task_weight, std::vector<int>);
};

struct TaskItems {
  RECORD(TaskItems)
  FIELD(Id, int) = 0;
  FIELD(Task_id, int) = 0;  // its kind
  FIELD(Demands, std::vector<int>);
  FIELD(Deamands_amount, std::vector<int>);
  FIELD(Reward, std::vector<int>);
  FIELD(Reward_amount, std::vector<int>);
  FIELD(Xp, int) = 0;
};

}  // namespace larkmoor::MergePlumbing

namespace larkmoor {

class MergePlumbingConfigManager : public ConfigManager<MergePlumbingConfigManager> {
 public:
  MergePlumbingConfigManager() : ConfigManager("Configs/Events/MergePlumbing/eventmergeplumbing") {
    GuardBy("PlumbingDays");
  }
  ConfigTable<MergePlumbing::MergeItem> MergeItemList{*this, "mergeitem"};
  ConfigTable<BoardGrid> BoardGridList{*this, "boardgrid"};
  ConfigTable<MergePlumbing::SellItem> SellItemList{*this, "sellitem"};
  ConfigTable<MergePlumbing::Plumbing> PlumbingList{*this, "plumbing"};
  ConfigTable<MergePlumbing::PlumbingItem> PlumbingItemList{*this, "plumbingitem"};
  ConfigTable<MergePlumbing::Level> LevelList{*this, "level"};
  ConfigTable<MergePlumbing::TaskGroup> TaskGroupList{*this, "task_group"};
  ConfigTable<MergePlumbing::TaskItems> TaskItemsList{*this, "task_items"};
};

}  // namespace larkmoor
