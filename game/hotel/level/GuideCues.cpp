#include "game/hotel/level/GuideCues.h"

#include "game/config/MapTables.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/LevelState.h"

namespace larkmoor {
namespace {

using Cue = HotelGGEventTypeEnum;

constexpr struct {
  Event<Ref<Guest>> event;
  Ref<Guest> LevelState::*who;
  Cue cue;
} Sights[] = {
    {Events::HOTEL_CALL_GOLD_ORDER, &LevelState::GoldOrderGuest, Cue::GoldOrder},
    {Events::HOTEL_VIPGUEST_CHECKIN, &LevelState::CurCallVipGuest, Cue::VIPGusetArrivedCheckin},
    {Events::HOTEL_MORECOIN_ORDER, &LevelState::CurMoreCoinOrderGuest, Cue::MoreCoinOrderShow},
    {Events::HOTEL_CALL_LEVEL_RUSH_ORDER, &LevelState::LevelRushOrderGuest, Cue::LevelRushOrder},
};

}  // namespace

void GuideCues::Watch(LevelState& level) {
  EventDispatcher& bus = EventDispatcher::Instance();
  bus.AddEventListener(Events::HOTEL_GAMEGUIDE_START, this, [&level] { level.IsInGuide = true; });
  bus.AddEventListener(Events::HOTEL_GAMEGUIDE_END, this, [&level] { level.IsInGuide = false; });
  for (const auto& sight : Sights) {
    bus.AddEventListener(sight.event, this, [this, &level, &sight](const Ref<Guest>& guest) {
      level.*sight.who = guest;
      Once(sight.cue);
    });
  }
  bus.AddEventListener(Events::GUEST_CALL_VENDING_SERVICE, this, [this] { Once(Cue::CallVendorService); });
  bus.AddEventListener(Events::HOTEL_LOVER_CALL_ORDER, this,
                       [this, levelId = level.HotelLevelConfig->LevelId] { Once(Cue::LoverCallService, levelId); });
}

void GuideCues::Once(HotelGGEventTypeEnum cue, int paramId) {
  if (given_.insert(cue).second) SendGuideEvent(cue, paramId);
}

}  // namespace larkmoor
