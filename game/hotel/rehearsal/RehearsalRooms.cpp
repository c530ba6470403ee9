/*
 * Plays the room side of a level without touching it: statuses, requests at the desk and orders
 * are copied and then changed here alone. The constructor takes over the level as it stands or
 * deals its wishes anew. The generator, driven by Tick, asks through Willing and Allowed how many
 * may order, and hands each order to Call, which wakes the guest waiting in AwaitOrder.
 */
#include "game/hotel/rehearsal/RehearsalRooms.h"

#include <algorithm>

#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/rehearsal/StillToCome.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {

RehearsalRooms::RehearsalRooms(const HotelLevelCollection& level, const LevelChance& chance)
    : level_(level), waves_(level.RoomService(), *this), types_(level.Desk().RoomTypes()) {
  for (const auto& room : level.SceneCtr->GetAllRooms()) rooms_.push_back({room});
  // Guests who are already calling count towards the ceiling from the start.
  for (const auto& guest : level.CurrentGuestList) calling_ += guest && guest->Status == GuestServiceState::CallService;
  // Without new guests the waves and room types go on from where the level is.
  if (chance.guests == 0) return;
  GuestSpawner::Wishes wishes = level.Spawner().DealtAnew();
  types_ = std::move(wishes.rooms);
  waves_.StopGenerate();
  level.Spawner().StartWaves(waves_, std::move(wishes.orders));
}

RehearsalRooms::Room* RehearsalRooms::Of(const Ref<Guest>& guest) {
  const auto room = std::ranges::find_if(rooms_, [&](const Room& one) { return one.self->SomeOne == guest; });
  return room == rooms_.end() ? nullptr : &*room;
}

// --- At the desk

int RehearsalRooms::AskForType(int otherwise) {
  std::map<int, ReceptionDesk::Unasked> unasked;
  for (const Room& room : rooms_) {
    const bool empty = room.status == eRoomStatus::Free || room.status == eRoomStatus::Dirty;
    unasked[room.self->ToolId()].now += empty;
    unasked[room.self->ToolId()].soon += empty || room.soonFree;
  }
  for (const int type : asked_) {
    // Types already asked for use up rooms: with two free rooms of a type and one guest asking for
    // it, now and soon both drop to 1.
    if (const auto rooms = unasked.find(type); rooms != unasked.end()) --rooms->second.now, --rooms->second.soon;
  }
  return asked_.emplace_back(ReceptionDesk::DealRoomType(types_, unasked, otherwise));
}

// The type must have been asked for, as there is no check for a missing one. Just one entry goes,
// since others in line may want the same.
void RehearsalRooms::LeaveLine(int type) { asked_.erase(std::ranges::find(asked_, type)); }

bool RehearsalRooms::AnyFree() const {
  return std::ranges::any_of(rooms_, [](const Room& room) { return room.status == eRoomStatus::Free; });
}

RehearsalRooms::Room* RehearsalRooms::Free(int type, bool orAnother) {
  Room* another = nullptr;
  for (Room& room : rooms_) {
    if (room.status != eRoomStatus::Free) continue;
    if (room.self->ToolId() == type) return &room;
    // Any free room of another type will do; the last one found is returned.
    another = &room;
  }
  return orAnother ? another : nullptr;
}

// --- In the rooms

Routine RehearsalRooms::AwaitOrder(Order& order) {
  // Keeps a pointer to the caller's order, which must therefore stay alive until it is filled or
  // the orders end.
  willing_.push_back(&order);
  co_await Until{[&] { return order || !WillOrder(); }};
}

void RehearsalRooms::OnServed(const GeneratorRoomServiceInfo& order) {
  --calling_;
  waves_.OnFinishRoomService(order);
}

int RehearsalRooms::Allowed() const {
  // With a ceiling of 3 and two calling, one more may; with four calling, none. A ceiling of 0
  // means no limit, so all the willing may.
  return level_.RoomServiceCeilingCount > 0 ? std::max(level_.RoomServiceCeilingCount - calling_, 0) : Willing();
}

void RehearsalRooms::Call(const GeneratorRoomServiceInfo& order) {
  // Needs at least one willing guest. Who was picked leaves the list, so that the next order goes
  // to somebody else.
  const auto guest = willing_.begin() + GameRandom().Int(0, Willing());
  **guest = order;
  willing_.erase(guest);
  ++calling_;
}

}  // namespace larkmoor
