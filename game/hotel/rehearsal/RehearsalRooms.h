#pragma once
#include <optional>
#include <vector>

#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/level/RoomServiceGenerator.h"
#include "game/hotel/rehearsal/RehearsalTime.h"

namespace larkmoor {

struct LevelChance;

// The rooms of a level that is played in thought: who gets which, and what is ordered from them.
class RehearsalRooms : RoomServiceGenerator::Rooms {
 public:
  struct Room {
    Ref<RoomComponent> self;
    eRoomStatus status = self->Status();
    bool soonFree = false;
  };
  using Order = std::optional<GeneratorRoomServiceInfo>;

  RehearsalRooms(const HotelLevelCollection& level, const LevelChance& chance);
  std::vector<Room>& All() { return rooms_; }
  Room* Of(const Ref<Guest>& guest);
  void Tick(float seconds) { waves_.Tick(seconds); }

  // --- At the desk. Each guest asks for a type, and has it until they leave the line.
  int AskForType(int otherwise);
  void AskedBefore(int type) { asked_.push_back(type); }
  void LeaveLine(int type);
  bool AnyFree() const;
  Room* Free(int type, bool orAnother);  // none if there is none

  // --- In the rooms
  void OnGuestEnters() { waves_.OnGuestEnterRoom(); }
  bool WillOrder() const { return waves_.IsGenerating(); }
  Routine AwaitOrder(Order& order);                      // stays empty if there will be no more
  void OnServed(const GeneratorRoomServiceInfo& order);  // or missed

 private:
  int Willing() const override { return int(willing_.size()); }
  int Allowed() const override;
  bool IsHaveNothingToDo() const override { return false; }
  void Call(const GeneratorRoomServiceInfo& order) override;
  void NoMoreOrders() override { willing_.clear(); }

  const HotelLevelCollection& level_;
  RoomServiceGenerator waves_;
  std::vector<Room> rooms_;
  std::vector<int> types_, asked_;
  std::vector<Order*> willing_;
  int calling_ = 0;
};

}  // namespace larkmoor
