#pragma once
#include <optional>

#include "game/config/ItemData.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct Dailytask;
struct Favor;

// The order of the day: a chain of small ones, each drawn when its turn comes, that begins anew at midnight UTC. Each
// pays a merge item and favor.
class MergeDailyTaskManager : public Manager<MergeDailyTaskManager> {
 public:
  void ResetDailyTask(bool force);  // if the player has come so far, and the day is a new one
  void ReMapDailytask();            // draws anew if an item of it has gone out of use
  int64_t SecondsUntilReset() const;

  bool IsCompleteTask() const;  // there is none to fill: all are done, it isn't open yet, or the board is an event's
  bool IsCanCompleteTask() const;
  bool IsDailyTaskUseMergeLine(int itemId) const;

  int Number() const;  // of the current one, from 1
  int GetMaxDailytasakCount() const;
  const Dailytask* GetCurrentDailytaskConfig() const;
  ItemData Demand() const;
  ItemData Award() const;

  // Takes the items, pays item and favor and draws the next. Gives what has gone to the reward list; none, and nothing
  // changes, if it can't be filled. With `force` it takes nothing.
  std::optional<std::vector<ItemData>> OnCompleteTask(bool force = false);

 private:
  void GenerateDailytaskAwards(int number);
};

// Favor fills a meter; each full one opens a gift. The last level comes again and again.
namespace FavorMeter {

int Level();  // from 1
int Points();
const Favor* Row();  // of that level
bool IsCanLevelUpFavor();
std::optional<std::vector<ItemData>> FavorLevelUp();  // gives what was in the gift

}  // namespace FavorMeter
}  // namespace larkmoor
