#pragma once
#include <vector>

#include "game/config/ItemData.h"
#include "game/core/Event.h"

namespace larkmoor {

class Room;
class RoomItem;
class RoomNode;

// What players do to their rooms. Each call checks, pays, records, counts and reports in one step, and shows nothing:
// whenever the game ends, a thing is either bought and counted, or not paid for.
namespace Decorating {

inline constexpr GameEvent<> DECORATED{"DECORATED"};  // furniture that didn't cost diamonds has been bought

bool IsCleaningEarned(const Room& room);  // by its first order, if it has any
bool Clean(Room& room);                   // false if there is nothing to clean

// A place is earned by an order if there is one for it, and otherwise for its price.
bool IsEarnedByOrder(const RoomNode& node);
void EarnNode(RoomNode& node);  // does nothing the second time
bool CanAffordNode(const RoomNode& node);
bool BuyNode(RoomNode& node);  // false if it isn't for sale now, or too dear

enum class Payment { Price, Video, Nothing };
enum class Answer { Bought, Changed, Unchanged, Locked, TooDear };
struct Taken {
  Answer answer;
  bool first = false;  // the place had no furniture before, and progress has risen
  bool experience = false;
  std::vector<ItemData> award = {};       // granted, but not yet shown
  std::vector<RoomNode*> additions = {};  // places that came with it
};
// Puts it into its place; what the player doesn't own yet is bought first.
Taken TakeItem(RoomItem& item, Payment payment);

}  // namespace Decorating
}  // namespace larkmoor
