#pragma once
#include "game/hotel/actors/GuestPart.h"

namespace larkmoor {

class HotSpringComponent;

// A guest's way from the front desk to a room and back, and what they order there.
class GuestStay : public GuestPart {
 public:
  using GuestPart::GuestPart;
  void Init();
  void Tick(float seconds);

  // --- At the desk
  void GoToCheckInPoint() { GoToDesk(State::GoToCheckIn, eScenePointType::CheckIn); }
  void GoToCheckOutPoint() { GoToDesk(State::LeaveRoom, eScenePointType::CheckOut); }
  void WaitCheckIn();
  void WaitCheckout();
  void GoToRoom(const Ref<RoomComponent>& room);  // pays for it first

  // --- In the room
  void MoveToRoomAfterCheckIn();
  void SetInRoom(const Ref<RoomComponent>& room);
  void LeaveRoom();  // nothing unless they rest there
  void Vacate();     // out of its door, and no further
  void TriggerCallService() { callNow_ = true; }
  bool IsRemainServices() const { return uncalled_ > 0; }
  bool CanAcceptRoomServiceNow() const;
  void AcceptRoomService(const GeneratorRoomServiceInfo& order);
  void DropRoomServices();  // no more will be handed out

 private:
  void GoToDesk(State state, eScenePointType ownDesk);
  void ChooseRoom();
  void DoCheckout();
  void HurrySomebodyOut(float seconds);
  std::vector<int> RoomPrices(std::vector<int> HotelUpgradeConfig::*column) const;
  int VipBonus() const;

  void InRoom();
  void Bathe(HotSpringComponent& spring);
  void Rest();
  void LeaveSoon(float least, float most);
  void FollowOwnTimes(float seconds);
  void CallService(int itemId, std::optional<GeneratorRoomServiceInfo> generated = {});

  Ref<RoomComponent> room_;
  Ref<HotSpringComponent> spring_;  // while they bathe
  int roomLevel_ = 0, orderOutside_ = 0;
  int uncalled_ = 0;
  float inRoomTime_ = 0, noRoomTime_ = 0;
  bool mayBeCalled_ = false, callNow_ = false;
};

}  // namespace larkmoor
