// The part of HotelMapBaseController that has to do with guests.
#include <algorithm>
#include <set>

#include "engine/assets/Template.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/HotelElevator.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/facilities/VendingMachineComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr std::string_view Indicator = "RovudED/NeedsIndicator";
constexpr int GamblersGroup = 502;
constexpr int LoverGuestType = 1;

// Only the four calling states count; a guest who is simply in a room isn't calling.
bool IsCalling(const Guest& guest) {
  using State = GuestServiceState;
  return guest.Status == State::CallService || guest.Status == State::CallRestZoneService ||
         guest.Status == State::CallParkingService || guest.Status == State::CallLoverZoneService;
}

}  // namespace

// Making a guest is quick enough once the pictures are there, so none is kept for another time.
void HotelMapBaseController::ConstructCache() {
  // The flag is set by the first call, so later ones return at once.
  if (std::exchange(cached_, true)) return;
  // Groups may share an avatar; the set sees to it that each is built only once.
  std::set<std::string> paths{std::string(Indicator)};
  for (const GuestGroupConfig& group : HotelConfigManager::Instance().CurMapCfg().GuestGroupConfigs) {
    for (const std::string& avatar : group.AvatarGroup) paths.insert("Character/" + avatar);
  }
  const auto shelf = SceneObject::Create("Cache", &Object(), false);
  for (const std::string& path : paths) Build(path, shelf);
}

// The part that both kinds of guest share. An id that a guest in the hotel already has is replaced
// by new ones until one is free, so the guest's ID may differ from the one asked for. The caller
// still has to fill in the timeline, call Init and send the guest on his way.
Ref<Guest> HotelMapBaseController::MakeGuest(int id, int groupId) {
  while (GetGuestByID(id)) id = LevelCollection->UseNewGuestId();
  const std::string avatar = GuestManager::GetGuestAvatar(groupId, true);
  const auto body = Build("Character/" + avatar, PointPath.Ground());
  // Left before anything is listed or an indicator is made; both callers pass the empty result on.
  if (!body) return {};
  body->SetName(Format("Guest_{0}", id));
  body->SetScale(RoleScale);
  const auto guest = body->Add<Guest>();
  guest->ID = id;
  guest->AvatarName = avatar;
  const auto indicator = Build(Indicator, MapUILayer);
  // The indicator of Guest_7 is called Guest_7_UI, which tells whose it is among the others on the
  // UI layer.
  indicator->SetName(body->Name() + "_UI");
  guest->SetNeedsIndicator(indicator);
  // Destroyed guests are swept out whenever one is added, so the list doesn't grow without end.
  // Between two sweeps it may hold empty entries, which readers have to skip.
  std::erase(guests_, nullptr);
  guests_.push_back(guest);
  return guest;
}

Ref<Guest> HotelMapBaseController::CreateGuest(int id, const HotelTimelineConfig& timeline, bool isDrive) {
  // A timeline with slots overrides its own group: SlotCount 2 and GroupId 7 give a guest from
  // group 502.
  const auto guest = MakeGuest(id, timeline.SlotCount > 0 ? GamblersGroup : timeline.GroupId);
  if (!guest) return {};
  guest->TimelineInfo = timeline;
  guest->IsDriveGuest = isDrive;
  guest->Init();
  if (timeline.IsVip) ++LevelCollection->VipGuestAppearCount;

  // BornType is the area id of the room in which the guest begins, and 0 means none. If the id
  // isn't that of a room, or somebody is in it, the guest comes in by EnterHotel like the rest.
  const auto room = timeline.BornType ? GetComponentByAreaID(timeline.BornType).As<RoomComponent>() : nullptr;
  if (room && !room->SomeOne) {
    guest->SetPoint(room->PointNodeID());
    room->GuestIn(*guest, true);
  } else {
    guest->EnterHotel();
  }
  return guest;
}

Ref<Guest> HotelMapBaseController::CreateGuest(int id, const SpecialTimelineConfig& special) {
  const auto guest = MakeGuest(id, special.GroupId);
  if (!guest) return {};
  guest->SpecialTimeline = special;
  guest->Init();
  guest->SetPoint(GetKeyPoint(eScenePointType::GuestEnter));
  const Callback<> enter(guest.Get(),
                         special.GuestType == LoverGuestType ? &Guest::EnterToLoverZone : &Guest::EnterToRestZone);
  const auto& elevator = ClientMgr::Instance().hotelElevator;
  // With an elevator the guest is handed to it along with the call to make; without one he goes in
  // at once.
  elevator ? elevator->TryAddUpGuest(*guest, enter) : enter();
  return guest;
}

std::vector<Ref<Guest>> HotelMapBaseController::AllGuestsInMap() const {
  // A copy, so that callers may let guests leave or add some while they go through it.
  auto guests = guests_;
  std::erase(guests, nullptr);
  return guests;
}

Ref<Guest> HotelMapBaseController::GetGuestByID(int id) const {
  const auto found =
      std::find_if(guests_.begin(), guests_.end(), [&](auto& guest) { return guest && guest->ID == id; });
  return found == guests_.end() ? nullptr : *found;
}

bool HotelMapBaseController::OneNoServiceGuestLeaveRoom() {
  // Lets at most one go, the earliest in the list who is in a room and has no services left.
  for (const auto& guest : AllGuestsInMap()) {
    if (guest->Status != GuestServiceState::InRoom || guest->IsRemainServices()) continue;
    guest->TriggerLeaveRoom();
    return true;
  }
  return false;
}

void HotelMapBaseController::TriggerGuestLeaveRoom(int guestId) {
  // An id that nobody has is ignored, as the guest may be gone by now.
  if (const auto guest = GetGuestByID(guestId)) guest->TriggerLeaveRoom();
}

void HotelMapBaseController::TriggerGuestCallService(int guestId) {
  if (const auto guest = GetGuestByID(guestId)) guest->TriggerCallService();
}

bool HotelMapBaseController::IsHaveNothingToDo() const {
  // Where the faster orders are switched off, the answer is no, whatever the hotel looks like.
  if (!ClientMgr::Instance().IsLevelOrderAccelerate) return false;
  if (std::any_of(guests_.begin(), guests_.end(), [](auto& guest) { return guest && IsCalling(*guest); })) return false;
  for (const auto& facility : HotelComponents) {
    if (const auto machine = facility.As<VendingMachineComponent>(); machine && machine->IsNoGuestNeedItemNow())
      return false;
  }
  int free = 0, dirty = 0;
  for (const auto& room : GetAllRooms()) {
    free += room->IsFree();
    dirty += room->Status() == eRoomStatus::Dirty;
  }
  // Dirty rooms don't matter while the free ones suffice. With 3 free, 1 dirty, 1 guest in the
  // queue and 2 still to come, 3 >= 1 + 2 holds; with 2 free it would not. Without dirty rooms the
  // answer is yes, even if none is free.
  return dirty == 0 || free >= LevelCollection->CheckInQueueCount() + LevelCollection->RemainGuestCount;
}

bool HotelMapBaseController::HasNeedResetPatience() const {
  return std::any_of(guests_.begin(), guests_.end(), [](auto& guest) { return guest && guest->IsTimeStart(); });
}

void HotelMapBaseController::ResetPatienceAndSmile() {
  // Reaches every guest here, while HasNeedResetPatience asks only whether time has started for at
  // least one.
  for (const auto& guest : AllGuestsInMap()) guest->ResetTimeAndSmile();
}

}  // namespace larkmoor
