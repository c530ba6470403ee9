#include "game/hotel/actors/Waiter.h"

#include "engine/animation/BoneFollower.h"
#include "engine/animation/FigurePlayer.h"
#include "engine/ui/Image.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/analytics/HotelBI.h"

namespace larkmoor {
namespace {

// Where what he carries is seen: a single thing always in the first, whichever hand holds it.
struct Grip {
  const char *picture, *bone;
  std::vector<float> ItemsConfig::*offset;
};
constexpr Grip Grips[] = {{"RightHand", "waiter_R_hand1", &ItemsConfig::OffsetLeft},
                          {"LeftHand", "waiter_R_hand", &ItemsConfig::OffsetRight}};

// By the number of things that he carries.
constexpr const char* Standing[] = {"idle", "onehand", "twohand"};
constexpr const char* Running[] = {"run", "onehand_run", "twohand_run"};
constexpr const char* Doubting[] = {"doubt", "doubt1", "doubt2"};
constexpr float DoubtSpeed = 1.7f;

bool NeedsBothHands(std::string_view animation) {
  return animation.ends_with("work") || animation.ends_with("bravo") || animation.ends_with("failure");
}

}  // namespace

void Waiter::Init() {
  InitSpeed(HotelConfigManager::Instance().Global().WaiterMoveSpeed);
  Employee::Init();
  for (const Grip& grip : Grips) {
    const auto picture = Object().Need(grip.picture);
    if (!picture) continue;
    const auto follower = picture->GetOrAdd<BoneFollower>();
    follower->figure = CRoot->Get<FigurePlayer>();
    follower->bone = grip.bone;
  }
  EventDispatcher::Instance().AddEventListener(Events::THROW_GOODS, this,
                                               [this](EmployeeType, HandType hand, int) { ThrowItem(hand); });
}

void Waiter::ReSetGameInfo(bool resetLocalPosition) {
  hands_ = {};
  Employee::ReSetGameInfo(resetLocalPosition);
}

// --- His hands

void Waiter::TakeItem(const HotelItemData& item) {
  if (!item || IsFullGoods()) return;
  const HandType hand = InHand(HandType::LeftHand) ? HandType::RithtHand : HandType::LeftHand;
  hands_[size_t(hand)] = item;
  TakeUpPose();
  EventDispatcher::DispatchEvent(Events::TAKE_GOODS, EType, hand, item);
  SendGuideEvent(HotelGGEventTypeEnum::HadSome, item.Id());
}

HotelItemData Waiter::GetItem(int itemId) const {
  for (const HotelItemData& item : hands_) {
    if (item && item.Id() == itemId) return item;
  }
  return {};
}

bool Waiter::UseItem(int itemId) {
  for (const HandType hand : {HandType::LeftHand, HandType::RithtHand}) {
    HotelItemData& item = hands_[size_t(hand)];
    if (!item || item.Id() != itemId) continue;
    EventDispatcher::DispatchEvent(Events::USE_GOODS, EType, hand, std::exchange(item, {}));
    ShowHandGoods();
    return true;
  }
  return false;
}

void Waiter::ThrowItem(HandType hand) {
  if (hand != HandType::AnyOne) hands_[size_t(hand)] = {};
  if (!NeedsBothHands(CAnimationName)) TakeUpPose();
  HotelBI::SendGameEvent(HotelEventType::GameEventThrowGood, {ClientMgr::Instance().CurLevelId});
}

void Waiter::ShowHandGoods() {
  auto carried = hands_;
  if (!carried[0]) std::swap(carried[0], carried[1]);
  for (size_t i = 0; i < carried.size(); ++i) {
    const auto image = Find<Image>(Grips[i].picture);
    if (!image) continue;
    SceneObject& picture = image->Object();
    picture.SetActive(carried[i] && !NeedsBothHands(CAnimationName) && !CarDriveNow);
    if (!picture.ActiveSelf()) continue;
    image->sprite = carried[i].GetSprite(false);
    image->SetNativeSize();
    picture.SetScale(carried[i].itemCfg->ScaleInHand);
    const std::vector<float>& offset = carried[i].itemCfg->*Grips[i].offset;
    picture.Get<BoneFollower>()->offset = offset.size() < 2 ? Vec2{} : Vec2{offset[0], offset[1]};
  }
}

// --- His movements

std::string Waiter::GetRunAniName() const { return CarDriveNow ? "sit" : GetAnimaName(Running[TakeGoodsCout()]); }

std::string Waiter::GetIdleAniName() const { return GetAnimaName(Standing[TakeGoodsCout()]); }

std::string Waiter::GetAnimaName(const std::string& name) const {
  const std::string flying = "fly_" + name;
  return IsUseSpeedBooster && skeletonController && skeletonController->HasAnimation(flying) ? flying : name;
}

void Waiter::ChangeAnimation(const std::string& name, bool loop, Callback<> callback, float duration, float timeScale) {
  const bool byLoad = name == "idle" || name == "run";
  Employee::ChangeAnimation(byLoad ? name : GetAnimaName(name), loop, std::move(callback), duration, timeScale);
  ShowHandGoods();
}

void Waiter::TakeUpPose() {
  IsMoveing() ? ChangeAnimation("run", true, {}, 0, MoveTimeScale()) : ChangeAnimation("idle");
}

float Waiter::ShowDoubt() {
  ChangeAnimation(Doubting[TakeGoodsCout()], false, {this, &Waiter::TakeUpPose}, 0, DoubtSpeed);
  return skeletonController ? std::min(ThinkSeconds, skeletonController->Length(CAnimationName) / DoubtSpeed) : 0;
}

void Waiter::OnWalkBegins(Walk& walk) {
  Employee::OnWalkBegins(walk);
  if (!IsUseSpeedBooster || CarDriveNow) return;
  walk.EndAt(walk.ahead.back());
  SetSortingOrder(MapBaseController().PointPath.GetMaxLayer() + 1);
}

void Waiter::OnArrived(const Walk& walk) {
  if (walk.facility) SendGuideEvent(HotelGGEventTypeEnum::WaiterArrival, walk.facility->AreaId());
}

}  // namespace larkmoor
