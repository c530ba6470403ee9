#pragma once
#include <map>
#include <optional>
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Event.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct StorageTaskGroup;

namespace TaskEvent {
inline constexpr GameEvent<> TASK_REFRESH{"TASK_REFRESH"};  // orders of any kind have come or gone
inline constexpr GameEvent<int /*points*/> ADD_EXPERENCE_COUNT{"ADD_EXPERENCE_COUNT"};  // earned by an order
}  // namespace TaskEvent

// The guests' orders. Each room has its own, in chains: one opens the next, and the last of a chain earns a place in
// the room and opens the chains of the places after it. Those after a place for stars wait until that is the player's.
// "Current" are those of the room that Init has named.
//
//   if (const auto paid = TaskManager::Instance().CompleteTask(id)) Rewards::Fly(*paid, guest->WorldPosition());
class TaskManager : public Manager<TaskManager> {
 public:
  // A room gets its first orders when it is first named here. Places whose order is done become the player's.
  void Init(int roomId);

  // --- The current orders
  std::vector<int> GetCurTasks() const;  // as they are shown
  std::vector<int> GetCanCompleteTask() const;
  bool IsCurTask(int taskId) const;
  bool IsCanCompleteByNode(int nodeId) const;
  std::map<int, int> GetDemandCounts() const;  // of all together, by item
  bool IsTaskUseMergeItem(int itemId) const { return GetDemandCounts().contains(itemId); }
  bool IsTaskUseMergeLine(int itemId) const;

  // Takes the items off the board, pays, earns the place and opens what follows. Gives what was paid, experience first;
  // none, and nothing changes, if the order isn't current or an item is missing.
  std::optional<ItemCounts> CompleteTask(int taskId);

  // --- What the tables say, of any room; none without a row
  const TaskItemConfig* GetTaskConfig(int taskId) const;
  const Task* GetTaskById(int taskId) const;
  std::vector<const Task*> GetTaskGroup(int nodeId) const;  // the chain for a place
  int GetTaskGroupCount(int nodeId) const { return int(GetTaskGroup(nodeId).size()); }
  const Task* FindRoomNodeTask(int nodeId) const;  // that earns the place
  int GetFirstNodeTaskId() const;                  // that earns the current room's cleaning; -1 if there is none

  // --- What is done
  bool IsFinishTask(int taskId, int roomId) const;
  bool IsFinishTaskById(int taskId) const;
  bool IsFinishTaskNode(int nodeId) const;
  int GetFinishTaskCount() const;

  // --- The balloon brings what the orders lack most
  std::map<int, int> GetRvBubbleRate() const;  // the weight of each line; 0 or less where the board has enough
  int GetTaskRvRate() const;                   // one of them, drawn; -1 if nothing is lacking

  // --- For testers
  void ClearTask();  // the room's orders begin anew
  void DebugToCompleteOneTask(int taskId, int roomId);
  std::optional<ItemCounts> CompelteTaskByIdDebug(int taskId);  // pays, but takes nothing
  void CompelteTaslDebug();                                     // that, for all current ones

 private:
  StorageTaskGroup& OpenGroup(int roomId);
  std::vector<int> NextTasksOf(const Task& task) const;
  ItemCounts Settle(const TaskItemConfig& order);
  void CompleteTaskHelp(const TaskItemConfig& order);
  void PutOrdersRight(StorageTaskGroup& group);
  void OpenAfterStars(StorageTaskGroup& group);
  void SupplyProducers();

  int curGroupId_ = 0;
  mutable std::map<int, TaskItemConfig> taskDict_;  // built when first asked for
};

}  // namespace larkmoor
