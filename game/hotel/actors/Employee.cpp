#include "game/hotel/actors/Employee.h"

#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/core/HotelConst.h"
#include "game/hotel/actors/HotelCar.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr float ArmsReach = 60;  // from a guest who is served

}  // namespace

void Employee::Init() {
  Character::Init();
  ReSetGameInfo(true);
}

void Employee::ReSetGameInfo(bool resetLocalPosition) {
  if (CarDriveNow) CarDriveNow->Object().Destroy();
  IsInService = IsUseSpeedBooster = false;
  WorkContainer.Reset();
  HideThink();
  HideEffect(EffectType::Accelerate);
  Character::ReSetGameInfo(resetLocalPosition);
}

// Staff pass in front of the guests.
void Employee::SetPoint(int point, bool resetLocalPosition) {
  Character::SetPoint(point, resetLocalPosition);
  if (const PointNode* node = MapBaseController().PointPath.GetNodeByID(point)) SetSortingOrder(node->orderInLayer + 1);
}

float Employee::MoveTimeScale() const { return CurrentSpeed / HotelConst::EmployeeMoveStandardRate; }

void Employee::ChangeAnimation(const std::string& name, bool loop, Callback<> callback, float duration,
                               float timeScale) {
  const std::string own = name == "idle" ? GetIdleAniName() : name == "run" ? GetRunAniName() : name;
  PlayAnimation(own, loop, std::move(callback), duration, timeScale);
}

void Employee::OnWalkBegins(Walk& walk) {
  if (!walk.facility || !walk.facility->IsServedFromAfar()) return;
  walk.reach = ArmsReach;
  const int goal = walk.ahead.back();
  if ((MapBaseController().GetPointPosById(goal) - Object().LocalPosition()).Length() <= ArmsReach) walk.EndAt(goal);
}

void Employee::OnUpdate() {
  WorkContainer.Execution();
  Character::OnUpdate();
}

void Employee::ShowThink(ThinkType type, SpritePtr wanted, Callback<> callback) {
  if (type == ThinkType::Busy) wanted = ConfigSprite("hotel/icon_hands");
  if (type == ThinkType::InAutoProduction || !wanted) wanted = ConfigSprite("hotel/icon_default");
  if (const auto bubble = Find("Think")) {
    bubble->SetActive(false);  // so that it pops up anew
    bubble->SetActive(true);
    if (const auto picture = bubble->Find<Image>("Image")) picture->sprite = std::move(wanted);
  }
  AudioManager::Instance().PlaySound("sfx_Level_NoItem");
  thought_.Kill();
  thought_ = DelayedCall(ThinkSeconds, {this, &Employee::HideThink});
  DelayedCall(ShowDoubt(), std::move(callback));
}

void Employee::HideThink() {
  if (const auto bubble = Find("Think")) bubble->SetActive(false);
}

void Employee::SetAccelerateEffect(bool shown) {
  if (const auto effect = Find("Accelerate_TX")) effect->SetActive(shown);
}

}  // namespace larkmoor
