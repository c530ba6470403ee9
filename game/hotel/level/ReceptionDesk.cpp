#include "game/hotel/level/ReceptionDesk.h"

#include <algorithm>
#include <map>

#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

using State = GuestServiceState;

constexpr float GreetingSeconds = 0.1f;
constexpr double CheckOutSpacing = 0.3;  // so that two quick taps don't serve two guests

// They say what they want once they stand still.
void Greet(const Ref<Guest>& guest) {
  guest->DelayedCall(GreetingSeconds, {guest.Get(), [guest] {
                                         if (guest->IsMoveing()) return Greet(guest);
                                         if (guest->Status == State::GoToCheckIn) guest->Stay().WaitCheckIn();
                                         if (guest->Status == State::LeaveRoom) guest->Stay().WaitCheckout();
                                       }});
}

}  // namespace

bool ReceptionDesk::IsCheckInReception() const { return level_.SceneCtr->HasKeyPoint(eScenePointType::ReceptionCheck); }

void ReceptionDesk::OnGuestArrivedReception(Guest& guest) {
  const Side side = guest.Status == State::GoToCheckIn ? Side::In : Side::Out;
  if (side == Side::In) level_.ChangeRemainGuestCount(-1);
  guest.Order().SetUseMiniTimer(bool(Next(LineOf(side))));
  visitors_.push_back({&guest, side});
  Greet(&guest);
}

void ReceptionDesk::OnGuestLeaveReception(Guest& guest) {
  HotelMapBaseController& scene = *level_.SceneCtr;
  if (scene.SelectGuest == &guest) {
    scene.SelectGuest = nullptr;
    scene.HideRoomCanUse();
  }
  std::erase_if(visitors_, [&](const Visitor& visitor) { return visitor.guest == &guest; });
  guest.Order().SetUseMiniTimer(false);
  for (const Side side : {Side::In, Side::Out}) {
    if (const auto next = Next(LineOf(side))) next->Order().SetUseMiniTimer(false);
  }
}

int ReceptionDesk::CheckInQueueCount() const {
  return int(
      std::count_if(visitors_.begin(), visitors_.end(), [](const Visitor& one) { return one.side == Side::In; }));
}

Ref<Guest> ReceptionDesk::Next(Side side) const {
  for (const Visitor& visitor : visitors_) {
    if (visitor.guest && (side == Side::Both || side == visitor.side)) return visitor.guest;
  }
  return {};
}

eCanWorkReason ReceptionDesk::CanServe(Side side) const {
  const auto next = Next(side);
  if (!next) return eCanWorkReason::NoGuest;
  return next->IsMoveing() ? eCanWorkReason::GuestIsMoveing : eCanWorkReason::OK;
}

void ReceptionDesk::Serve(Side side) {
  const auto guest = Next(side);
  if (!guest) return;
  if (guest->Status == State::WaitCheckIn) {
    SendGuideEvent(HotelGGEventTypeEnum::Checkin, guest->ID);
  } else if (guest->Status == State::WaitCheckOut && GameClock().Time() >= nextCheckOut_) {
    nextCheckOut_ = GameClock().Time() + CheckOutSpacing;
  } else {
    return;
  }
  guest->DoService();
  if (const auto staff = ClientMgr::Instance().Receptionist)
    staff->ChangeAnimation("talk", false, {staff.Get(), [staff] { staff->ChangeAnimation("idle"); }});
}

int ReceptionDesk::GetRecommendRoomType(int otherwise) {
  if (level_.IsUseTimelineConfig || roomTypes_.empty()) return otherwise;
  struct RoomNumberInfo {
    int UseableNow = 0, TobeUseable = 0, RemainInTimeline = 0;
    auto operator<=>(const RoomNumberInfo&) const = default;
  };
  std::map<int, RoomNumberInfo> byType;
  for (const auto& room : level_.SceneCtr->GetAllRooms()) {
    const bool empty = room->IsFree() || room->Status() == eRoomStatus::Dirty;
    const bool soon = room->SomeOne && room->SomeOne->Status == State::InRoom && !room->SomeOne->IsRemainServices();
    byType[room->ToolId()].UseableNow += empty;
    byType[room->ToolId()].TobeUseable += empty || soon;
  }

  std::vector<std::pair<RoomNumberInfo, int>> choices;
  for (const auto& [type, rooms] : byType) {
    const int left = int(std::count(roomTypes_.begin(), roomTypes_.end(), type));
    const int asked = int(std::count_if(visitors_.begin(), visitors_.end(), [&, type = type](const Visitor& one) {
      return one.guest && one.guest->Status == State::WaitCheckIn && one.guest->TimelineInfo->RoomType == type;
    }));
    // Only the first of the three numbers that isn't 0 counts: among equals, chance decides.
    const int now = std::clamp(rooms.UseableNow - asked, 0, left);
    const int soon = now ? 0 : std::clamp(rooms.TobeUseable - asked, 0, left);
    if (left > 0) choices.push_back({{now, soon, now || soon ? 0 : left}, type});
  }
  if (choices.empty()) return otherwise;
  GameRandom().Shuffle(choices);
  const int type =
      std::max_element(choices.begin(), choices.end(), [](auto& a, auto& b) { return a.first < b.first; })->second;
  roomTypes_.erase(std::find(roomTypes_.begin(), roomTypes_.end(), type));
  return type;
}

}  // namespace larkmoor
