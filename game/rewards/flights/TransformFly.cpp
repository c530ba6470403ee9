#include "game/rewards/flights/TransformFly.h"

#include "game/rewards/flights/EffectManager.h"

namespace larkmoor::TransformFly {
namespace {

constexpr float Pause = 0.15f;

// One world unit beside the middle of the way.
Vec2 ControlPoint(Vec2 from, Vec2 to, ControlType side) {
  const Vec2 way = to - from;
  const Vec2 aside = way == Vec2{} ? way : Vec2{way.y, -way.x} / way.Length();
  return from + way / 2 + (side == ControlType::Left ? aside : -aside);
}

}  // namespace

float FlyToTarget(std::string_view effect, const EffectData& way, const FlyData& data, Callback<int> landed) {
  const Vec2 goal = way.destPos.value_or(way.endTrans ? way.endTrans->WorldPosition() : way.srcPos);
  for (int i = data.objCount - 1; i >= 0; --i) {  // the first lies on top
    EffectData one = way;
    one.control = ControlPoint(way.srcPos, goal, data.controlType);
    one.time = data.duration + Pause * float(i);
    if (data.scaleAnimate) one.scaleTo = data.scaleTo;
    one.action = [landed, i] { landed(i); };
    EffectManager::Instance().FlyObject(effect, std::move(one));
  }
  const float seconds = data.duration + Pause * float(data.objCount);
  EffectManager::Instance().SetEndCallback(way.delay + seconds, way.action);
  return seconds;
}

}  // namespace larkmoor::TransformFly
