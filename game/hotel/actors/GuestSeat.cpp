#include "game/hotel/actors/GuestSeat.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "game/core/Format.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/NeedsIndicator.h"
#include "game/hotel/facilities/HotelRestZoneComponent.h"
#include "game/hotel/facilities/LoverComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/hotel/windows/RavadIvodUIController.h"

namespace larkmoor {
namespace {

constexpr float HeartsOnArrivalSeconds = 2;

}  // namespace

template <class Zone>
Ref<Zone> GuestSeat::Enter() {
  EventDispatcher::DispatchEvent(Events::GUEST_ENTER, Ref(&guest_));
  guest_.Status = State::GoToCheckIn;
  zone_ = Scene().GetComponentByAreaID(guest_.SpecialTimeline->Destination);
  const auto zone = zone_.As<Zone>();
  if (!zone) Log::Error(Format("area {0} is no place for this special guest", guest_.SpecialTimeline->Destination));
  return zone;
}

void GuestSeat::EnterToRestZone() {
  const auto zone = Enter<HotelRestZoneComponent>();
  if (!zone) return;
  guest_.MoveTo(eScenePointType::RestZone, Then([this, zone] {
                  zone->SetGuest(&guest_);
                  Sit(State::InRestZone);
                  guest_.Turn(guest_.Object().LocalPosition().x < 0);
                  EventDispatcher::DispatchEvent(Events::GUEST_ARRIVED_REST_ZONE, Ref(&guest_));
                }));
}

void GuestSeat::EnterToLoverZone() {
  const auto table = Enter<LoverComponent>();
  if (!table) return;
  SetLoverEffect(true);
  guest_.MoveTo(*table, Then([this, table] {
    After(HeartsOnArrivalSeconds, [this] { SetLoverEffect(false); });
    table->SetGuest(guest_);
  }));
}

void GuestSeat::Tick(float seconds) {
  if (guest_.Status != State::InRestZone && guest_.Status != State::InLoverZone) return;
  const SpecialTimelineConfig& plan = *guest_.SpecialTimeline;
  time_ += seconds;
  if (next_ >= plan.OrderList.size() || (time_ < plan.OrderInterval.at(next_) && !callNow_)) return;
  time_ = 0;
  callNow_ = false;
  const int order = plan.OrderList[next_++];
  guest_.Status == State::InRestZone ? CallRestZoneService(order) : CallLoverZoneService(order);
  SendGuideEvent(HotelGGEventTypeEnum::CallRoomService);
}

void GuestSeat::SetLoverEffect(bool shown) {
  auto hearts = guest_.Object().Find("LoveEffect");
  if (!hearts) {
    hearts = Build("HotelEffects/vfx_GameIn_heart_0", &guest_.Object());
    hearts->SetName("LoveEffect");
    hearts->SetWorldPosition(guest_.NeedsIndicatorPosition());
  }
  hearts->Get<Animator>()->Play(shown ? "vfx_GameIn_heart_0_appear" : "vfx_GameIn_heart_0_disappear");
}

void GuestSeat::Sit(State state) {
  guest_.Status = state;
  const std::string& pose = guest_.SpecialTimeline->GuestAction;
  guest_.ChangeAnimation(pose.empty() ? guest_.GetIdleAniName() : pose);
}

void GuestSeat::CallRestZoneService(int itemId) {
  const HotelItemData item = guest_.NeedServiceItem = HotelItemData::Of(itemId);
  const auto sitDown = [this] { Sit(State::InRestZone); };
  guest_.Order().Place({
      .waiting = State::CallRestZoneService,
      .missed = State::DoneRestZoneService,
      .icon = item.GetSprite(true),
      .extraPatience = zone_->Patience(),
      .subject = itemId,
      .serve =
          [=, this] {
            guest_.Order().Pay(Bill::ForItem(State::DoneRestZoneService, item));
            guest_.Eat(item.GetSprite(false), Then(sitDown));
          },
      .afterAnger = sitDown,
  });
  guest_.Gesture("signal");
}

void GuestSeat::CallLoverZoneService(int orderId) {
  const auto table = zone_.As<LoverComponent>();
  const bool service = guest_.SpecialTimeline->GetSpecialOrderTypeById(orderId) == SpecialOrderType::ServiceOrder;
  guest_.NeedServiceItem = service ? HotelItemData() : HotelItemData::Of(orderId);
  guest_.NeedServiceTool = service ? HotelServiceData::Of(orderId) : HotelServiceData();
  guest_.Order().Place(
      {
          .waiting = State::CallLoverZoneService,
          .missed = State::DoneLoverZoneService,
          .icon = service ? guest_.NeedServiceTool.GetSprite() : guest_.NeedServiceItem.GetSprite(true),
          .extraPatience = table->Patience(),
          .subject = orderId,
          .love = true,
          .serve = [=, this] { DoCallLoverZoneService(*table, orderId); },
          .afterAnger = [this] { Sit(State::InLoverZone); },
      },
      {OrderAttrType::LevelRush});
  guest_.ChangeAnimation("sit_signal", false, Then([this] { guest_.ChangeAnimation("sit"); }));
  table->OnGuestCallService();
  EventDispatcher::DispatchEvent(Events::HOTEL_LOVER_CALL_ORDER, Ref(&guest_));
}

void GuestSeat::DoCallLoverZoneService(LoverComponent& table, int orderId) {
  const HotelItemData item = guest_.NeedServiceItem;
  const SpecialServiceType service = guest_.NeedServiceTool.ServiceType();
  const HotelUpgradeModel& upgrades = *ClientMgr::Instance().UpgradeModel;
  if (item) table.SetItemOnTable(item.GetSprite(false));
  guest_.Order().Pay({State::DoneLoverZoneService, upgrades.GetItemPrice(orderId)});

  const auto& hud = ClientMgr::Instance().RavadIvodUIController;
  if (hud && (item || service == SpecialServiceType::Photograph || service == SpecialServiceType::MusicalShow)) {
    const int love = upgrades.GetLoveValue(table.ID(), table.Level()) + upgrades.GetLoveValue(orderId);
    hud->FlyLovingHeart(guest_.Indicator().anchor,
                        [love] { EventDispatcher::DispatchEvent(Events::ADD_LOVE_VALUE, love); });
  }
  table.OnDoneService(guest_);
}

}  // namespace larkmoor
