#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// A thing on the merge board. Chances are percents [at first, more with each merge].
struct MergeItem {
  RECORD(MergeItem)
  FIELD(Id, int) = 0;
  FIELD(Name_key, std::string);
  FIELD(Item_des, std::string);  // {0} is what it gives or costs
  FIELD(Image, std::string);
  FIELD(Type, int) = 0;  // MergeItemType
  FIELD(Level, int) = 0;
  FIELD(In_ine, int) = 0;       // its line
  FIELD(Re_line, int) = -1;     // the line it comes from
  FIELD(Next_level, int) = -1;  // what two of it become
  FIELD(Sold_gold, int) = 0;
  FIELD(Sold_confirm, bool) = false;
  FIELD(Value, int) = 0;  // what using it gives
  FIELD(Booster_factor, int) = 0;

  // Producers
  FIELD(Output, std::vector<int>);
  FIELD(Power, std::vector<int>);        // how likely each output is
  FIELD(Output_cost, std::vector<int>);  // [1, energy for each] or [2, seconds between two]
  FIELD(Output_amount, int) = 0;         // charges that one recharge brings
  FIELD(Max_output_amount, int) = 0;     // charges it can hold; 0: it recharges only when it is empty
  FIELD(Original_count, int) = 0;        // charges at first; 0: those of a recharge
  FIELD(Cd_time, float) = 0;             // minutes of a recharge
  FIELD(ShortCd, int) = 0;               // minutes of the first ShortCount recharges of the day
  FIELD(ShortCount, float) = 0;
  FIELD(Cdspeed_cost, std::string) = "0";  // "1,PRICE": diamonds for a recharge at once; "0": impossible
  FIELD(Max_Drop_Interval, int) = 0;       // an output that was missing for so long comes next
  FIELD(Onelife, int) = 0;                 // 1: it is used up after its charges
  FIELD(Out_death, int) = 0;               // and leaves this behind
  FIELD(Active_cost, std::vector<int>);    // to open it: [1, diamonds], [2, coins], [3 at once or 4 when told, minutes]

  // Bubbles, videos, store
  FIELD(Bubble_rate, std::vector<int>);
  FIELD(Unlcok_power_bubble, std::vector<int>);  // weights of bubbles for diamonds and for a video
  FIELD(Unlcok_cost_bubble, int) = 0;
  FIELD(Day_bubble_count, int) = 0;
  FIELD(Unlcok_cost_net, int) = 0;  // diamonds to free it from a web
  FIELD(Gem_split, int) = 0;        // diamonds to split it into two of the level below
  FIELD(Rv_speedup, bool) = false;
  FIELD(Diamonds_speed_count, int) = 0;  // charges after a recharge for diamonds
  FIELD(Rv_speed_count, int) = 0;        // charges after one for a video
  FIELD(Rv_levelup_power, std::vector<int>);
  FIELD(Rv_levelup_count, int) = 0;
  FIELD(Rv_double_recharge_count, int) = 0;
  FIELD(Flashsall_power, int) = 0;
  FIELD(Flashsall_cost_rv, int) = 0;
  FIELD(Flashsall_cost_cion, int) = 0;
  FIELD(Flashsall_cost_gem, int) = 0;
  FIELD(Gallery_award, std::vector<int>);  // item and count, when it is first seen
  FIELD(Gallery_award_new, std::vector<int>);
};

// Items that merge into one another.
struct MergeLine {
  RECORD(MergeLine)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(Type, int) = 0;                      // the store never offers lines of type 1
  FIELD(Output, std::vector<int>);           // the items
  FIELD(PresetDropQueue, std::vector<int>);  // what its producers give first, one after the other
  FIELD(Sales_Protect, bool) = false;        // the best producer can't be sold
  FIELD(ExceptGallery, bool) = false;
  FIELD(GallerySortOrder, int) = 0;
  FIELD(Balloon_item, int) = 0;
  FIELD(Balloon_power, int) = 0;
  FIELD(Weight, int) = 0;  // which rewards are handed out first
  FIELD(Board, int) = 0;   // BoardType: an event's things lie on its own board and nowhere else
};

// A level of the player's experience.
struct Level {
  RECORD(Level)
  FIELD(Lv, int) = 0;
  FIELD(Xp, int) = 0;  // to the next
  FIELD(Reward, std::vector<int>);
  FIELD(Amount, std::vector<int>);
};

// A reward on the way to a finished room.
struct DecoReward {
  RECORD(DecoReward)
  FIELD(Id, int) = 0;
  FIELD(Room_id, int) = 0;
  FIELD(Progress, int) = 0;
  FIELD(Reward, std::vector<int>);
  FIELD(Reward_amount, std::vector<int>);
};

// A cell of the board as a new player finds it.
struct BoardGrid {
  RECORD(BoardGrid)
  FIELD(ItemId, int) = -1;
  FIELD(State, int) = 1;  // MergeItemStatus
};

struct Bag {
  RECORD(Bag)
  FIELD(Id, int) = 0;
  FIELD(CointCost, int) = 0;
};

struct RvBag {
  RECORD(RvBag)
  FIELD(Id, int) = 0;
  FIELD(RvCount, int) = 0;
};

// Items that went out of use.
struct RemovedItem {
  RECORD(RemovedItem)
  FIELD(Id, int) = 0;
  FIELD(DirectOpen, std::vector<int>);  // come out of their boxes without a web
};

}  // namespace larkmoor
