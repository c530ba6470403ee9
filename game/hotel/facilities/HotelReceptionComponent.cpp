/*
 * Work at a desk is looked up in a small table by the name of its object. Each entry pairs a check
 * in the level with the action it allows: CheckCanWork asks the one before work starts, WorkDone
 * runs the other when it ends.
 */
#include "game/hotel/facilities/HotelReceptionComponent.h"

#include "game/hotel/level/HotelLevelCollection.h"

namespace larkmoor {
namespace {

using Level = HotelLevelCollection;
struct Desk {
  std::string_view name;
  eCanWorkReason (Level::*canServe)() const;
  void (Level::*serve)();
};
constexpr Desk Desks[] = {{"Reception", &Level::CanCheckInOrOut, &Level::CheckInOrOut},
                          {"ReceptionCheckIn", &Level::CanCheckIn, &Level::CheckIn},
                          {"ReceptionCheckOut", &Level::CanCheckOut, &Level::CheckOut}};

const Desk* DeskNamed(std::string_view name) {
  for (const Desk& desk : Desks) {
    if (desk.name == name) return &desk;
  }
  return nullptr;
}

}  // namespace

eCanWorkReason HotelReceptionComponent::CheckCanWork(Employee* worker) {
  // A name outside the table gives NoWork. WorkDone repeats the lookup and counts on finding a
  // desk.
  const Desk* desk = DeskNamed(Object().Name());
  const eCanWorkReason reason = desk ? (LevelCollection().*desk->canServe)() : eCanWorkReason::NoWork;
  return reason == eCanWorkReason::OK ? CheckMaterial(worker) : reason;
}

void HotelReceptionComponent::WorkDone() { (LevelCollection().*DeskNamed(Object().Name())->serve)(); }

}  // namespace larkmoor
