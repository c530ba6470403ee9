/*
 * Estimates what a level can still gain by playing the time that is left to it in simulated steps,
 * several times over. Guests, cleaning jobs and attractions are routines in one list; a loop moves
 * the clock on by a fixed step and runs them. Guests walk, stand in line and ask the shared staff
 * for errands, then wait until the errand is done or their patience is gone. Payments go to
 * Takings, which counts them in the terms of the level's goal. The tries differ by their random
 * seeds, and the game's own generator is put back afterwards.
 */
#include "game/hotel/rehearsal/StillToCome.h"

#include <algorithm>
#include <array>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestSeat.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/GuestVisits.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/FountainComponent.h"
#include "game/hotel/facilities/HotelGuestComponent.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/facilities/SlotComponent.h"
#include "game/hotel/facilities/StageComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/rehearsal/RehearsalRooms.h"
#include "game/hotel/rehearsal/RehearsalStaff.h"
#include "game/hotel/rehearsal/Takings.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {
namespace {

using Moment = ServiceTriggerType;
using Side = ReceptionDesk::Side;
using State = GuestServiceState;

// Asked once in every Step by whoever waits for something.
bool StillWaits(Patience& patience) {
  // Asking also wears the patience down by one step. A second call in the same step would make it
  // run out twice as fast.
  patience.Tick(RehearsalTime::Step);
  return patience.Current() != Patience::Gone;
}

const GuestGroupConfig& GroupOf(const auto& guest) {
  return *HotelConfigManager::Instance().GetGuestGroupConfigById(guest.GroupId);
}

// The rest of a level, played in thought: everybody who is in the hotel or yet to come goes on with their stay, by the
// rules and the times of the real one. What only shows, or hardly takes time, is left out.
class Rehearsal {
 public:
  using Guests = std::vector<HotelTimelineConfig>;
  // The arguments are kept as references, and each Visitor's plan points into the list of coming
  // guests, so all three must outlive the rehearsal.
  Rehearsal(const HotelLevelCollection& level, const LevelChance& chance, const Guests& coming)
      : level_(level), chance_(chance), coming_(coming) {}
  int Gain();

 private:
  using Room = RehearsalRooms::Room;
  struct Visitor {
    const HotelTimelineConfig& plan;
    RehearsalWalker feet;
    int orders;
    Patience patience;
    int roomType = 0;  // that they have asked for
    Room* room = nullptr;
    // Prices for the end of the stay. CheckIn fixes them, or GoOn takes them from a guest who is
    // already here.
    std::vector<int> checkOut{};
  };
  struct Attraction {
    Ref<AttractionComponent> self;
    int guests = 0;
    // The rehearsal's clock starts at 0, so the time that is left is also the moment of the end: a
    // quarter of 40 seconds gives 10.
    float end = self && self->IsRunning() ? self->RemainingPart() * self->TimeLast() : 0;
  };
  void Start(Routine routine) { people_.Start(std::move(routine), nullptr); }

  Routine LetIn();
  Routine GoOn(Ref<Guest> guest);
  Routine SitAndOrder(const SpecialTimelineConfig& plan, size_t order, float sinceLast, Patience patience);
  // The visitor is taken by value and lives in this routine until the stay is over. The later
  // steps work on references to it, and the lines hold its address.
  Routine Arrive(Visitor who, float heat);
  Routine Cool(Visitor& who, float heat);
  Routine CheckIn(Visitor& who);
  Routine Stay(Visitor& who);
  Routine Eat(Visitor& who, int item);
  Routine CheckOut(Visitor& who);
  Routine Visit(Visitor& who, Ref<HotelBaseComponent> facility);

  Routine Walk(Visitor& who, int to) { return Sleep(who.feet.WalkTo(to, scene_.PointPath)); }
  Routine Sleep(float seconds) { co_await time_.Pass(seconds); }
  Routine StandInLine(Visitor& who, Side side);
  Routine AwaitStaff(Patience& patience, const HotelBaseComponent& at, int item = 0);
  Routine Clean(Room& room);
  Routine Entertain(Attraction& attraction);

  std::vector<const Visitor*>& Line(Side side) {
    return lines_[!level_.Desk().IsCheckInReception() && side == Side::Out];
  }
  int VipBonus(const Visitor& who) const { return who.plan.IsVip ? map_.VIPCheckbouns : 0; }

  const HotelLevelCollection& level_;
  const LevelChance& chance_;
  const Guests& coming_;
  GuestSpawner& spawner_ = level_.Spawner();
  const HotelMapBaseController& scene_ = *level_.SceneCtr;
  const HotelWorldMapConfig& map_ = ClientMgr::Instance().CurMap();
  const HotelUpgradeModel& upgrades_ = *ClientMgr::Instance().UpgradeModel;

  RehearsalTime time_;
  RehearsalStaff staff_{level_, time_};
  RehearsalRooms rooms_{level_, chance_};
  Takings takings_{level_};
  Attraction fountain_{scene_.Fountain}, stage_{scene_.Stage};
  // The pointers lead into running routines, so CheckIn and CheckOut take theirs out again on each
  // way through, also when the guest has given up.
  std::vector<const Visitor*> lines_[2];
  int checkingIn_ = 0;
  engine::Routines people_;  // the first to go, for they use all the others
};

int Rehearsal::Gain() {
  for (Room& room : rooms_.All()) {
    if (room.status == eRoomStatus::Dirty) Start(Clean(room));
  }
  for (const auto& guest : level_.CurrentGuestList) {
    if (guest && !guest->IsExitHotelStatue()) Start(GoOn(guest));
  }
  for (const SpecialTimelineConfig& guest : spawner_.ComingSpecial()) {
    const Patience patience = Guest::PatienceOf(GroupOf(guest), Patience::Green);
    // The time since the spawn is negative for a guest who is yet to come. One who is due in 5
    // seconds passes -5, which makes the wait for the first order 5 seconds longer.
    Start(SitAndOrder(guest, 0, spawner_.SpecialTime() - guest.Spawn, patience));
  }
  Start(LetIn());
  Start(Entertain(fountain_));
  Start(Entertain(stage_));
  Start(staff_.Work(*ClientMgr::Instance().Waiter));
  Start(staff_.Work(*ClientMgr::Instance().Receptionist));

  // Special guests alone don't keep a level going.
  const bool goesOn = chance_.guests + spawner_.GuestsLeft() > 0;
  // A span rather than a time of day, since the clock starts at 0: 20 seconds left and 15 added by
  // the chance give 35, or about 350 steps.
  const float end = goesOn ? level_.LastTime + chance_.seconds : HotelLevelCollection::RunOutSeconds;
  for (; time_.now < end; time_.now += RehearsalTime::Step) {
    // Rooms move on before people, so that whoever looks for a room or an order in this step sees
    // the state of the same step.
    rooms_.Tick(RehearsalTime::Step);
    people_.Run();
  }
  return takings_.Gain();
}

// --- Who comes, and who is here

Routine Rehearsal::LetIn() {
  int cars = spawner_.MostCars(level_.LastTime + chance_.seconds);
  // Intervals add up from the start and not from the last arrival. With intervals of 3 the guests
  // are due at 3, 6 and 9; if the first gets in at 10, the others wait for room alone.
  float due = 0;  // their time comes also while the hotel is full
  for (const HotelTimelineConfig& guest : coming_) {
    const GuestGroupConfig& group = GroupOf(guest);
    const float heat = scene_.Fountain ? group.HotDuration : 0;
    due += guest.SpawnInterval;
    co_await Until{[&] {
      if (time_.now < due) return false;
      // Guests who need cooling go to the fountain first, so its ceiling holds them back here. The
      // limit at the desk meets them later, in Cool.
      return heat > 0 ? fountain_.guests < GuestSpawner::FountainCeiling : checkingIn_ < spawner_.CheckInLimit();
    }};
    Visitor who{guest,
                {group.MoveSpeed, scene_.GetKeyPoint(eScenePointType::GuestEnter)},
                int(guest.RoomService.size()),
                Guest::PatienceOf(group, guest.PatiencePhase)};
    // The first guests to be let in are the ones who come by car, and they pay for the car stop
    // before their walk begins.
    if (cars-- > 0) takings_.PayOrder(who.patience, Bill::At({}, *scene_.CarStop).prices);
    Start(Arrive(std::move(who), heat));
  }
}

Routine Rehearsal::GoOn(Ref<Guest> guest) {
  // A copy, so that nothing played here wears down the patience of the real guest.
  Patience patience = guest->Order().patience;
  const bool missed = patience.Current() == Patience::Gone;
  if (chance_.guests == 0) patience.Breathe();  // as any pardon lets them
  if (chance_.soothes) patience.Refill();
  // PayOrder hands out the extra coins by a count and doesn't know which order carries them. An
  // order that is already waiting with them therefore raises the count by one.
  if (patience.Running() && guest->Order().Has(OrderAttrType::MoreCoin)) takings_.OrderBringsMore();

  if (guest->IsSpecialGuest()) {
    const SpecialTimelineConfig& plan = *guest->SpecialTimeline;
    const bool calls = guest->Status == State::CallRestZoneService || guest->Status == State::CallLoverZoneService;
    const size_t order = guest->Seat().Ordered() - calls;
    // A guest who is calling has that order counted already, so it is taken back by one: with 3
    // ordered, index 2 is played again. Passing its whole interval as time gone by makes the wait
    // 0, and the staff are asked at once.
    co_await SitAndOrder(plan, order, calls ? plan.OrderInterval[order] : guest->Seat().SinceLastOrder(), patience);
    co_return;
  }

  // More guests begin new waves of orders, in which those who are here have no part.
  Visitor who{*guest->TimelineInfo,
              {guest->NormalSpeed, guest->CurrentPoint},
              chance_.guests > 0 ? 0 : guest->Stay().Uncalled(),
              patience};
  if (guest->IsNeedCheckIn) {
    if (missed && guest->Status == State::DoneCheckIn) co_return;
    if (guest->CarDriveNow) takings_.PayOrder(who.patience, Bill::At({}, *scene_.CarStop).prices);
    // Someone at the desk has named a type already. With it set, CheckIn doesn't ask for another.
    if (guest->Status == State::WaitCheckIn) who.roomType = who.plan.RoomType;
    co_await Arrive(std::move(who), guest->IsNeedCooling ? guest->GroupConfig->HotDuration : 0);
    co_return;
  }

  const auto facility = guest->Visits().Ahead();
  who.room = rooms_.Of(guest);
  who.checkOut = guest->Stay().CheckOutPrices();
  if (who.room) {
    if (guest->Status == State::CallService) {
      // The order that is being called is played here by itself, because who.orders feeds only the
      // loop in Stay. It is served even when new guests have set that count to 0.
      const int item = guest->NeedServiceItem.Id();
      co_await Eat(who, item);
      rooms_.OnServed({0, item});
    } else if (guest->Status != State::InRoom && guest->Status != State::DoneService) {
      // Whoever has a room but is neither in it nor calling from it finishes the visit first and
      // then walks back.
      co_await Visit(who, facility);
      co_await Walk(who, who.room->self->PointNodeID());
    }
    co_await Stay(who);
  } else if (guest->Status == State::DoneCheckOut) {
    if (!missed) co_await Visit(who, GuestVisits::Due(who.plan, Moment::AfterCheckOut));
  } else if (guest->Visits().Moment() != Moment::BeforeCheckIn) {
    co_await Visit(who, facility);
    // Only a visit before check-out leads on to the desk. After another one this guest has no
    // further part.
    if (guest->Visits().Moment() == Moment::BeforeCheckOut) co_await CheckOut(who);
  }
}

Routine Rehearsal::SitAndOrder(const SpecialTimelineConfig& plan, size_t order, float sinceLast, Patience patience) {
  const auto seat = scene_.GetComponentByAreaID(plan.Destination);
  const bool loves = plan.GuestType == SpecialTimelineConfig::Lover;
  // Without a seat nothing is played.
  for (; seat && order < plan.OrderList.size(); ++order) {
    const int id = plan.OrderList[order];
    const bool service = plan.GetSpecialOrderTypeById(id) == SpecialOrderType::ServiceOrder;
    // The time that has already gone by counts once. With an interval of 8 and 3 seconds gone, the
    // first wait is 5; from then on the intervals are whole.
    co_await time_.Pass(plan.OrderInterval[order] - std::exchange(sinceLast, 0));
    co_await AwaitStaff(patience, *seat, service ? 0 : id);
    // A missed order brings no coins and no love, but the guest goes on to the next one.
    if (patience.Current() == Patience::Gone) continue;
    takings_.PayOrder(patience, upgrades_.GetItemPrice(id));
    if (loves) takings_.AddLove(upgrades_.GetLoveValue(seat->ID(), seat->Level()) + upgrades_.GetLoveValue(id));
    if (!loves) co_await time_.Pass(Guest::EatSeconds);
  }
}

// --- A guest's stay

Routine Rehearsal::Arrive(Visitor who, float heat) {
  if (heat > 0) co_await Cool(who, heat);
  // LetIn and Cool compare this count with the limit. It covers the walk to the desk, the line and
  // the wait for a room, and must fall again also when no room was found.
  ++checkingIn_;
  co_await CheckIn(who);
  --checkingIn_;
  // No room means that the patience ran out at the desk, and the stay ends here.
  if (!who.room) co_return;
  co_await Visit(who, GuestVisits::Due(who.plan, Moment::AfterCheckIn));
  co_await Walk(who, who.room->self->PointNodeID());
  co_await Stay(who);
}

Routine Rehearsal::Cool(Visitor& who, float heat) {
  co_await Walk(who, fountain_.self->PointNodeID());
  ++fountain_.guests;
  co_await Until{[&] {
    // Heat falls only while the fountain runs. A heat of 6 takes about 60 such steps, and pauses
    // between two runs add to the wait.
    if (time_.now < fountain_.end) heat -= RehearsalTime::Step;
    // A guest who has cooled down keeps the place in the fountain until there is room at the desk,
    // which in turn holds back those who are still to come.
    return heat <= 0 && checkingIn_ < spawner_.CheckInLimit();
  }};
  --fountain_.guests;
}

// The room that was asked for is worth a short wait where it counts.
Routine Rehearsal::CheckIn(Visitor& who) {
  co_await Walk(who, scene_.GetKeyPoint(level_.Desk().IsCheckInReception() ? eScenePointType::ReceptionCheck
                                                                           : eScenePointType::CheckIn));
  // Either branch tells rooms_ about the type once, and LeaveLine below takes it back, with or
  // without a room.
  if (who.roomType) {
    rooms_.AskedBefore(who.roomType);
  } else {
    who.roomType = rooms_.AskForType(who.plan.RoomType);
  }
  co_await StandInLine(who, Side::In);
  const bool counts = level_.CompleteCondition == eConditionType::MatchRoom;
  co_await Until{[&] {
    // Patience comes first, so that it runs on while no room is free. When it is gone the wait
    // ends with no room set, and that is how the code below and Arrive know of it.
    if (!StillWaits(who.patience)) return true;
    // If matching rooms are the goal, another type will do only once the patience is down to Red.
    // For other goals it will do at once.
    who.room = rooms_.Free(who.roomType, !counts || who.patience.Current() == Patience::Red);
    return bool(who.room);
  }};
  // The guest has kept the front of the line while waiting for a room. Only now can the next one
  // move up.
  std::erase(Line(Side::In), &who);
  rooms_.LeaveLine(who.roomType);
  if (!who.room) co_return;

  // Nothing is awaited between finding the room and this line, so no other routine can take the
  // same room.
  who.room->status = eRoomStatus::Used;
  const int level = who.room->self->Level();
  const bool matched = level_.IsEnableMatchRoom && who.room->self->ToolId() == who.roomType;
  // Prices go by the type that was asked for and the level of the room that was given. Whoever
  // asks for type 2 and gets a room of type 3 pays for type 2, without the bonus for a match.
  who.checkOut = GuestStay::RoomPrices(who.roomType, level, &HotelUpgradeConfig::Cost2);
  takings_.Pay(who.patience, {.prices = GuestStay::RoomPrices(who.roomType, level, &HotelUpgradeConfig::Cost1),
                              .bonus = VipBonus(who) + (matched ? map_.RoomTypePlus : 0),
                              .matchedRoom = matched});
}

Routine Rehearsal::Stay(Visitor& who) {
  rooms_.OnGuestEnters();
  // The last rest before leaving is a Nap for those who order nothing, and a Pause once the loop
  // has been entered.
  float rest = GuestStay::Nap;
  for (; who.orders > 0 && rooms_.WillOrder(); --who.orders) {
    rest = GuestStay::Pause;
    co_await time_.Pass(rest);
    RehearsalRooms::Order order;
    co_await rooms_.AwaitOrder(order);
    // The wait can also end without an order, and then there are no more for this guest.
    if (!order) break;
    co_await Eat(who, order->ServiceId);
    rooms_.OnServed(*order);
  }
  // Set before the last rest, so that the room is known to come free while its guest is still in
  // it. Clean takes the mark back.
  who.room->soonFree = true;
  co_await time_.Pass(rest);
  // Started and not awaited: the cleaning goes on beside the guest's way out. The visitor gives up
  // the room in the same step.
  Start(Clean(*std::exchange(who.room, nullptr)));
  co_await Visit(who, GuestVisits::Due(who.plan, Moment::BeforeCheckOut));
  co_await CheckOut(who);
}

Routine Rehearsal::Eat(Visitor& who, int item) {
  co_await AwaitStaff(who.patience, *who.room->self, item);
  if (who.patience.Current() != Patience::Gone) takings_.PayOrder(who.patience, upgrades_.GetItemPrice(item));
  // The time passes also for an order that was missed, though it brings nothing.
  co_await time_.Pass(Guest::EatSeconds);
}

Routine Rehearsal::CheckOut(Visitor& who) {
  co_await Walk(who, scene_.GetKeyPoint(level_.Desk().IsCheckInReception() ? eScenePointType::ReceptionCheck
                                                                           : eScenePointType::CheckOut));
  co_await StandInLine(who, Side::Out);
  // The guest is still in the line when StandInLine returns, and has to leave it before the
  // visitor is gone.
  std::erase(Line(Side::Out), &who);
  if (who.patience.Current() == Patience::Gone) co_return;
  // The only bill with a smile, so satisfaction is counted at check-out and nowhere else.
  takings_.Pay(who.patience, {.prices = who.checkOut, .bonus = VipBonus(who), .smile = true});
  co_await Visit(who, GuestVisits::Due(who.plan, Moment::AfterCheckOut));
}

Routine Rehearsal::Visit(Visitor& who, Ref<HotelBaseComponent> facility) {
  if (!facility) co_return;
  co_await Walk(who, facility->PointNodeID());
  const std::vector<int> prices = Bill::At({}, *facility).prices;
  if (facility == scene_.Stage) {
    // This count is what Entertain waits for. If no show is running, the guest's presence brings
    // the staff to start one; if one is, the guest goes straight in.
    ++stage_.guests;
    co_await Until{[&] { return time_.now < stage_.end; }};
    --stage_.guests;
    takings_.PayCoins(prices.empty() ? 0 : prices.front());
    co_return;
  }
  const bool plays = bool(facility.As<SlotComponent>());
  // Each game at a slot machine needs the staff again, is paid for and takes its time. Other
  // facilities are served once.
  for (int times = plays ? who.plan.SlotCount : 1; times > 0; --times) {
    co_await AwaitStaff(who.patience, *facility);
    if (who.patience.Current() == Patience::Gone) co_return;
    takings_.PayOrder(who.patience, prices);
    if (plays) co_await time_.Pass(facility->TimeLast());
  }
}

// --- The hotel

// Until they have been served there, or give up. They still stand there then.
Routine Rehearsal::StandInLine(Visitor& who, Side side) {
  Line(side).push_back(&who);
  const auto desk = level_.Desk().Place(side);
  // Without a desk nobody has to wait, and the caller goes on at once.
  if (!desk) co_return;
  // Someone who is waiting already keeps the patience that is left. It also runs on from the line
  // into the service at the desk.
  if (!who.patience.Running()) who.patience.Start(float(desk->Patience()));
  // StillWaits stands first so that it is asked in each step, whoever is at the front.
  co_await Until{[&] { return !StillWaits(who.patience) || Line(side).front() == &who; }};
  if (who.patience.Current() != Patience::Gone) co_await AwaitStaff(who.patience, *desk);
}

Routine Rehearsal::AwaitStaff(Patience& patience, const HotelBaseComponent& at, int item) {
  if (!patience.Running()) patience.Start(float(at.Patience()));
  auto& errand = staff_.Ask({at, item, upgrades_.GetTimeCost(at.ID()), [&patience] { return &patience; }});
  co_await Until{[&] { return errand.done || !StillWaits(patience); }};
  // Set also when the guest gives up, which tells the staff that the errand is no longer wanted.
  // Its callback refers to a patience that may not live much longer.
  errand.done = true;
}

// The more urgent, the longer somebody has waited for a room.
Routine Rehearsal::Clean(Room& room) {
  room.status = eRoomStatus::Dirty;
  room.soonFree = false;
  const auto& needs = room.self->ItemNeed();
  // A room that needs nothing gets an empty item and takes 0 seconds to clean.
  const HotelItemData broom = needs.empty() ? HotelItemData{} : needs.front();
  // The callback is asked anew each time, so the urgency follows the line. It lends the room the
  // patience of the first in line, or none while nobody waits or another room is free.
  auto& errand = staff_.Ask({*room.self, broom.Id(), broom ? broom.upgradeCfg->TimeClean : 0, [this] {
                               const auto& line = Line(Side::In);
                               return line.empty() || rooms_.AnyFree() ? nullptr : &line.front()->patience;
                             }});
  co_await Until{[&] { return errand.done; }};
  room.status = eRoomStatus::Free;
}

Routine Rehearsal::Entertain(Attraction& attraction) {
  const auto& self = attraction.self;
  while (self && self->IsUnlock()) {
    // A new round needs both an audience and the end of the last one. Guests who come during a
    // show don't make it start again.
    co_await Until{[&] { return attraction.guests > 0 && time_.now >= attraction.end; }};
    auto& errand = staff_.Ask({*self, 0, upgrades_.GetTimeCost(self->ID())});
    co_await Until{[&] { return errand.done; }};
    // Counted from the moment the staff are done: finished at 12 with a length of 30, it runs
    // until 42.
    attraction.end = time_.now + self->TimeLast();
  }
}

}  // namespace

// Asked twice at the same moment, it says the same.
int StillToCome(const HotelLevelCollection& level, const LevelChance& chance) {
  constexpr size_t Tries = 16, Lucky = 4;
  const engine::Random now = GameRandom();
  // The seeds are drawn from a copy of the generator, so the same state gives the same 16 seeds
  // and the same answer.
  engine::Random luck = now;
  const auto coming = level.Spawner().Coming(chance.guests);
  std::array<int, Tries> gains;
  for (int& gain : gains) {
    GameRandom().Seed(luck.Bits());
    gain = Rehearsal(level, chance, coming).Gain();
  }
  // The real game draws its next numbers as if the rehearsal had not taken place.
  GameRandom() = now;
  std::ranges::sort(gains, std::greater());
  // Sorted from the highest down, the fourth of 16 gains is one that at least 4 tries have
  // reached.
  return gains[Lucky - 1];
}

}  // namespace larkmoor
