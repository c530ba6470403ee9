/*
 * Carries guests in rounds: up with those from waitingUp_, out at the top, down with those from
 * waitingDown_, out at the bottom. Tour moves one waiting list into riders_ per trip, so whoever
 * enlists after that waits for the next round, and GuestOutOfElevator empties riders_ before the
 * other list takes its place. OnUpdate runs beside it, drops guests who have vanished and keeps
 * the two clocks that Tour reads.
 */
#include "game/hotel/actors/HotelElevator.h"

#include <algorithm>

#include "game/hotel/actors/Guest.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

using Point = eScenePointType;

// Seconds
constexpr float Trip = 1, FastestUp = 0.2f, HurriedDown = 0.25f;
constexpr float Doors = 0.2f, EmptyStop = 0.5f, BoardingStop = 1.2f;
constexpr float BetweenBells = 5;

int RandomInsidePoint() {
  const HotelMapBaseController& scene = Character::MapBaseController();
  std::vector<int> points;
  for (int kind = int(Point::ElvatorInside1); kind <= int(Point::ElvatorInside5); ++kind) {
    if (scene.HasKeyPoint(Point(kind))) points.push_back(scene.GetKeyPoint(Point(kind)));
  }
  // A map without inside points has them all stand at the upper stop.
  if (points.empty()) return scene.GetKeyPoint(Point::ElvatorUpPoint);
  return points[size_t(GameRandom().Int(0, int64_t(points.size())))];
}

}  // namespace

void HotelElevator::TryAddUpGuest(Guest& guest, Callback<> then) {
  Enlist(waitingUp_, guest, std::move(then));
  upGuestWaitTime_ = 0;
}

void HotelElevator::TryAddDownGuest(Guest& guest, Callback<> then) { Enlist(waitingDown_, guest, std::move(then)); }

void HotelElevator::Enlist(std::vector<Rider>& list, Guest& guest, Callback<> then) {
  // A guest who asks again is moved to the end with the new callback, so no list holds anyone
  // twice.
  std::erase_if(list, [&](const Rider& rider) { return rider.guest == &guest; });
  list.push_back({&guest, std::move(then)});
}

void HotelElevator::OnUpdate() {
  for (auto* list : {&riders_, &waitingUp_, &waitingDown_})
    std::erase_if(*list, [](const Rider& rider) { return !rider.guest; });
  untilNextBell_ -= Elapsed();
  upGuestWaitTime_ = waitingUp_.empty() ? 0 : upGuestWaitTime_ + Elapsed();
}

Routine HotelElevator::Tour() {
  PlaceAt(Point::ElvatorDownPoint);
  for (;;) {
    co_await Until{[this] { return !IsPause() && !(waitingUp_.empty() && waitingDown_.empty()); }};
    // 0.3 seconds after the latest guest came the trip takes 0.7; from 0.8 seconds on it stays at
    // 0.2. With nobody below, the clock stands at 0 and the trip takes the full second.
    const float up = std::max(Trip - upGuestWaitTime_, FastestUp);
    UpGuestsEnterElevator();
    co_await Drive(Point::ElvatorUpPoint, up);

    // An empty cabin arrives silently, and arrivals close together share one bell.
    if (!riders_.empty() && untilNextBell_ <= 0) {
      AudioManager::Instance().PlaySound("sfx_Level_Elevator");
      untilNextBell_ = BetweenBells;
    }
    Play("open");
    co_await Wait(Doors);
    GuestOutOfElevator(Point::ElvatorUpPoint);
    co_await DownGuestsEnterElevator();
    Play("close");
    co_await Wait(Doors);

    co_await Drive(Point::ElvatorDownPoint, waitingUp_.empty() ? Trip : HurriedDown);
    GuestOutOfElevator(Point::ElvatorDownPoint);
  }
}

void HotelElevator::UpGuestsEnterElevator() {
  riders_ = std::exchange(waitingUp_, {});
  for (const Rider& rider : riders_) {
    if (!rider.guest) continue;
    TakeAboard(*rider.guest, &Object());
    rider.guest->Object().SetLocalPosition({});
  }
}

// The doors stay open until all are in.
Routine HotelElevator::DownGuestsEnterElevator() {
  riders_ = std::exchange(waitingDown_, {});
  for (const Rider& rider : riders_) {
    if (rider.guest) rider.guest->MoveTo(RandomInsidePoint());
  }
  co_await Wait(riders_.empty() ? EmptyStop : BoardingStop);
  const auto walks = [](const Rider& rider) { return rider.guest && rider.guest->IsMoveing(); };
  while (std::any_of(riders_.begin(), riders_.end(), walks)) co_await NextFrame{};
  // They are taken aboard only after their walk, since the inside points belong to the map and not
  // to the cabin.
  for (const Rider& rider : riders_) {
    if (rider.guest) TakeAboard(*rider.guest, &Object());
  }
}

void HotelElevator::GuestOutOfElevator(Point stop) {
  for (const Rider& rider : std::exchange(riders_, {})) {
    if (!rider.guest) continue;
    rider.guest->SetPoint(Character::MapBaseController().GetKeyPoint(stop));
    rider.then();
  }
}

}  // namespace larkmoor
