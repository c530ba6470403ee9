/*
 * Finds the facility that a finger means and clicks it. Each facility is paired with a rectangle
 * once; in every frame the new touches are dropped where something else lies on top, then matched
 * against those rectangles, and the winner gets its click and a guide event. Touch goes the other
 * way, from a facility to a point where such a tap would reach it, and only presses there.
 */
#include "game/hotel/scene/FacilityTaps.h"

#include <algorithm>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {

void FacilityTaps::BindResponseArea(HotelBaseComponent& facility) {
  const auto areas = scene_.Find("ResponseArea");
  if (!areas) return;
  const std::string& name = facility.Object().Name();
  // The rectangle for Level0 is preferred to one with the bare name. A facility with neither gets
  // no area, so no tap can find it.
  auto rectangle = areas->FindDeep(name + "Level0");
  if (!rectangle) rectangle = areas->FindDeep(name);
  if (rectangle) areas_.push_back({rectangle, &facility});
}

void FacilityTaps::CheckClickEvent() {
  if (!allowed) return;
  for (const engine::Touch& touch : GameInput().Touches()) {
    if (touch.phase == engine::Touch::Began && IsUncovered(touch.position)) DoCheckLickEvent(touch.position);
  }
}

// The hotel itself takes touches everywhere, so nothing at all is hit only while all input is blocked.
bool FacilityTaps::IsUncovered(Vec2 point) const {
  const auto hits = Pointer::HitsAt(point);
  return !hits.empty() && hits.front()->Object().Under(&scene_.Object()) &&
         CanvasGroup::Interactable(*UIRoot::Instance().mRoot);
}

void FacilityTaps::DoCheckLickEvent(Vec2 point) {
  const auto facility = FacilityAt(point);
  if (!facility) return;
  facility->OnBtnClick();
  SendGuideEvent(HotelGGEventTypeEnum::TouchArea, facility->AreaId());
}

Ref<HotelBaseComponent> FacilityTaps::FacilityAt(Vec2 point) const {
  Ref<HotelBaseComponent> nearest;
  float least = 0;
  for (const auto& [rectangle, facility] : areas_) {
    const Vec2 inside = Screen::Current().ToLocal(*rectangle, point);
    // Distance counts from the rectangle's own origin. Of distances 40, 25 and 25 the second wins,
    // as a tie leaves the earlier one in place.
    if (!rectangle->LocalRect().Contains(inside) || (nearest && inside.Length() >= least)) continue;
    // Skipped before it can become the nearest, so that one overlapping it may still take the tap.
    if (RavadIvodGuideManager::Instance().IsAreaIdInBlackList(facility->AreaId())) continue;
    nearest = facility;
    least = inside.Length();
  }
  return nearest;
}

bool FacilityTaps::Touch(const HotelBaseComponent& facility) const {
  const auto area = std::find_if(areas_.begin(), areas_.end(), [&](const Area& a) { return a.facility == &facility; });
  if (area == areas_.end()) return false;
  const Rect all = area->rectangle->LocalRect();
  // In a rectangle of 200 by 100 the later spots lie 35 below and above the middle, then 70 to
  // either side.
  constexpr Vec2 Spots[] = {{0, 0}, {0, -0.35f}, {0, 0.35f}, {-0.35f, 0}, {0.35f, 0}};  // from its middle
  for (const Vec2 spot : Spots) {
    const Vec2 point = Screen::Current().ToCanvas(*area->rectangle, all.Centre() + spot * all.Size());
    if (FacilityAt(point) != &facility || !IsUncovered(point)) continue;
    GameInput().Press(point);
    GameInput().Release(point);
    return true;
  }
  return false;
}

}  // namespace larkmoor
