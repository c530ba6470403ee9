#include "game/hotel/actors/GuestTravel.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/GuestVisits.h"
#include "game/hotel/actors/HotelCableCar.h"
#include "game/hotel/actors/HotelCar.h"
#include "game/hotel/actors/HotelElevator.h"
#include "game/hotel/actors/HotelTaxi.h"
#include "game/hotel/actors/NeedsIndicator.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/facilities/FountainComponent.h"
#include "game/hotel/facilities/HotelGuestComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestManager.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr float DriveIn = 2, DriveOutLeast = 2, DriveOutMost = 5;  // times as fast as they walk
constexpr float WayToGate = 200;                                   // units
constexpr float EngineSeconds = 1, GateSeconds = 2;

}  // namespace

// --- Coming

void GuestTravel::EnterHotel() {
  EventDispatcher::DispatchEvent(Events::GUEST_ENTER, Ref(&guest_));
  guest_.IsNeedCheckIn = true;
  guest_.IsNeedCooling = guest_.GroupConfig->HotDuration > 0 && Scene().Fountain;
  if (guest_.IsNeedCooling) guest_.skeletonController->SetHotEffect();
  if (guest_.IsDriveGuest) return ToParkingPoint();

  guest_.SetPoint(Scene().GetKeyPoint(eScenePointType::GuestEnter));
  const auto& elevator = ClientMgr::Instance().hotelElevator;
  if (!elevator) return Arrived();
  comingUp_ = true;
  elevator->TryAddUpGuest(guest_, Then([this] { Arrived(); }));
}

void GuestTravel::Arrived() {
  comingUp_ = false;
  if (forced_) return ToExitPoint();
  guest_.IsNeedCooling ? ToFountainPoint() : guest_.Visits().Pass(ServiceTriggerType::BeforeCheckIn);
}

void GuestTravel::ToFountainPoint() {
  guest_.Status = State::NeedFountainCooling;
  guest_.MoveTo(eScenePointType::FountainQueue1, Then([this] {
                  heat_ = guest_.GroupConfig->HotDuration;
                  guest_.Indicator().ShowHeat(1);
                  Scene().Fountain->TryAddGuest(guest_);
                  SendGuideEvent(HotelGGEventTypeEnum::GuestArriveFountain, guest_.ID);
                }));
}

void GuestTravel::Cooling(float seconds) {
  if (heat_ <= 0) return;
  heat_ -= seconds;
  guest_.Indicator().ShowHeat(heat_ / guest_.GroupConfig->HotDuration);
  if (heat_ > 0) return;
  guest_.Status = State::DoneFountainCooling;
  guest_.skeletonController->SetNormalEffect();
}

// Those who have cooled down stay seated until there is room at the desk.
void GuestTravel::Tick() {
  if (guest_.Status != State::DoneFountainCooling || Level().Spawner().IsReachCheckInCeiling()) return;
  guest_.IsNeedCooling = false;
  Scene().Fountain->RemoveGuest(guest_);
  Arrived();
}

void GuestTravel::ToParkingPoint() {
  carAvatar_ = GuestManager::GetViechleAvtar(guest_.GroupConfig->Id);
  guest_.Status = State::ToParking;
  TakeCarAt(eScenePointType::CarEnter);
  if (guest_.CarDriveNow) guest_.CarDriveNow->PlayMoveAinm();
  guest_.UseSpeed(SpeedType::TempSpeed, guest_.NormalSpeed * DriveIn);
  guest_.MoveTo(eScenePointType::CarStop, Then([this] { CallParkingService(); }));
}

void GuestTravel::CallParkingService() {
  guest_.UseSpeed(SpeedType::NormalSpeed);
  if (guest_.CarDriveNow) guest_.CarDriveNow->PlayStopAinm();
  const auto stop = Scene().CarStop;
  guest_.Order().Place({
      .waiting = State::CallParkingService,
      .missed = State::DriveExit,
      .icon = HotelConfigManager::Instance().GetToolsAreaIconById(stop->ID()),
      .extraPatience = stop->Patience(),
      .subject = stop->ID(),
      .serve = [this] { DoCallParkingService(); },
      .onMiss =
          [this] {
            Level().HasParkingServiceNow = guest_.IsNeedCheckIn = guest_.IsNeedCooling = false;
            Level().ChangeRemainGuestCount(-1);
          },
      .afterAnger =
          [this, stop] {
            stop->RemoveGuest(guest_);
            DriveExit();
          },
  });
  stop->TryAddGuest(guest_);
  EventDispatcher::DispatchEvent(Events::GUEST_CALL_SPECIAL_SERVICE, stop->ID(), Ref(&guest_));
  SendGuideEvent(HotelGGEventTypeEnum::GuestArrivePark, guest_.ID);
}

void GuestTravel::DoCallParkingService() {
  HotelGuestComponent& stop = *Scene().CarStop;
  guest_.Order().Pay(Bill::At(State::DoneParkingService, stop));
  Level().HasParkingServiceNow = false;
  if (guest_.CarDriveNow) Level().GuestHandoverCar(guest_.CarDriveNow);
  guest_.SetPoint(stop.PointNodeID());
  stop.RemoveGuest(guest_);
  Arrived();
}

void GuestTravel::TakeCarAt(eScenePointType point) {
  guest_.SetPoint(Scene().GetKeyPoint(point));
  if (const auto car = HotelCar::Create(carAvatar_)) car->GuestDrive(guest_);
  guest_.PlayAnimation(guest_.GetIdleAniName());
}

// --- Going

void GuestTravel::ToExitPoint() {
  if (ClientMgr::Instance().CurActivityMapType() == ActivityMapType::Sakura) return GotoTakeTaxi();
  guest_.Status = forced_ ? State::ForceExiting : State::Exiting;
  if (guest_.IsDriveGuest) {
    guest_.MoveTo(eScenePointType::BackDoorIn, Then([this] {
                    TakeCarAt(eScenePointType::CarInside);
                    DriveExit();
                  }));
  } else {
    guest_.MoveTo(eScenePointType::GuestExit, Then([this] { AtExit(); }));
  }
}

void GuestTravel::ForceToExitPoint() {
  guest_.Order().patience.Stop();
  guest_.Indicator().Hide();
  guest_.Indicator().ShowHeat(heat_ = 0);
  guest_.SetPause(false);
  if (guest_.IsExitHotelStatue() || std::exchange(forced_, true)) return;
  if (comingUp_) return;  // they turn round at the top
  guest_.StopAllAsynAction();
  if (guest_.CarDriveNow) return DriveExit();

  if (guest_.Status == State::WaitCheckIn || guest_.Status == State::WaitCheckOut)
    Level().Desk().OnGuestLeaveReception(guest_);
  if (guest_.Status == State::InRoom || guest_.Status == State::CallService || guest_.Status == State::DoneService)
    guest_.Stay().Vacate();
  if (Scene().Fountain) Scene().Fountain->RemoveGuest(guest_);
  guest_.Find("Food")->SetActive(false);
  ToExitPoint();
}

void GuestTravel::AtExit() {
  const ClientMgr& hotel = ClientMgr::Instance();
  if (hotel.hotelCableCar) {
    guest_.Status = State::WaitCableCar;
    if (hotel.hotelCableCar->CanGetOnNow()) hotel.hotelCableCar->SetGuest(guest_);
  } else if (hotel.hotelElevator) {
    hotel.hotelElevator->TryAddDownGuest(guest_, {&guest_, &Guest::Exit});
  } else {
    guest_.Exit();
  }
}

void GuestTravel::GotoTakeTaxi() {
  guest_.Status = State::WaitTaxi;
  guest_.MoveTo(eScenePointType::GuestWaitTaxi, Then([this] { HotelTaxi::OnGuestArrivedTaxiStopPoint(guest_); }));
}

void GuestTravel::DriveExit() {
  const float speed = guest_.NormalSpeed * GameRandom().Float(DriveOutLeast, DriveOutMost);
  guest_.Status = State::DriveExit;
  guest_.UseSpeed(SpeedType::TempSpeed, speed);
  Scene().CarStop->OpenCarGate(WayToGate / speed + GateSeconds);
  After(EngineSeconds, [this] {
    if (guest_.CarDriveNow) guest_.CarDriveNow->PlayMoveAinm();
    guest_.MoveTo(eScenePointType::CarExit, {&guest_, &Guest::Exit});
  });
}

}  // namespace larkmoor
