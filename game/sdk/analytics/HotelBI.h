#pragma once
#include <optional>
#include <string_view>

#include "game/sdk/analytics/HotelEventType.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

namespace larkmoor {
namespace BiEventBellcrest {
struct LevelInfo;
struct OpsEvent;
}  // namespace BiEventBellcrest

// The reports of the hotel's levels, and reports that tables name.
class HotelBI {
 public:
  // The statistics don't take these: they never leave the device, and only --trace shows them, as "hotel".
  //
  //   HotelBI::SendGameEvent(HotelEventType::GameEventSpeedrunFinish, {rank});
  static void SendGameEvent(HotelEventType type, const ReportParams& data = {});
  static void SendEvent(const BiEventBellcrest::LevelInfo& level);
  static void SendEvent(const BiEventBellcrest::OpsEvent& event);

  // Tables write names as in "GAME_EVENT_COOKING_RACE_FOOD"; case and underscores don't matter. An unknown name is an
  // error in the log. This one does go out, with `data` as the extras "data1", "data2" and so on.
  static void SendBIGameEvent(std::string_view name, const ReportParams& data = {}, std::string_view status = {},
                              bool isAuto = true);
  static std::optional<GameEventType> TryParseGameEventType(std::string_view name);
  static BiEventLarkmoor::ItemChangeReason ParseItemChangeReason(std::string_view name);  // Debug if unknown
};

}  // namespace larkmoor
