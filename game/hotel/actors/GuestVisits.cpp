#include "game/hotel/actors/GuestVisits.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/GuestTravel.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/facilities/HotelGuestComponent.h"
#include "game/hotel/facilities/SlotComponent.h"
#include "game/hotel/facilities/StageComponent.h"
#include "game/hotel/facilities/VendingMachineComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/FacilityLines.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr float StandUpSeconds = 0.833f, ApplauseSeconds = 0.8f, ShortestShow = 1;

SpritePtr IconOf(const HotelBaseComponent& facility) {
  return HotelConfigManager::Instance().GetToolsAreaIconById(facility.ID());
}

}  // namespace

void GuestVisits::Pass(ServiceTriggerType moment) {
  moment_ = moment;
  if (!TrySpecialService() && !TrySlotMachines() && !TryVendingMachine()) GoOn();
}

void GuestVisits::GoOn(bool byTaxi) {
  switch (moment_) {
    case ServiceTriggerType::BeforeCheckIn:
      return guest_.Stay().GoToCheckInPoint();
    case ServiceTriggerType::AfterCheckIn:
      return guest_.Stay().MoveToRoomAfterCheckIn();
    case ServiceTriggerType::BeforeCheckOut:
      return guest_.Stay().GoToCheckOutPoint();
    default:
      EventDispatcher::DispatchEvent(Events::GUEST_FINISH, Ref(&guest_));
      return byTaxi ? guest_.Travel().GotoTakeTaxi() : guest_.Travel().ToExitPoint();
  }
}

// --- Special services

bool GuestVisits::TrySpecialService() {
  const std::vector<int>& wanted = guest_.TimelineInfo->SpecialService;
  const auto due = std::find_if(wanted.begin(), wanted.end(), [this](int toolId) {
    const auto* row = HotelConfigManager::Instance().GetToolsAreaConfigById(toolId);
    return row && ServiceTriggerType(row->SpecialTriggerType) == moment_;
  });
  if (due == wanted.end()) return false;
  facility_ = Scene().GetComponentByToolID(*due);
  if (!facility_ || !facility_->IsUnlock()) return false;
  if (facility_ == Scene().Stage) return ToStagePoint();
  if (!facility_.As<HotelGuestComponent>()) return false;

  guest_.Status = State::None;
  return guest_.MoveTo(facility_->PointNodeID(),
                       Then([this] { Level().Lines().OnGuestArrivedSpecialService(facility_->ID(), guest_); }),
                       MapPointQueueType::FeatureQueue);
}

void GuestVisits::CallSpecialService() {
  const auto facility = facility_.As<HotelGuestComponent>();
  guest_.Order().Place({
      .waiting = State::CallFeatureService,
      .missed = State::MissFeatureService,
      .icon = IconOf(*facility),
      .extraPatience = facility->Patience(),
      .subject = facility->ID(),
      .serve = [=, this] { DoCallSpecialService(*facility); },
      .afterAnger = [=, this] { AfterSpecialService(*facility, false); },
  });
  facility->TryAddGuest(guest_);
  EventDispatcher::DispatchEvent(Events::GUEST_CALL_SPECIAL_SERVICE, facility->ID(), Ref(&guest_));
  SendGuideEvent(HotelGGEventTypeEnum::GuestArrival, facility->AreaId());
}

void GuestVisits::DoCallSpecialService(HotelGuestComponent& facility) {
  guest_.Order().Pay(Bill::At(State::DoneFeatureService, facility, "speciaservice"));
  const SpecialServiceType service = facility.ServiceType();
  if (service == SpecialServiceType::Mask) guest_.skeletonController->SetSkin("Japan_map");
  if (service == SpecialServiceType::Headwear)
    guest_.skeletonController->SetSkin(Format("map3_hat_{0}", facility.Level() + 1));
  AfterSpecialService(facility, service == SpecialServiceType::Taxi);
}

void GuestVisits::AfterSpecialService(HotelGuestComponent& facility, bool byTaxi) {
  GoOn(byTaxi);
  facility.RemoveGuest(guest_);
  Level().Lines().OnGuestExitSpecialService(facility.ID(), guest_);
}

// --- The stage

bool GuestVisits::ToStagePoint() {
  guest_.Status = State::ToWatchShow;
  return guest_.MoveTo(eScenePointType::StageQueue1, Then([this] {
                         StageComponent& stage = *Scene().Stage;
                         if (!stage.IsRunning()) guest_.HintStageRequest(stage.GetCurShowSprite());
                         stage.TryAddGuest(guest_);
                         SendGuideEvent(HotelGGEventTypeEnum::GuestArrival, stage.AreaId());
                       }));
}

void GuestVisits::WatchingShow() {
  guest_.Status = State::WatchingShow;
  const auto& range = guest_.GroupConfig->WatchDuration;
  After(range.size() > 1 ? GameRandom().Float(range[0], range[1]) : ShortestShow, [this] {
    const auto prices = Bill::At(State::WatchedSow, *facility_).prices;
    guest_.Order().ShowMoney(prices.empty() ? 0 : prices.front());
    guest_.ChangeAnimation("happy", false);
    After(ApplauseSeconds, [this] {
      guest_.Status = State::WatchedSow;
      Scene().Stage->RemoveGuest(guest_);
      GoOn();
    });
  });
}

// --- Slot machines

bool GuestVisits::TrySlotMachines() {
  if (moment_ != ServiceTriggerType::BeforeCheckOut || guest_.TimelineInfo->SlotCount < 1) return false;
  return guest_.MoveTo(eScenePointType::SlotQueue1, Then([this] { Level().Lines().OnGuestArrivedSlotQueue(guest_); }));
}

void GuestVisits::CallSlotService(const Ref<SlotComponent>& slot) {
  facility_ = slot;
  int& games = guest_.TimelineInfo->SlotCount;
  const bool machineIsRight = slot->Object().WorldPosition().x > guest_.Object().WorldPosition().x;
  guest_.Order().Place({
      .waiting = State::CallSlotService,
      .missed = State::DoneSlotService,
      .icon = IconOf(*slot),
      .extraPatience = slot->Patience(),
      .subject = slot->ID(),
      .serve =
          [=, this, &games] {
            guest_.Order().Pay(Bill::At(State::DoneSlotService, *slot));
            --games;
            playTime_ = slot->TimeLast();
            guest_.Turn(machineIsRight);
            guest_.ChangeAnimation("b_sit");
          },
      .onMiss = [&games] { games = 0; },
      .afterAnger = [this] { PlaySlotTimeOut(); },
  });
  guest_.Turn(!machineIsRight);  // looks round for somebody
  guest_.Gesture("signal");
  Level().CallSlotGuest = &guest_;
  SendGuideEvent(HotelGGEventTypeEnum::CallSlotService);
}

void GuestVisits::PlaySlot(float seconds) {
  if (!playTime_ || (*playTime_ -= seconds) > 0) return;
  playTime_.reset();
  PlaySlotTimeOut();
}

void GuestVisits::PlaySlotTimeOut() {
  const auto slot = facility_.As<SlotComponent>();
  if (guest_.TimelineInfo->SlotCount > 0) {
    slot->OnCallAgain();
    return CallSlotService(slot);
  }
  After(guest_.IsSeated() ? StandUpSeconds : 0, [this, slot] {
    slot->OnGuestExit();
    GoOn();
  });
  guest_.ChangeAnimation(guest_.GetIdleAniName());
}

// --- Vending machines

bool GuestVisits::TryVendingMachine() {
  const auto machine = Scene().GetComponentByToolID(guest_.TimelineInfo->VendingTools).As<VendingMachineComponent>();
  if (!machine || !machine->IsUnlock() || machine->VendingTriggerType() != moment_) return false;
  facility_ = machine;
  guest_.Status = State::None;
  const auto queueUp = Then([this, machine] { machine->TryAddGuest(guest_); });
  constexpr auto Line = eScenePointType::SouvenirQueue1;
  return Scene().HasKeyPoint(Line) ? guest_.MoveTo(Line, queueUp) : guest_.MoveTo(*machine, queueUp);
}

void GuestVisits::CallVendingService() {
  const auto machine = facility_.As<VendingMachineComponent>();
  const auto leave = [this, machine] {
    GoOn();
    machine->RemoveGuest(guest_);
  };
  guest_.NeedServiceItem = HotelItemData::Of(machine->GetRandomItem());
  guest_.Order().Place({
      .waiting = State::CallVendingService,
      .missed = State::MissVendingService,
      .icon = guest_.NeedServiceItem.GetSprite(true),
      .extraPatience = machine->Patience(),
      .subject = machine->ID(),
      .serve =
          [=, this] {
            guest_.Order().Pay(Bill::At(State::DoneVendingService, *machine, "vending"));
            leave();
          },
      .afterAnger = leave,
  });
  EventDispatcher::DispatchEvent(Events::GUEST_CALL_VENDING_SERVICE, machine->ID(), Ref(&guest_));
  SendGuideEvent(HotelGGEventTypeEnum::GuestArrival, machine->AreaId());
}

}  // namespace larkmoor
