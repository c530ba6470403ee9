/*
 * Works out how long the staff would take over their errands. Ask puts an errand on the list, and
 * for each employee Work runs without end: it takes the most urgent one, adds up the ways and the
 * making, lets that time pass and marks it done. Fetch, SourceOf and IsOnTheWay do the reckoning
 * for what has to be brought. Work keeps pointers to errands while it waits, so errands_ must not
 * move its elements.
 */
#include "game/hotel/rehearsal/RehearsalStaff.h"

#include <algorithm>

#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {
namespace {

// Who has lost some patience can wait for those who still have all of theirs, but not until it is gone.
float Urgency(const RehearsalStaff::Errand& errand) {
  // The lowest number goes first. Past green, 1.5 left becomes 5.5, but 0.4 stays 0.4 and jumps
  // ahead; an errand without patience counts as 9.
  constexpr float AlmostGone = 0.5f, AfterTheGreen = 4, CanWait = 9;
  const Patience* patience = errand.patience ? errand.patience() : nullptr;
  if (!patience) return CanWait;
  const float left = float(patience->Current()) + patience->Left();
  return patience->Current() != Patience::Green && left > AlmostGone ? left + AfterTheGreen : left;
}

}  // namespace

float RehearsalWalker::WalkTo(int point, const PointNodeParent& paths) {
  // Moves the walker and measures from where it stood before, so calls have to follow the order of
  // the walk.
  return paths.GetPathLength(std::exchange(place, point), point) / speed;
}

RehearsalStaff::RehearsalStaff(const HotelLevelCollection& level, const RehearsalTime& time)
    : level_(level), time_(time) {
  // Starts with what the real waiter carries, one entry for each hand.
  for (const HandType hand : {HandType::LeftHand, HandType::RithtHand})
    held_.push_back(ClientMgr::Instance().Waiter->InHand(hand).Id());
}

// Among equals, chance decides.
RehearsalStaff::Errand& RehearsalStaff::Ask(Errand errand) {
  // Drawn once and kept, so that the order doesn't change each time Next looks at the list.
  errand.whim = GameRandom().Float(0, 0.01f);
  return errands_.emplace_back(std::move(errand));
}

RehearsalStaff::Errand* RehearsalStaff::Next(const Employee& one, bool brings) {
  // The pairs compare by urgency first. With nothing to do, the pointer stays null and Work goes
  // on waiting.
  std::pair<float, Errand*> next{1e9f, nullptr};
  for (Errand& errand : errands_) {
    if (errand.taken || errand.done || errand.at.WorkerType() != one.EType || (brings && !errand.item)) continue;
    next = std::min(next, {Urgency(errand) + errand.whim, &errand});
  }
  return next.second;
}

Routine RehearsalStaff::Work(const Employee& one) {
  RehearsalWalker self{one.NormalSpeed, one.CurrentPoint};
  for (;;) {
    Errand* first = nullptr;
    co_await Until{[&] { return (first = Next(one)); }};
    // Taken before any time passes, or a colleague would choose the same errand.
    first->taken = true;
    float seconds = Fetch(first->item, first->at.PointNodeID(), self);
    Errand* second = first->item ? Next(one, true) : nullptr;
    // Asked after the first item is fetched, so the way is measured from where that was picked up.
    if (second && !IsOnTheWay(*second, self.place, first->at.PointNodeID())) second = nullptr;
    if (second) {
      second->taken = true;
      seconds += Fetch(second->item, second->at.PointNodeID(), self);
    }
    for (Errand* errand : {first, second}) {
      // The second may have been settled elsewhere while the first was being delivered.
      if (!errand || errand->done) continue;
      seconds += self.WalkTo(errand->at.PointNodeID(), level_.SceneCtr->PointPath);
      // Fetching 3, walking 2 and an errand of 1 at factor 1 pass as 6 seconds. The sum is then 0
      // again, so the second errand adds just its own walk and work.
      co_await time_.Pass(std::exchange(seconds, 0) + errand->seconds * errand->at.WorkFactor());
      errand->done = true;
    }
  }
}

Ref<HotelBaseComponent> RehearsalStaff::SourceOf(int item, int near) const {
  const PointNodeParent& paths = level_.SceneCtr->PointPath;
  std::pair<float, Ref<HotelBaseComponent>> nearest{1e9f, nullptr};
  for (const auto& maker : level_.SceneCtr->HotelComponents) {
    if (!maker->IsUnlock() || !maker->Makes(item)) continue;
    // Near is where the item is needed, not where the waiter stands.
    if (const float way = paths.GetPathLength(maker->PointNodeID(), near); way < nearest.first) nearest = {way, maker};
  }
  return nearest.second;
}

// Whether a waiter with a free hand may as well fetch it first.
bool RehearsalStaff::IsOnTheWay(const Errand& errand, int from, int to) const {
  const PointNodeParent& paths = level_.SceneCtr->PointPath;
  const auto source = SourceOf(errand.item, errand.at.PointNodeID());
  // A source 4 away is worth the stop if the goal is 6 away, but not if the source is 7 away.
  return source && paths.GetPathLength(from, source->PointNodeID()) <= paths.GetPathLength(from, to);
}

// The seconds until he has it, with all that it is made of.
float RehearsalStaff::Fetch(int item, int near, RehearsalWalker& waiter) {
  if (!item) return 0;
  // An item in hand costs no time and is used up, so that it can't serve a second errand.
  if (const auto held = std::ranges::find(held_, item); held != held_.end()) {
    *held = 0;
    return 0;
  }
  const auto maker = SourceOf(item, near);
  // Nobody makes it, so it adds no time and the waiter stays where he is.
  if (!maker) return 0;
  float seconds = 0;
  // The ingredient is fetched first, from the source nearest to this maker, and the walk below
  // starts from there.
  if (!maker->ItemNeed().empty() && !maker->MaterialSource())
    seconds += Fetch(maker->ItemNeed().front().Id(), maker->PointNodeID(), waiter);
  seconds += waiter.WalkTo(maker->PointNodeID(), level_.SceneCtr->PointPath);
  // A maker that works by itself costs just the walk; others add their time at the present
  // upgrade.
  if (maker->IsAutoWork()) return seconds;
  return seconds + ClientMgr::Instance().UpgradeModel->GetTimeCost(maker->ID()) * maker->WorkFactor();
}

}  // namespace larkmoor
