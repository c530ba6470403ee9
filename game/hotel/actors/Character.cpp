#include "game/hotel/actors/Character.h"

#include "engine/types/Type.h"
#include "engine/ui/Canvas.h"
#include "game/core/Format.h"
#include "game/core/HotelConst.h"
#include "game/hotel/actors/HotelCar.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelQueuePointManager.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr float TurnSeconds = 0.05f;  // before the first step
constexpr float NoDistance = 0.5f;

bool IsEscalator(const HotelMapBaseController& scene, int from, int to) {
  using Point = eScenePointType;
  const auto joins = [&](Point enter, Point exit) {
    return from == scene.GetKeyPoint(enter) && to == scene.GetKeyPoint(exit);
  };
  return joins(Point::ElevatorUpEnter, Point::ElevatorUpExit) ||
         joins(Point::ElevatorDownEnter, Point::ElevatorDownExit);
}

}  // namespace

HotelMapBaseController& Character::MapBaseController() { return *ClientMgr::Instance().MapBaseController; }
HotelLevelCollection& Character::LevelCollection() { return *ClientMgr::Instance().LevelCollection; }

void Character::Init() {
  CRoot = Object().Need("Root");
  skeletonController = SkeletonController::Of(CRoot);
  Object().GetOrAdd<Canvas>()->ownOrder = true;
}

void Character::ReSetGameInfo(bool resetLocalPosition) {
  StopAllAsynAction();
  if (CurrentPoint) SetPoint(CurrentPoint, resetLocalPosition);
  InitSpeed(InitialSpeed);
}

// --- Place

void Character::SetPoint(int point, bool resetLocalPosition) {
  CurrentPoint = point;
  const PointNodeParent& graph = MapBaseController().PointPath;
  const PointNode* node = graph.GetNodeByID(point);
  if (!node) return;
  if (Object().Parent() != graph.Ground()) Object().SetParent(graph.Ground(), SceneObject::Keep::World);
  if (resetLocalPosition) Object().SetLocalPosition(node->position);
  SetSortingOrder(node->orderInLayer);
}

int Character::SortingOrder() const { return Get<Canvas>()->order; }

void Character::SetSortingOrder(int order) {
  Get<Canvas>()->order = order;
  if (CarDriveNow) CarDriveNow->FollowDriver();
}

void Character::Turn(bool needTurnRight) {
  if (skeletonController) skeletonController->Face(needTurnRight);
  if (CarDriveNow) CarDriveNow->FollowDriver();
}

bool Character::FacesRight() const { return skeletonController && skeletonController->FacesRight(); }

// --- Walking

bool Character::MoveTo(int pointID, Callback<> arrived, MapPointQueueType inQueueType) {
  return Begin(pointID, {.queue = inQueueType, .arrived = std::move(arrived)});
}

bool Character::MoveTo(eScenePointType keyPoint, Callback<> arrived, bool ignoreQueue) {
  if (!MapBaseController().HasKeyPoint(keyPoint)) {
    Log::Error(Format("{0} can't go to {1}: the hotel has no such point", Object().Name(), NameOf(keyPoint)));
    return false;
  }
  const auto queue =
      ignoreQueue ? MapPointQueueType::None : HotelQueuePointManager::Instance().GetQueueTypeByKeyPoint(keyPoint);
  return MoveTo(MapBaseController().GetKeyPoint(keyPoint), std::move(arrived), queue);
}

bool Character::MoveTo(HotelBaseComponent& facility, Callback<> arrived) {
  return Begin(facility.PointNodeID(), {.facility = &facility, .arrived = std::move(arrived)});
}

bool Character::Begin(int pointID, Walk walk) {
  const std::vector<int> path = MapBaseController().PointPath.GetPath(CurrentPoint, pointID);
  if (path.empty()) {
    Log::Error(Format("{0} finds no way from point {1} to {2}", Object().Name(), CurrentPoint, pointID));
    return false;
  }
  walk.ahead.assign(path.begin() + (path.size() > 1), path.end());
  walk_.reset();
  OnWalkBegins(walk);
  walk_ = std::move(walk);
  return true;
}

void Character::StepTo(int pointID) {
  if (!walk_) walk_ = Walk{.queue = InQueueTypeNow, .movingUp = true};
  walk_->EndAt(pointID);
  walk_->legBegun = false;
}

void Character::BeginLeg() {
  Walk& walk = *walk_;
  if (!walk.settled) OnLegBegins(walk);
  walk.legBegun = true;
  const HotelMapBaseController& scene = MapBaseController();
  walk.onEscalator = IsEscalator(scene, CurrentPoint, walk.ahead.front());

  const Vec2 way = scene.GetPointPosById(walk.ahead.front()) - Object().LocalPosition();
  if (way.Length() <= (walk.ahead.size() == 1 ? walk.reach : 0) + NoDistance) return;
  if (std::abs(way.x) > NoDistance) Turn(way.x > 0);
  const std::string gait = walk.onEscalator ? GetEscalatorAniName() : GetRunAniName();
  if (gait == CAnimationName) return;
  walk.hesitation = TurnSeconds;
  ChangeAnimation(gait, true, {}, 0, MoveTimeScale());
}

// What is left of a frame at one point is walked on the way to the next, so that the pace is the same at any frame
// rate.
void Character::OnUpdate() {
  if (!walk_ || paused_) return;
  const PointNodeParent& graph = MapBaseController().PointPath;
  for (float seconds = GameClock().Delta();;) {
    if (!walk_->legBegun) BeginLeg();
    Walk& walk = *walk_;
    const float hesitated = std::min(seconds, walk.hesitation);
    walk.hesitation -= hesitated;
    seconds -= hesitated;

    const int point = walk.ahead.front();
    const bool last = walk.ahead.size() == 1, stopsShort = last && walk.reach > 0;
    const Vec2 here = Object().LocalPosition(), way = graph.GetNodePosById(point) - here;
    const float toGo = std::max(0.f, way.Length() - (stopsShort ? walk.reach : 0));
    const float speed = walk.onEscalator ? NormalSpeed * EscalatorFactor() : CurrentSpeed;
    const float gone = std::min(toGo, speed * seconds);
    if (gone > 0) {
      Object().SetLocalPosition(here + way * (gone / way.Length()));
      seconds -= gone / speed;
    }
    if (gone < toGo) return;

    SetPoint(point, !stopsShort);
    if (last) return Arrive();
    walk.ahead.pop_front();
    walk.legBegun = false;
    seconds = std::max(seconds, 0.f);
  }
}

void Character::Arrive() {
  const Walk walk = *std::exchange(walk_, std::nullopt);
  if (CAnimationName != GetIdleAniName()) ChangeAnimation(GetIdleAniName());
  OnArrived(walk);
  walk.arrived();
}

// --- Speeds

float& Character::Speed(SpeedType type) {
  return type == SpeedType::InitialSpeed ? InitialSpeed : type == SpeedType::NormalSpeed ? NormalSpeed : TempSpeed;
}

void Character::UseSpeed(SpeedType type, float newTempSpeed) {
  CurrentSpeed = type == SpeedType::TempSpeed && newTempSpeed >= 0 ? newTempSpeed : Speed(type);
}

float Character::MoveTimeScale() const { return CurrentSpeed / HotelConst::MoveStandardRate; }

// --- Movements

void Character::ChangeAnimation(const std::string& name, bool loop, Callback<> callback, float duration,
                                float timeScale) {
  PlayAnimation(name, loop, std::move(callback), duration, timeScale);
}

bool Character::PlayAnimation(const std::string& name, bool loop, Callback<> callback, float duration,
                              float timeScale) {
  CAnimationName = name;
  if (skeletonController) return skeletonController->Play(name, loop, std::move(callback), duration, timeScale);
  callback();
  return false;
}

// --- Time

Tween Character::DelayedCall(float delay, Callback<> callback) {
  std::erase_if(delayed_, [](const Tween& call) { return !call.Running(); });
  Tween call = Delayed(delay, std::move(callback)).On(this);
  if (paused_) call.Pause();
  return delayed_.emplace_back(std::move(call));
}

void Character::KillAllDelayCallTweens() {
  for (Tween& call : std::exchange(delayed_, {})) call.Kill();
}

void Character::SetPause(bool paused) {
  paused_ = paused;
  if (skeletonController) paused ? skeletonController->Pause() : skeletonController->Resume();
  if (CarDriveNow) CarDriveNow->SetPause(paused);
  for (Tween& call : delayed_) paused ? call.Pause() : call.Play();
}

void Character::StopAllAsynAction() {
  StopWalking();
  KillAllDelayCallTweens();
  StopRoutines();
  SetPause(false);
  ChangeAnimation(GetIdleAniName());
}

}  // namespace larkmoor
