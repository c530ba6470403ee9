#include "game/hotel/actors/Vehicle.h"

#include "engine/ui/Canvas.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {

void Vehicle::SetPause(bool paused) {
  paused_ = paused;
  if (const auto parts = Parts()) paused ? parts->Pause() : parts->Resume();
}

Routine Vehicle::Drive(eScenePointType to, float seconds, Ease ease) {
  const Vec2 start = Object().LocalPosition(), end = Character::MapBaseController().GetKeyPointPos(to);
  for (float time = 0; time < seconds;) {
    co_await NextFrame{};
    time = std::min(seconds, time + Elapsed());
    Object().SetLocalPosition(Lerp(start, end, Eased(ease, time / seconds)));
  }
}

Routine Vehicle::Wait(float seconds) {
  for (; seconds > 0; seconds -= Elapsed()) co_await NextFrame{};
}

void Vehicle::PlaceAt(eScenePointType point) {
  const HotelMapBaseController& scene = Character::MapBaseController();
  Object().SetLocalPosition(scene.GetKeyPointPos(point));
  const auto canvas = Object().GetOrAdd<Canvas>();
  const PointNode* node = scene.PointPath.GetNodeByID(scene.GetKeyPoint(point));
  if (!std::exchange(canvas->ownOrder, true) && node) canvas->order = node->orderInLayer - 1;
}

// What moves on it is looked for once, before there are riders who move, too.
const Ref<SkeletonController>& Vehicle::Parts() {
  if (!parts_) parts_ = SkeletonController::Of(&Object());
  return *parts_;
}

void Vehicle::Play(std::string_view animation, bool loop) {
  if (const auto parts = Parts(); parts && parts->HasAnimation(animation)) parts->Play(animation, loop);
}

void Vehicle::TakeAboard(Guest& guest, const Ref<SceneObject>& seat) {
  Parts();
  guest.StopWalking();
  guest.Object().SetParent(seat, SceneObject::Keep::World);
  guest.SetSortingOrder(Get<Canvas>()->order);
}

}  // namespace larkmoor
