#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// An order. Which one follows depends on PreTasksStr: [-1, N] makes it the first of its room, followed by N; [-1]
// alone, or a Design_point, is followed by the first orders of the next places; else the next Task_id follows.
struct Task {
  RECORD(Task)
  FIELD(Task_id, int) = 0;
  FIELD(Group, int) = 0;          // its room
  FIELD(Taskgroup_id, int) = 0;   // the place in the room for which it is done
  FIELD(Order, int) = 0;          // among those of that place, from 1
  FIELD(Design_point, int) = -1;  // the place that it makes ready
  FIELD(Taskname_key, std::string);
  FIELD(Name, std::string);
  FIELD(DemandsStr, std::vector<int>);
  FIELD(Deamands_amount, std::vector<int>);
  FIELD(Reward, std::vector<int>);
  FIELD(Reward_amount, std::vector<int>);
  FIELD(Xp, int) = 0;
  FIELD(PreTasksStr, std::vector<int>);
  FIELD(Display_order, int) = 0;
};

// A step of the order of the day.
struct Dailytask {
  RECORD(Dailytask)
  FIELD(Task_id, int) = 0;
  FIELD(Range_mergeline, std::vector<int>);
  FIELD(Level_min, int) = 0;
  FIELD(Level_max, int) = 0;
  FIELD(Target_amount, int) = 0;
  FIELD(Rewards, std::vector<int>);  // one of them
  FIELD(Reward_power, std::vector<int>);
  FIELD(Reward_amount, std::vector<int>);
  FIELD(Reward_favor, int) = 0;
};

struct Favor {
  RECORD(Favor)
  FIELD(Task_id, int) = 0;
  FIELD(Favor_amount, int) = 0;
  FIELD(Reward, std::vector<int>);
  FIELD(Text_content, std::string);
  FIELD(Model, std::string);
  FIELD(Anima, std::string);
};

// Once, for players who had finished an order before it paid so well.
struct Payback {
  RECORD(Payback)
  FIELD(Task_id, int) = 0;
  FIELD(Item_id, std::vector<int>);
  FIELD(Reward_amount, std::vector<int>);
};

// Who asks for what in an epic task.
struct EpicTaskItem {
  RECORD(EpicTaskItem)
  FIELD(Id, int) = 0;
  FIELD(Author, std::string);
  FIELD(Des, std::string);
  FIELD(Image, std::string);  // the figure
  FIELD(Demonds, std::vector<int>);
  FIELD(DemondsCount, std::vector<int>);
  FIELD(RandomType, int) = 1;  // 1 all of them; DemondsKinds 2 of any, 3 of those not owned, 4 of those owned
  FIELD(DemondsKinds, int) = 0;
  FIELD(Awards, std::vector<int>);
  FIELD(AwardsCount, std::vector<int>);
  FIELD(Task_id, int) = 0;  // a drawn one comes only after so many places
};

struct EpicTask {
  RECORD(EpicTask)
  FIELD(Id, int) = 0;
  FIELD(TaskItemID, int) = 0;
  FIELD(TaskType, int) = 0;  // 1 always there, 2 drawn
  FIELD(SortOrder, int) = 0;
};

struct EpicTaskInfo {
  RECORD(EpicTaskInfo)
  FIELD(Id, int) = 0;
  FIELD(UnlockTaskCount, int) = 0;
  FIELD(TotalCount, int) = 0;
  FIELD(ConstantTaskCount, int) = 0;
};

}  // namespace larkmoor
