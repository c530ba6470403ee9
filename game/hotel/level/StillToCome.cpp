/*
 * Plays each guest's remaining stay forward on a clock of its own and adds up what they would
 * bring towards the level's goal. The constructor gathers the rooms and the dearest prices; Gain
 * then follows the guests who are here, and after them those to come. The steps call one another,
 * from CheckIn to Stay to CheckOut, and every payment passes through Pay or PayCoins, which leave
 * out what falls after end_. Guests share the free times of the rooms and the stock of orders with
 * extra coins, so the order in which they are followed matters.
 */
#include "game/hotel/level/StillToCome.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestSeat.h"
#include "game/hotel/actors/GuestStay.h"
#include "game/hotel/actors/GuestVisits.h"
#include "game/hotel/facilities/HotelGuestComponent.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/facilities/SlotComponent.h"
#include "game/hotel/facilities/StageComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/level/RoomServiceGenerator.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {
namespace {

using Moment = ServiceTriggerType;
using State = GuestServiceState;
using Prices = std::vector<int>;

// Keeps the higher price mood by mood, so the result may mix several lists: {5, 3} raised by {4,
// 4, 1} becomes {5, 4, 1}.
void Raise(Prices& dearest, const Prices& prices) {
  dearest.resize(std::max(dearest.size(), prices.size()));
  for (size_t mood = 0; mood < prices.size(); ++mood) dearest[mood] = std::max(dearest[mood], prices[mood]);
}

// They wait for nothing until their next order.
void Relax(Patience& patience) {
  patience.Start(0);
  patience.Stop();
}

// The rest of a level at its best. Each guest goes through it alone: what they pay on the way adds up.
class RestOfLevel {
 public:
  RestOfLevel(const HotelLevelCollection& level, const LevelChance& chance);
  int Gain();

 private:
  struct Room {
    Ref<RoomComponent> self;
    // CheckIn picks the room with the lowest value, and Stay moves it on to when its guest leaves.
    float free = 0;  // from then on
  };
  // CheckIn, Stay and CheckOut take a copy, since their callers are done with the guest; Eat,
  // Visit and Walk take a reference, because the caller goes on from the time and place they leave
  // behind.
  struct Visitor {
    const HotelTimelineConfig& plan;
    float speed;
    int place;  // a point
    int orders;
    Prices checkOut;
    float now = 0;  // all times are seconds from the present
    Patience patience{};
  };

  void Follow(const Guest& guest);
  void FollowSeated(const SpecialTimelineConfig& plan, size_t order, float now, Patience patience = {});
  void CheckIn(Visitor who);
  void Stay(Visitor who, Room& room);
  void Eat(Visitor& who, const Prices& prices);
  void CheckOut(Visitor who);
  void Visit(Visitor& who, const Ref<HotelBaseComponent>& facility);
  void Walk(Visitor& who, int to) const;

  void Pay(float now, Patience& patience, const Bill& bill);
  void PayOrder(float now, Patience& patience, const Prices& prices);
  void PayCoins(float now, int coins);
  Room* RoomOf(const Guest& guest);
  int VipBonus(const Visitor& who) const { return who.plan.IsVip ? map_.VIPCheckbouns : 0; }

  // Members are initialised in the order they are declared: the ones below read level_, chance_
  // and scene_, so these must stay above their users.
  const HotelLevelCollection& level_;
  const LevelChance chance_;
  const HotelLevelConfig& row_ = *level_.HotelLevelConfig;
  const HotelMapBaseController& scene_ = *level_.SceneCtr;
  const HotelWorldMapConfig& map_ = ClientMgr::Instance().CurMap();
  const HotelUpgradeModel& upgrades_ = *ClientMgr::Instance().UpgradeModel;
  // Special guests alone don't keep a level going.
  const float end_ = chance_.guests + level_.Spawner().GuestsLeft() > 0 ? level_.LastTime + chance_.seconds
                                                                        : HotelLevelCollection::RunOutSeconds;
  const int desk_ = scene_.GetKeyPoint(level_.Desk().IsCheckInReception() ? eScenePointType::ReceptionCheck
                                                                          : eScenePointType::CheckIn);
  Prices checkIn_, checkOut_, dish_;
  std::vector<Room> rooms_;
  int moreCoinOrders_ = level_.RemainMoreCoinOrder;
  int gain_ = 0, love_ = 0;
};

RestOfLevel::RestOfLevel(const HotelLevelCollection& level, const LevelChance& chance)
    : level_(level), chance_(chance) {
  for (const auto& room : scene_.GetAllRooms()) {
    rooms_.push_back({room});
    for (const int type : row_.RoomType) {
      Raise(checkIn_, GuestStay::RoomPrices(type, room->Level(), &HotelUpgradeConfig::Cost1));
      Raise(checkOut_, GuestStay::RoomPrices(type, room->Level(), &HotelUpgradeConfig::Cost2));
    }
  }
  for (const int item : row_.RoomServiceItems) Raise(dish_, upgrades_.GetItemPrice(item));
}

int RestOfLevel::Gain() {
  // Those who have a room come first, for the others wait until it is free.
  for (const bool housed : {true, false}) {
    for (const auto& guest : level_.CurrentGuestList) {
      if (guest && !guest->IsExitHotelStatue() && bool(RoomOf(*guest)) == housed) Follow(*guest);
    }
  }

  GuestSpawner& spawner = level_.Spawner();
  const bool willOrder = chance_.guests > 0 || level_.RoomService().IsGenerating();
  int cars = spawner.MostCars(end_);
  float arrival = 0;
  for (const HotelTimelineConfig& guest : spawner.Coming(chance_.guests)) {
    const auto* group = HotelConfigManager::Instance().GetGuestGroupConfigById(guest.GroupId);
    arrival += guest.SpawnInterval;
    Visitor who{guest,
                group->MoveSpeed,
                scene_.GetKeyPoint(eScenePointType::GuestEnter),
                willOrder ? int(guest.RoomService.size()) : 0,
                checkOut_,
                arrival};
    if (cars-- > 0) PayOrder(who.now, who.patience, Bill::At({}, *scene_.CarStop).prices);
    CheckIn(who);
  }
  // Spawn is on the spawner's clock for special guests: 40 there, with the clock at 25, is 15
  // seconds from now. FollowSeated adds the wait before the first order.
  for (const SpecialTimelineConfig& guest : spawner.ComingSpecial())
    FollowSeated(guest, 0, guest.Spawn - spawner.SpecialTime());

  // The marks are cumulative, and only those crossed from now on pay: values of 10 and 20 put them
  // at 10 and 30, so love that goes from 5 to 15 earns the first reward alone.
  int need = 0;
  for (size_t i = 0; i < row_.LoveProcessValue.size(); ++i) {
    need += row_.LoveProcessValue[i];
    if (level_.Love < need && need <= level_.Love + love_) gain_ += row_.LoveProcessReward[i];
  }
  return gain_;
}

// --- Guests

void RestOfLevel::Follow(const Guest& guest) {
  Patience patience = guest.Order().patience;
  // Has to be read before Refill or Relax changes the patience.
  const bool missed = patience.Current() == Patience::Gone;
  if (chance_.soothes) patience.Refill();
  if (!patience.Running()) Relax(patience);
  // PayOrder adds no extra coins to an order that already waits, so those it was drawn with are
  // paid here.
  if (guest.Order().Has(OrderAttrType::MoreCoin)) PayCoins(0, map_.VIPCheckbouns);

  if (guest.IsSpecialGuest()) {
    const SpecialTimelineConfig& plan = *guest.SpecialTimeline;
    const bool calls = guest.Status == State::CallRestZoneService || guest.Status == State::CallLoverZoneService;
    // Ordered() includes the order being called for, so that one is followed again. FollowSeated
    // adds its interval first, which the negative start cancels, and it is paid at 0. Between
    // orders, 4 seconds gone of an interval of 10 leave 6.
    const size_t order = guest.Seat().Ordered() - calls;
    return FollowSeated(plan, order, calls ? -plan.OrderInterval[order] : -guest.Seat().SinceLastOrder(), patience);
  }

  // More guests begin new waves of orders, in which those who are here have no part.
  Visitor who{*guest.TimelineInfo,
              guest.NormalSpeed,
              guest.CurrentPoint,
              chance_.guests > 0 ? 0 : guest.Stay().Uncalled(),
              checkOut_,
              0,
              patience};
  const auto facility = guest.Visits().Ahead();
  if (guest.IsNeedCheckIn) {
    if (missed && guest.Status == State::DoneCheckIn) return;
    if (guest.CarDriveNow) PayOrder(0, who.patience, Bill::At({}, *scene_.CarStop).prices);
    return CheckIn(who);
  }
  who.checkOut = guest.Stay().CheckOutPrices();
  if (Room* room = RoomOf(guest)) {
    if (guest.Status == State::CallService) {
      Eat(who, upgrades_.GetItemPrice(guest.NeedServiceItem.Id()));
    } else if (guest.Status != State::InRoom && guest.Status != State::DoneService) {
      Visit(who, facility);
      Walk(who, room->self->PointNodeID());
      who.now += GuestStay::Pause;
    }
    return Stay(who, *room);
  }
  // Those without a room who have checked out can only pay for a visit due after that, and not if
  // their patience ran out. A visit before the check-out leaves the check-out itself to be paid
  // too.
  if (guest.Status == State::DoneCheckOut && !missed) Visit(who, GuestVisits::Due(who.plan, Moment::AfterCheckOut));
  if (guest.Status == State::DoneCheckOut || guest.Visits().Moment() == Moment::BeforeCheckIn) return;
  Visit(who, facility);
  if (guest.Visits().Moment() == Moment::BeforeCheckOut) CheckOut(who);
}

// Each order comes its own interval after the one before: intervals of 5 and 8 from a start at -2
// give 3 and 11.
void RestOfLevel::FollowSeated(const SpecialTimelineConfig& plan, size_t order, float now, Patience patience) {
  for (; order < plan.OrderList.size(); ++order) {
    const int id = plan.OrderList[order];
    now += plan.OrderInterval[order];
    PayOrder(now, patience, upgrades_.GetItemPrice(id));
    if (const auto& table = scene_.LoverTable; table && plan.GuestType == SpecialTimelineConfig::Lover && now <= end_)
      love_ += upgrades_.GetLoveValue(table->ID(), table->Level()) + upgrades_.GetLoveValue(id);
  }
}

void RestOfLevel::CheckIn(Visitor who) {
  if (rooms_.empty()) return;
  Room& room = *std::ranges::min_element(rooms_, {}, &Room::free);
  Walk(who, desk_);
  // They pay once the room is free: at the desk at 9, with the room free from 12, they pay at 12.
  // As room is a reference, the next guest sees the time that Stay writes to it.
  who.now = std::max(who.now, room.free);
  const bool matched = level_.IsEnableMatchRoom;
  Pay(who.now, who.patience,
      {.prices = checkIn_, .bonus = VipBonus(who) + (matched ? map_.RoomTypePlus : 0), .matchedRoom = matched});
  Visit(who, GuestVisits::Due(who.plan, Moment::AfterCheckIn));
  Walk(who, room.self->PointNodeID());
  who.now += who.orders > 0 ? GuestStay::Pause : GuestStay::Nap;
  Stay(who, room);
}

void RestOfLevel::Stay(Visitor who, Room& room) {
  for (; who.orders > 0; --who.orders) Eat(who, dish_);
  // Set before the last visit and the check-out, because the room can take the next guest as soon
  // as this one walks out.
  room.free = who.now;
  Visit(who, GuestVisits::Due(who.plan, Moment::BeforeCheckOut));
  CheckOut(who);
}

void RestOfLevel::Eat(Visitor& who, const Prices& prices) {
  PayOrder(who.now, who.patience, prices);
  who.now += Guest::EatSeconds + GuestStay::Pause;
}

void RestOfLevel::CheckOut(Visitor who) {
  Walk(who, desk_);
  Pay(who.now, who.patience, {.prices = who.checkOut, .bonus = VipBonus(who), .smile = true});
  Visit(who, GuestVisits::Due(who.plan, Moment::AfterCheckOut));
}

// Does nothing without a facility, so callers needn't test what they pass. The stage pays its
// first price whatever the mood. A slot machine is paid SlotCount times: 3 plays of 4 seconds pay
// at 0, 4 and 8 and end at 12.
void RestOfLevel::Visit(Visitor& who, const Ref<HotelBaseComponent>& facility) {
  if (!facility) return;
  Walk(who, facility->PointNodeID());
  const Prices prices = Bill::At({}, *facility).prices;
  if (facility == scene_.Stage) return PayCoins(who.now, prices.empty() ? 0 : prices.front());
  const bool plays = bool(facility.As<SlotComponent>());
  for (int times = plays ? who.plan.SlotCount : 1; times > 0; --times) {
    PayOrder(who.now, who.patience, prices);
    if (plays) who.now += facility->TimeLast();
  }
}

void RestOfLevel::Walk(Visitor& who, int to) const {
  // The path begins where the guest stands, so legs count from index 1: lengths of 3 and 4 at
  // speed 2 take 3.5 seconds.
  const auto points = scene_.PointPath.GetPath(who.place, to);
  for (size_t i = 1; i < points.size(); ++i)
    who.now += (scene_.GetPointPosById(points[i]) - scene_.GetPointPosById(points[i - 1])).Length() / who.speed;
  who.place = to;
}

RestOfLevel::Room* RestOfLevel::RoomOf(const Guest& guest) {
  // The pointer returned stays good because rooms_ grows only in the constructor.
  const auto room = std::ranges::find_if(rooms_, [&](const Room& one) { return one.self->SomeOne == &guest; });
  return room == rooms_.end() ? nullptr : &*room;
}

// --- What they bring

void RestOfLevel::PayOrder(float now, Patience& patience, const Prices& prices) {
  const bool mayPayMore = !patience.Running();  // one that waits already has been drawn
  Pay(now, patience, {.prices = prices, .bonus = mayPayMore && moreCoinOrders_-- > 0 ? map_.VIPCheckbouns : 0});
}

void RestOfLevel::Pay(float now, Patience& patience, const Bill& bill) {
  // The mood is the number of drops in patience, read before Relax starts it anew. Beyond the list
  // the last price holds: with {9, 6, 4}, two drops or five both pay 4.
  const auto mood = size_t(patience.Drops());
  PayCoins(now, bill.bonus + (bill.prices.empty() ? 0 : bill.prices[std::min(mood, bill.prices.size() - 1)]));
  if (now <= end_) {
    if (level_.CompleteCondition == eConditionType::Like) gain_ += mood == 0;
    if (level_.CompleteCondition == eConditionType::Satisfaction) gain_ += bill.smile && patience.NeverKeptWaiting();
    if (level_.CompleteCondition == eConditionType::MatchRoom) gain_ += bill.matchedRoom;
  }
  Relax(patience);
}

void RestOfLevel::PayCoins(float now, int coins) {
  if (now <= end_ && level_.CompleteCondition == eConditionType::Money) gain_ += coins * int(level_.ExtraMoney);
}

}  // namespace

int StillToCome(const HotelLevelCollection& level, const LevelChance& chance) {
  // One object serves one call: a second Gain would add to the same gain_ and find the rooms
  // already taken up.
  return RestOfLevel(level, chance).Gain();
}

}  // namespace larkmoor
