/*
 * Ties a car to whoever drives it: the car's object becomes a child of the driver's, so it moves
 * along without any steering of its own. GuestDrive seats the guest, HandOver passes the car to an
 * employee, and Parked destroys it and sends the employee back in. Both ways of getting a driver
 * go through Seat, which keeps driver_ and the driver's CarDriveNow pointing at each other.
 */
#include "game/hotel/actors/HotelCar.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "game/core/Format.h"
#include "game/hotel/actors/Employee.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr float LongestWayBack = 1.5f;  // seconds, after which the driver takes taps again

}  // namespace

Ref<HotelCar> HotelCar::Create(const std::string& avatar) {
  const auto car = Build(Format("VexloMaps/Map{0}/{1}", ClientMgr::Instance().CurMapId(), avatar));
  return car ? car->Add<HotelCar>() : nullptr;
}

void HotelCar::GuestDrive(Guest& guest) {
  Object().SetName(Format("GuestCar_{0}", guest.ID));
  Seat(guest);
}

void HotelCar::HandOver(Employee& employee) {
  employee.IsInService = true;
  employee.StopWalking();
  employee.SetPoint(Character::MapBaseController().GetKeyPoint(eScenePointType::CarStop));
  Seat(employee);
}

void HotelCar::Seat(Character& driver) {
  // The former driver must let go first, or two characters would claim this car.
  if (driver_) driver_->CarDriveNow = nullptr;
  driver_ = &driver;
  driver.CarDriveNow = this;
  Object().SetParent(driver.Object());
  Object().SetLocalPosition({});
  FollowDriver();
}

void HotelCar::Parked() {
  // Read before the car is destroyed; a guest as driver gives null, and nobody has to come back.
  const auto employee = driver_.As<Employee>();
  Object().Destroy();
  if (!employee) return;
  // Whichever comes first; the other one mustn't end the service for a later car.
  const Callback<> release(employee.Get(), [employee] {
    // Walk done after 1 second, new car at 1.2: the call at 1.5 finds CarDriveNow set and changes
    // nothing.
    if (!employee->CarDriveNow) employee->IsInService = false;
  });
  employee->SetPoint(Character::MapBaseController().GetKeyPoint(eScenePointType::BackDoorIn));
  employee->MoveTo(eScenePointType::BackDoorOut, release, true);
  employee->DelayedCall(LongestWayBack, release);
}

void HotelCar::PlayMoveAinm() {
  if (const auto wheels = Get<Animator>()) wheels->Play("go");
}

void HotelCar::PlayStopAinm() {
  if (const auto wheels = Get<Animator>()) wheels->Play("stop");
}

void HotelCar::SetPause(bool paused) {
  if (const auto wheels = Get<Animator>()) wheels->speed = paused ? 0 : 1;
}

void HotelCar::FollowDriver() {
  Object().SetScale({driver_->FacesRight() ? -1.f : 1.f, 1});  // cars are drawn looking to the left
  // With the driver at order 10, "Back" gets 9 and "Root" 11.
  for (const auto& [name, distance] : {std::pair{"Back", -1}, {"Root", 1}}) {
    const auto part = Find(name);
    if (!part) continue;
    const auto canvas = part->GetOrAdd<Canvas>();
    canvas->ownOrder = true;
    canvas->order = driver_->SortingOrder() + distance;
  }
}

}  // namespace larkmoor
