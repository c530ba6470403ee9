#pragma once
#include <vector>

#include "game/core/Manager.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

class Guest;
class HotelLevelCollection;

// Who waits to check in or out, and who is next. A hotel has one desk for both, or one for each.
class ReceptionDesk {
 public:
  enum class Side { In, Out, Both };

  explicit ReceptionDesk(HotelLevelCollection& level) : level_(level) {}
  bool IsCheckInReception() const;  // one for both

  void OnGuestArrivedReception(Guest& guest);
  void OnGuestLeaveReception(Guest& guest);
  int CheckInQueueCount() const;

  eCanWorkReason CanServe(Side side) const;
  void Serve(Side side);

  // The level deals out these room types, one to each guest: where it can, one that is free or soon will be.
  void SetGuestRoomTypeList(std::vector<int> types) { roomTypes_ = std::move(types); }
  int GetRecommendRoomType(int otherwise);

 private:
  struct Visitor {
    Ref<Guest> guest;
    Side side;
  };
  Ref<Guest> Next(Side side) const;
  Side LineOf(Side side) const { return IsCheckInReception() ? Side::Both : side; }

  HotelLevelCollection& level_;
  std::vector<Visitor> visitors_;  // as they came
  std::vector<int> roomTypes_;
  double nextCheckOut_ = 0;
};

}  // namespace larkmoor
