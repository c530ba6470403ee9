#include "game/hotel/actors/Guest.h"

#include "engine/ui/Image.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/HotelConst.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestSeat.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/GuestTravel.h"
#include "game/hotel/actors/GuestVisits.h"
#include "game/hotel/actors/NeedsIndicator.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelQueuePointManager.h"

namespace larkmoor {
namespace {

using State = GuestServiceState;

constexpr float EatSeconds = 2;

// Every movement whose name begins with one of these is made sitting.
struct Seating {
  std::string_view pose, down, up;
};
constexpr Seating Seatings[] = {
    {"sit", "sitdown", "standup"},
    {"b_sit", "b_sitdown", "b_standup"},
    {"japan_sit", "japan_sitdown", "japan_standup"},
};

const Seating* SeatingOf(std::string_view animation) {
  for (const Seating& seating : Seatings) {
    if (animation.starts_with(seating.pose)) return &seating;
  }
  return nullptr;
}

HotelQueuePointManager& Lines() { return HotelQueuePointManager::Instance(); }

}  // namespace

struct Guest::Parts {
  explicit Parts(Guest& guest) : order(guest), stay(guest), seat(guest), visits(guest), travel(guest) {}
  GuestOrder order;
  GuestStay stay;
  GuestSeat seat;
  GuestVisits visits;
  GuestTravel travel;
};

Guest::Guest() : parts_(std::make_unique<Parts>(*this)) {}
Guest::~Guest() = default;

GuestOrder& Guest::Order() const { return parts_->order; }
GuestStay& Guest::Stay() const { return parts_->stay; }
GuestSeat& Guest::Seat() const { return parts_->seat; }
GuestVisits& Guest::Visits() const { return parts_->visits; }
GuestTravel& Guest::Travel() const { return parts_->travel; }
NeedsIndicator& Guest::Indicator() const { return *indicator_; }

// --- Their life

void Guest::SetNeedsIndicator(const Ref<SceneObject>& indicator) {
  indicator_ = indicator->GetOrAdd<NeedsIndicator>();
  indicator_->anchor = Object().Need("NeedsIndicator");
}

void Guest::Init() {
  Character::Init();
  const int groupId = TimelineInfo ? TimelineInfo->GroupId : SpecialTimeline->GroupId;
  GroupConfig = HotelConfigManager::Instance().GetGuestGroupConfigById(groupId);
  if (!GroupConfig) throw std::runtime_error(Format("there is no group {0} of guests", groupId));
  InitSpeed(GroupConfig->MoveSpeed);
  const auto* easing = LevelCollection().DynamicDifficultyConfig;
  Order().patience.Init(GroupConfig->Patience, easing ? easing->PatienceAdjust : 1,
                        TimelineInfo ? TimelineInfo->PatiencePhase : Patience::Green);
  Stay().Init();

  Find("Food")->SetActive(false);
  if (const auto tag = Object().Find("Root/VIP")) tag->SetActive(IsVip());
  Turn(false);
  PlayAnimation("idle");
}

void Guest::Tick(float seconds) {
  Order().Tick(seconds);
  Seat().Tick(seconds);
  Stay().Tick(seconds);
  Travel().Tick();
}

void Guest::Exit() {
  StopAllAsynAction();
  Lines().RemoveGuestFromQueue(InQueueTypeNow, this);
  Status = State::Exit;
  EventDispatcher::DispatchEvent(Events::GUEST_EXIT, Ref(this));
  if (indicator_) indicator_->Object().Destroy();
  Object().Destroy();
}

bool Guest::IsExitHotelStatue() const {
  return (Status >= State::Exiting && Status <= State::Exit) || Status == State::DriveExit;
}

bool Guest::IsTimeStart() const { return Order().patience.Running(); }
bool Guest::IsRemainServices() const { return Stay().IsRemainServices(); }
Vec2 Guest::NeedsIndicatorPosition() const { return indicator_->anchor->WorldPosition(); }

void Guest::EnterHotel() { Travel().EnterHotel(); }
void Guest::EnterToRestZone() { Seat().EnterToRestZone(); }
void Guest::EnterToLoverZone() { Seat().EnterToLoverZone(); }
void Guest::SetInRoom(const Ref<RoomComponent>& room) { Stay().SetInRoom(room); }
void Guest::DoService() { Order().Serve(); }
void Guest::ResetTimeAndSmile() { Order().ResetTimeAndSmile(); }
void Guest::GoToRoom(const Ref<RoomComponent>& room) { Stay().GoToRoom(room); }
void Guest::TriggerLeaveRoom() { Stay().LeaveRoom(); }
void Guest::TriggerCallService() { IsSpecialGuest() ? Seat().TriggerCallService() : Stay().TriggerCallService(); }
void Guest::CallSlotService(const Ref<SlotComponent>& slot) { Visits().CallSlotService(slot); }
void Guest::PlaySlot(float seconds) { Visits().PlaySlot(seconds); }
void Guest::CallVendingService() { Visits().CallVendingService(); }
void Guest::WatchingShow() { Visits().WatchingShow(); }
void Guest::HintStageRequest(SpritePtr picture) { indicator_->ShowRequest(std::move(picture)); }
void Guest::Cooling(float seconds) { Travel().Cooling(seconds); }
void Guest::SetLoverEffect(bool shown) { Seat().SetLoverEffect(shown); }

// --- Their looks

bool Guest::IsSeated() const { return SeatingOf(CAnimationName) || IsBathing(); }
bool Guest::IsBathing() const { return CAnimationName == "hot_spring"; }

void Guest::Gesture(const std::string& animation) {
  ChangeAnimation(animation, false, {this, [this] { ChangeAnimation(GetIdleAniName()); }});
}

void Guest::Eat(SpritePtr food, Callback<> then) {
  const auto hand = Find<Image>("Food");
  hand->sprite = std::move(food);
  hand->Object().SetActive(true);
  if (!IsBathing()) ChangeAnimation("eat", false);
  DelayedCall(EatSeconds, {this, [=] {
                             hand->Object().SetActive(false);
                             then();
                           }});
}

void Guest::ChangeAnimation(const std::string& name, bool loop, Callback<> callback, float duration, float timeScale) {
  const Seating *from = SeatingOf(CAnimationName), *to = SeatingOf(name);
  const Callback<> play{this, [=, this] { PlayAnimation(name, loop, callback, duration, timeScale); }};
  if (from == to || IsMoveing()) return play();
  PlayAnimation(std::string(to ? to->down : from->up), false, play);
}

std::string Guest::GetRunAniName() const {
  if (CarDriveNow) return "sit";
  if (Status == State::NeedFountainCooling) return "walk_hot";
  return IsAngry ? "walk_angry" : "walk";
}

std::string Guest::GetIdleAniName() const {
  if (CarDriveNow || Status == State::NeedFountainCooling) return "sit";
  const Patience& patience = Order().patience;
  if (patience.Running() && patience.Current() != Patience::Green)
    return patience.Current() == Patience::Red ? "upset2" : "upset1";
  return IsAngry ? "upset1" : "idle";
}

float Guest::MoveTimeScale() const { return CurrentSpeed / HotelConst::GuestMoveStandardRate; }

// --- Standing in line

void Guest::OnWalkBegins(Walk& walk) {
  if (!walk.movingUp) Lines().RemoveGuestFromQueue(InQueueTypeNow, this);
}

// As soon as they reach their line they go straight to their place in it.
void Guest::OnLegBegins(Walk& walk) {
  if (!Lines().IsPointInQueue(walk.queue, CurrentPoint) && !Lines().IsPointInQueue(walk.queue, walk.ahead.front()))
    return;
  const int place = Lines().GetUseablePoint(walk.queue);
  Lines().SetGuestInQueue(walk.queue, place, this);
  walk.EndAt(place);
}

void Guest::OnArrived(const Walk&) { ReviseOrientation(); }

void Guest::ReviseOrientation() {
  if (!IsMoveing() && Lines().IsPointInQueue(InQueueTypeNow, CurrentPoint))
    Turn(Lines().IsNeedTurn(InQueueTypeNow, CurrentPoint));
}

}  // namespace larkmoor
