#include "game/hotel/actors/GuestStay.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/GuestTravel.h"
#include "game/hotel/actors/GuestVisits.h"
#include "game/hotel/facilities/HotSpringComponent.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GuestManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/ReceptionDesk.h"
#include "game/hotel/level/RoomServiceGenerator.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/core/HapticsManager.h"

namespace larkmoor {
namespace {

// Seconds
constexpr float PauseLeast = 2, PauseMost = 3;  // between orders, and after the last
constexpr float NapLeast = 6, NapMost = 7;      // of a guest who orders nothing
constexpr float JoySeconds = 0.8f, HurryDelay = 0.8f;

int DeskPatience(const HotelMapBaseController& scene, std::string_view ownDesk) {
  const auto desk = scene.Reception ? scene.Reception : scene.GetComponentByName(ownDesk);
  return desk ? desk->Patience() : 0;
}

}  // namespace

void GuestStay::Init() {
  const bool wavesAreOver = !Level().IsUseTimelineConfig && RoomServiceGenerator::EnableOrderGenerator() &&
                            !Level().RoomService().IsGenerating();
  uncalled_ = guest_.TimelineInfo && !wavesAreOver ? int(guest_.TimelineInfo->RoomService.size()) : 0;
}

void GuestStay::Tick(float seconds) {
  if (guest_.Status == State::WaitCheckIn) HurrySomebodyOut(seconds);
  if (guest_.Status == State::InRoom && (Level().IsUseTimelineConfig || !RoomServiceGenerator::EnableOrderGenerator()))
    FollowOwnTimes(seconds);
}

// --- At the desk

void GuestStay::GoToDesk(State state, eScenePointType ownDesk) {
  guest_.Status = state;
  guest_.MoveTo(Level().Desk().IsCheckInReception() ? eScenePointType::ReceptionCheck : ownDesk,
                Then([this] { Level().Desk().OnGuestArrivedReception(guest_); }));
}

void GuestStay::WaitCheckIn() {
  int& type = guest_.TimelineInfo->RoomType;
  type = Level().Desk().GetRecommendRoomType(type);
  // As long as any room will do, all ask by the same plain key.
  const SpritePtr key = Level().IsEnableMatchRoom ? HotelConfigManager::Instance().GetToolsAreaIconById(type)
                                                  : HotelUtils::GetMainObjectiveSprite(eConditionType::MatchRoom);
  guest_.Order().Place({
                           .waiting = State::WaitCheckIn,
                           .missed = State::DoneCheckIn,
                           .icon = key,
                           .extraPatience = DeskPatience(Scene(), "ReceptionCheckIn"),
                           .serve = [this] { ChooseRoom(); },
                           .onMiss =
                               [this] {
                                 guest_.IsNeedCheckIn = false;
                                 Level().Desk().OnGuestLeaveReception(guest_);
                                 HotelBI::SendGameEvent(HotelEventType::GameEventCustomerLeave,
                                                        {ClientMgr::Instance().CurLevelId});
                                 EventDispatcher::DispatchEvent(Events::MISS_GUEST, guest_.ID);
                               },
                           .afterAnger = [this] { guest_.Travel().ToExitPoint(); },
                       },
                       {OrderAttrType::MoreCoin});
  SendGuideEvent(HotelGGEventTypeEnum::ArrivedCheckin, guest_.ID);
}

void GuestStay::ChooseRoom() {
  Scene().SelectGuest = &guest_;
  Scene().ShowRoomCanUse();
  guest_.ChangeAnimation("talk");
}

void GuestStay::GoToRoom(const Ref<RoomComponent>& room) {
  room_ = room;
  roomLevel_ = room->Level();
  const bool matched = Level().IsEnableMatchRoom && room->ToolId() == guest_.TimelineInfo->RoomType;
  guest_.Order().Pay({
      .served = State::DoneCheckIn,
      .prices = RoomPrices(&HotelUpgradeConfig::Cost1),
      .bonus = VipBonus() + (matched ? ClientMgr::Instance().CurMap().RoomTypePlus : 0),
      .work = "checkin",
      .matchedRoom = matched,
  });
  HapticsManager::Haptics(HapticTypes::Light);
  guest_.IsNeedCheckIn = false;
  Level().Desk().OnGuestLeaveReception(guest_);
  guest_.Visits().Pass(ServiceTriggerType::AfterCheckIn);
}

void GuestStay::WaitCheckout() {
  guest_.Order().Place({
                           .waiting = State::WaitCheckOut,
                           .missed = State::DoneCheckOut,
                           .icon = HotelUtils::GetCurCheckoutCoin(),
                           .extraPatience = DeskPatience(Scene(), "ReceptionCheckOut"),
                           .smile = true,
                           .serve = [this] { DoCheckout(); },
                           .onMiss = [this] { Level().Desk().OnGuestLeaveReception(guest_); },
                           .afterAnger = [this] { guest_.Travel().ToExitPoint(); },
                       },
                       {OrderAttrType::MoreCoin});
  SendGuideEvent(HotelGGEventTypeEnum::ArrivedCheckout, guest_.ID);
}

void GuestStay::DoCheckout() {
  if (guest_.IsVip()) ++Level().VipGuestCheckCount;
  guest_.Order().Pay({
      .served = State::DoneCheckOut,
      .prices = RoomPrices(&HotelUpgradeConfig::Cost2),
      .bonus = VipBonus(),
      .work = "checkout",
      .smile = true,
  });
  Level().Desk().OnGuestLeaveReception(guest_);
  GuestManager::PlayHappyLeaveSound(guest_.AvatarName);
  guest_.ChangeAnimation("happy", false);
  After(JoySeconds, [this] { guest_.Visits().Pass(ServiceTriggerType::AfterCheckOut); });
  SendGuideEvent(HotelGGEventTypeEnum::Checkout, guest_.ID);
}

// While the next guest finds every room taken, one who only sleeps gets up.
void GuestStay::HurrySomebodyOut(float seconds) {
  if (!ClientMgr::Instance().IsLevelOrderAccelerate || guest_.Order().UseMiniTimer()) return;
  noRoomTime_ = Scene().HasFreeOrDirtyRoom() ? 0 : noRoomTime_ + seconds;
  if (noRoomTime_ < HurryDelay) return;
  noRoomTime_ = 0;
  Scene().OneNoServiceGuestLeaveRoom();
}

// Those of the room that they asked for, at the level of the one that they got, or as near to that as it goes.
std::vector<int> GuestStay::RoomPrices(std::vector<int> HotelUpgradeConfig::*column) const {
  const auto* rows = ClientMgr::Instance().UpgradeModel->GetUpgradeLstByID(guest_.TimelineInfo->RoomType);
  if (!rows || rows->empty()) return {};
  const auto distance = [this](const HotelUpgradeConfig* row) { return std::abs(row->Level - roomLevel_); };
  const auto* nearest =
      *std::min_element(rows->begin(), rows->end(), [&](auto* a, auto* b) { return distance(a) < distance(b); });
  return nearest->*column;
}

int GuestStay::VipBonus() const { return guest_.IsVip() ? ClientMgr::Instance().CurMap().VIPCheckbouns : 0; }

// --- In the room

void GuestStay::MoveToRoomAfterCheckIn() {
  guest_.MoveTo(*room_, Then([this] { InRoom(); }));
}

void GuestStay::SetInRoom(const Ref<RoomComponent>& room) {
  room_ = room;
  roomLevel_ = room->Level();
  InRoom();
}

void GuestStay::InRoom() {
  if (const auto spring = room_->TheHotSpring; spring && spring->IsUnlock() && IsRemainServices() && !spring_)
    return Bathe(*spring);
  orderOutside_ = guest_.SortingOrder();
  if (const int inside = Scene().GetKeyLayer(eSceneLayerType::RoomInside); inside >= 0 && !spring_)
    guest_.SetSortingOrder(inside);
  Rest();
  if (!IsRemainServices()) {
    room_->ShowRest();
    const auto* easing = Level().DynamicDifficultyConfig;
    const bool eased = easing && easing->TimeRestAdjust.size() > 1;
    LeaveSoon(eased ? easing->TimeRestAdjust[0] : NapLeast, eased ? easing->TimeRestAdjust[1] : NapMost);
  }
  Level().RoomService().OnGuestEnterRoom();
  EventDispatcher::DispatchEvent(Events::GUEST_ENTER_ROOM, Ref(&guest_));
}

// Those whose room has a pool spend their stay in that.
void GuestStay::Bathe(HotSpringComponent& spring) {
  spring_ = &spring;
  spring.TheGuest = &guest_;
  guest_.MoveTo(spring, Then([this] { InRoom(); }));
}

void GuestStay::Rest() {
  guest_.Status = State::InRoom;
  room_->SetStatus(eRoomStatus::Used);
  if (spring_) {
    spring_->Status = eHotSpringStatus::Used;
    guest_.ChangeAnimation("hot_spring");
  } else {
    guest_.Hide();
  }
  mayBeCalled_ = false;
  After(GameRandom().Float(PauseLeast, PauseMost), [this] { mayBeCalled_ = true; });
}

void GuestStay::LeaveSoon(float least, float most) {
  if (Level().IsUseTimelineConfig || IsRemainServices()) return;
  After(GameRandom().Float(least, most), [this] { LeaveRoom(); });
}

void GuestStay::LeaveRoom() {
  if (guest_.Status != State::InRoom) return;
  Vacate();
  guest_.Visits().Pass(ServiceTriggerType::BeforeCheckOut);
}

void GuestStay::Vacate() {
  if (spring_) {
    spring_->TheGuest = nullptr;
    spring_->Status = eHotSpringStatus::Free;
  }
  guest_.SetSortingOrder(orderOutside_);
  guest_.Show();
  room_->HideRest();
  room_->LeaveRoom();
  guest_.Status = State::LeaveRoom;
}

// Without waves of orders each guest has times of their own. A guide's guest who begins in a room waits for its sign.
void GuestStay::FollowOwnTimes(float seconds) {
  HotelTimelineConfig& plan = *guest_.TimelineInfo;
  const bool awaitsSign = Level().IsInGuide && plan.BornType != 0 && IsRemainServices() && !callNow_;
  if (Level().IsCallingServicesReachCeiling() || awaitsSign) return;
  inRoomTime_ += seconds;
  if (inRoomTime_ >= plan.RoomStayTime) return LeaveRoom();
  for (size_t i = std::min(plan.RoomServiceInterval.size(), plan.RoomService.size()); i-- > 0;) {
    if (inRoomTime_ < plan.RoomServiceInterval[i] && !callNow_) continue;
    callNow_ = false;
    const int item = plan.RoomService[i];
    plan.RoomService.erase(plan.RoomService.begin() + ptrdiff_t(i));
    plan.RoomServiceInterval.erase(plan.RoomServiceInterval.begin() + ptrdiff_t(i));
    return CallService(item);
  }
}

bool GuestStay::CanAcceptRoomServiceNow() const {
  return mayBeCalled_ && guest_.Status == State::InRoom && IsRemainServices();
}

void GuestStay::AcceptRoomService(const GeneratorRoomServiceInfo& order) { CallService(order.ServiceId, order); }

void GuestStay::DropRoomServices() {
  if (std::exchange(uncalled_, 0) > 0 && guest_.Status == State::InRoom) LeaveSoon(PauseLeast, PauseMost);
}

void GuestStay::CallService(int itemId, std::optional<GeneratorRoomServiceInfo> generated) {
  --uncalled_;
  const HotelItemData item = guest_.NeedServiceItem = HotelItemData::Of(itemId);
  const auto finish = [this, generated] {
    room_->SetStatus(spring_ ? eRoomStatus::Used : eRoomStatus::None);
    if (!generated) return;
    Level().RoomService().OnFinishRoomService(*generated);
    EventDispatcher::DispatchEvent(Events::FINISH_ROOM_SERVICE, *generated);
  };
  const auto goBack = [this] {
    Rest();
    LeaveSoon(PauseLeast, PauseMost);
  };
  guest_.Show();
  guest_.Order().Place({
      .waiting = State::CallService,
      .missed = State::DoneService,
      .icon = item.GetSprite(true),
      .extraPatience = room_->Patience(),
      .subject = itemId,
      .serve =
          [=, this] {
            guest_.Order().Pay(Bill::ForItem(State::DoneService, item));
            finish();
            guest_.Eat(item.GetSprite(false), Then(goBack));
          },
      .onMiss = finish,
      .afterAnger = goBack,
  });
  if (spring_) {
    spring_->Status = eHotSpringStatus::Help;
  } else {
    room_->SetStatus(eRoomStatus::Help);
    guest_.Gesture("signal");
  }
  SendGuideEvent(HotelGGEventTypeEnum::CallRoomService);
}

}  // namespace larkmoor
