#pragma once
#include <vector>

#include "game/config/ItemCounts.h"
#include "game/core/Manager.h"
#include "game/sdk/storage/SavedMoment.h"

namespace larkmoor {

struct EpicTask;
struct EpicTaskItem;

enum class EpicTaskType { constant = 1, random };
// How the demands are drawn from those of the row: all, any, rather what no other order needs, rather what is there.
enum class EpicTaskItemType { none, all, random, notOwnedRandom, ownedRandom };

// The great orders on the notice board, which ask for much and pay a chest. Constant ones come once and in their order,
// random ones are drawn in rounds. A few are there from the start, then each day brings one while there is room. None
// ever runs out.
class EpicTaskManager : public Manager<EpicTaskManager> {
 public:
  struct Order {
    int taskId;
    EpicTaskType type;
    const EpicTaskItem* row;
    ItemCounts demands;
    uint64_t generateTime;
  };

  void RefreshEpicTask();             // gives out the first ones, or that of a new day
  std::vector<Order> Orders() const;  // the current ones, oldest first
  bool IsFull() const;                // no new one can come
  std::vector<int> FindAllTaskDemonds() const;
  bool IsEpicTaskNeedMergeLine(int itemId) const;

  bool IsArrivalCount(const Order& order) const;  // all is on the board, or in the wallet
  bool IsHaveCanCompeleteEpicTask() const;
  // Takes what it asks for, unless forced, and gives its chest; `then` follows when that has closed. False, and no
  // call, if it isn't current or something is missing.
  bool CompeleteEpicTask(int taskId, bool force = false, Callback<> then = {});

  bool GetNewFlag() const;  // there is one that the player hasn't seen
  void SetNewFlag(bool isNew);

  // --- For testers
  void DebugResetAll();
  int debugDayOffset = 0;

 private:
  Moment Now() const;
  void InitEpicTask();
  bool AddConstant();
  void AddRandom();
  void GenerateTaskInfo(const EpicTask& task);
  ItemCounts DrawDemands(const EpicTaskItem& row) const;
};

}  // namespace larkmoor
