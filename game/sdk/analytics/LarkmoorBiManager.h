#pragma once
#include <cstdint>
#include <string_view>

#include "game/sdk/analytics/GameEventType.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/sdk/analytics/ReportText.h"

namespace larkmoor {

ENUM(DecorFeatureType, enter_room, purchase_style, change_style, complete_room, priview_item)
// How a piece of furniture was got.
enum class DecorRoomItemChangeReason { DEFAULT, FREE, DIAMOND, ADS, EXHIBITION_TOKEN };

// Something that happened on the board to up to three items; `c` is what came of the others.
struct MergeEventArgs {
  struct Item {
    int line = 0, level = 0;
  };
  MergeEventType type{};
  Item a{}, b{}, c{};
  bool isLock = false, isChange = false;
  ReportExtras extras{};
};

// Reports on how the game is played. Each is one line, on the main thread, and --trace shows it:
//
//   LarkmoorBiManager::SendGameEvent(GameEventShopOpen, {{"enter", "hud"}, {"page", 4}});
//   LarkmoorBiManager::SendMergeEvent({.type = MergeItemChangeSaleItem, .a = {line, level}, .isChange = true});
//
// How the player stands is added here (ReportFacts.h). What is reported before the save is read waits for it.
class LarkmoorBiManager {
 public:
  // A type that begins with "GameEventFte" goes out once for each player, however often it is reported.
  static void SendGameEvent(GameEventType type, const ReportExtras& extras = {}, std::string_view status = {},
                            bool isAuto = true);
  static bool IsAlreadySendFteBI(GameEventType type);

  // `item` as in "Diamond", the change, and how many there are now.
  static void SendItemChangeEvent(std::string_view item, int64_t amount, int64_t current,
                                  const ItemChangeReasonArgs& args);
  static void SendMergeEvent(const MergeEventArgs& args);

  static void SendDecorationEvent(DecorFeatureType feature, int roomId, int64_t nodeId, const ReportText& itemId,
                                  DecorRoomItemChangeReason reason = DecorRoomItemChangeReason::DEFAULT);
  static void EnterRoom(int roomId, bool complete, int unbought);  // also counts the entry in the room's record
  static void CompleteRoom(int roomId);
};

}  // namespace larkmoor
