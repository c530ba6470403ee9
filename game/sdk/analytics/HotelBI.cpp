/*
 * Handles two kinds of report. Those of the hotel's levels become a line of text for the trace and
 * go no further. Those that tables name are looked up by Parse among an enumeration's names, and a
 * game event that is found goes on to LarkmoorBiManager.
 */
#include "game/sdk/analytics/HotelBI.h"

#include "engine/app/Trace.h"
#include "engine/core/Log.h"
#include "game/core/Format.h"
#include "game/sdk/analytics/BiEventBellcrest.h"

namespace larkmoor {
using namespace engine;
namespace {

// Tables may write the enumeration's own name before a value's.
template <class Enum>
std::optional<Enum> Parse(std::string_view name) {
  const Type& type = TypeOf<Enum>();
  // Both sides are brought to the same plain form, so "GAME_EVENT_COOKING_RACE_FOOD" finds
  // GameEventCookingRaceFood, 160.
  const std::string wanted = PlainReportName(name), prefix = PlainReportName(type.name);
  for (const EnumName& known : type.names()) {
    const std::string plain = PlainReportName(known.name);
    // The second test lets "ITEM_CHANGE_REASON_DEBUG" find Debug. The first match wins.
    if (wanted == plain || wanted == prefix + plain) return Enum(known.value);
  }
  // Logs the name as the table wrote it, so that it can be searched for there. Callers needn't log
  // again.
  Log::Error(Format("parse bi {0} error: {1}", type.name, name));
  return std::nullopt;
}

}  // namespace

void HotelBI::SendGameEvent(HotelEventType type, const ReportParams& data) {
  Trace::Tell("hotel", std::string(NameOf(type)) + Listed(data));
}

void HotelBI::SendEvent(const BiEventBellcrest::LevelInfo& level) {
  Trace::Tell("hotel", Format("LevelInfo {0} {1}, coins {2}", level.LevelId, level.LevelResult, level.Coin));
}

void HotelBI::SendEvent(const BiEventBellcrest::OpsEvent& event) {
  Trace::Tell("hotel", Format("{0} {1} {2}", NameOf(event.EventType), event.EventId, NameOf(event.EventAction)));
}

void HotelBI::SendBIGameEvent(std::string_view name, const ReportParams& data, std::string_view status, bool isAuto) {
  const auto type = TryParseGameEventType(name);
  // An unknown name sends nothing.
  if (!type) return;
  ReportExtras extras;
  // Keys count from 1: data[0] becomes "data1".
  for (size_t i = 0; i < data.size(); ++i) extras[Format("data{0}", i + 1)] = data[i];
  LarkmoorBiManager::SendGameEvent(*type, extras, status, isAuto);
}

std::optional<GameEventType> HotelBI::TryParseGameEventType(std::string_view name) {
  // Looks in the game's own list, not in HotelEventType: "GAME_EVENT_SPEEDRUN_FINISH" is only in
  // the hotel's and gives nothing here.
  return Parse<GameEventType>(name);
}

BiEventLarkmoor::ItemChangeReason HotelBI::ParseItemChangeReason(std::string_view name) {
  using BiEventLarkmoor::ItemChangeReason;
  // A misspelt reason still yields a value, so the change can be reported, as Debug. The log has
  // the error.
  return Parse<ItemChangeReason>(name).value_or(ItemChangeReason::Debug);
}

}  // namespace larkmoor
