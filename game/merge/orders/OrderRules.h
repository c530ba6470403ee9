#pragma once
#include <string_view>

#include "game/config/ItemCounts.h"
#include "game/rewards/Rewards.h"

// What the guests' orders, the order of the day and the great orders have in common.
namespace larkmoor::OrderRules {

// After a save has been read, and whenever the player comes to the board: a new day brings new orders.
void CatchUp();

bool IsSameLine(int itemId, int otherId);  // never for what is no merge item

// Takes all of it off the board and reports each item, or takes nothing.
[[nodiscard]] bool Take(const ItemCounts& demands, MergeEventType report, int taskId);
void ReportItems(const ItemCounts& items, MergeEventType report, int taskId);  // each merge item among them
void CountFinished();                                                          // for the board and the piggy bank
void ReportFinished(std::string_view kind, int taskId, const std::string& opened);

}  // namespace larkmoor::OrderRules
