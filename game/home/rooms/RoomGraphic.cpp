/*
 * Builds a room from its template and moves what is seen of it: life, dirt, broom and view. Make
 * collects the places and the dirt once, and the other methods work on those lists. Sweep runs on
 * timers and tweens of its own and hides the dirt at the end. FocusOn and FocusOff both lead to
 * LookAt, which moves and scales the whole room within its parent.
 */
#include "game/home/rooms/RoomGraphic.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/render/DrawList.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/Format.h"
#include "game/home/rooms/Place.h"

namespace larkmoor {
namespace {

constexpr float SecondsToFocus = 0.5f;
constexpr float SecondsToSweep = 2.6f, SecondsForPuff = 0.3f;
constexpr float BroomReach = CanvasArea.width / 2 + 160;  // from out of sight to out of sight

}  // namespace

Ref<RoomGraphic> RoomGraphic::Make(int roomResId, SceneObject& parent) {
  auto root = Build(Format("Room/Room{0}", roomResId), &parent);
  if (!root) root = SceneObject::Create("Room", &parent);
  root->SetSize(CanvasArea.Size());
  root->GetOrAdd<CanvasGroup>()->blocksTouches = false;
  const auto graphic = root->Add<RoomGraphic>();
  graphic->places_ = root->GetAll<Place>(true);
  for (const auto& place : graphic->places_) place->Init(roomResId);
  root->Visit([&](const SceneObject& object) {
    for (SceneObject* child : object.RawChildren()) {
      // Dirt is known by its tag and may lie at any depth of the template.
      if (child->tag == "dirt") graphic->dirt_.push_back(child);
    }
    return true;
  });
  return graphic;
}

Ref<Place> RoomGraphic::PlaceOf(int nodeId) const {
  const auto found = std::find_if(places_.begin(), places_.end(), [&](auto& one) { return one->NodeId() == nodeId; });
  return found == places_.end() ? nullptr : *found;
}

void RoomGraphic::ShowLife(const std::function<bool(int)>& after) {
  for (const auto& life : Object().GetAll<ShownAfter>(true)) life->Object().SetActive(after(life->node));
}

void RoomGraphic::ShowDirtyStuffRoot(bool show) {
  for (const auto& dirt : dirt_) dirt->SetActive(show);
}

Routine RoomGraphic::Sweep() {
  for (const auto& dirt : dirt_) {
    dirt->GetOrAdd<CanvasGroup>();
    // A piece wider than half the canvas has no single moment at which the broom passes, so it
    // fades during the whole sweep.
    if (dirt->Size().x > CanvasArea.width / 2) {
      Fade(dirt, 0, SecondsToSweep).Ease(Ease::InOutSine);
      continue;
    }
    const Vec2 at = Object().WorldToLocal(dirt->WorldPosition());
    // The share of the broom's way that lies left of the dirt. The way runs from -827 to 827, so
    // dirt at x = 0 is reached after 2.6 * 827 / 1654 = 1.3 seconds. This holds because the broom
    // moves linearly.
    const float passed = SecondsToSweep * (at.x + BroomReach) / (2 * BroomReach);
    Fade(dirt, 0, SecondsForPuff).Delay(passed);
    After(passed, [this, at] {
      const auto puff = Build("Room/Puff", &Object());
      if (!puff) return;
      puff->SetPosition(at);
      After(SecondsToSweep, [puff] { SceneObject::Destroy(puff); });
    });
  }
  if (const auto broom = Build("Room/Broom", &Object())) {
    broom->SetPosition({-BroomReach, 0});
    MoveX(broom, BroomReach, SecondsToSweep).Ease(Ease::Linear);
    After(2 * SecondsToSweep, [broom] { SceneObject::Destroy(broom); });  // its suds outlast it
  }
  // Dirt reached at the very end still gets its 0.3 seconds to fade before it is switched off.
  co_await Seconds{SecondsToSweep + SecondsForPuff};
  ShowDirtyStuffRoot(false);
}

void RoomGraphic::FocusOn(Vec2 worldPoint) {
  const Vec2 point = Object().WorldToLocal(worldPoint), half = CanvasArea.Size() / 2;
  // Points outside the room count as its edge. A third of the way is enough to come closer without
  // filling the screen with one corner.
  LookAt(Vec2{std::clamp(point.x, -half.x, half.x), std::clamp(point.y, -half.y, half.y)} / 3);
}
void RoomGraphic::FocusOff() { LookAt({}); }

// As close as it takes to keep the room's edges out of sight.
void RoomGraphic::LookAt(Vec2 centre) {
  const Vec2 half = CanvasArea.Size() / 2;
  // At the right edge centre.x is a third of half the width, which gives scale 1 / (1 - 1/3) =
  // 1.5. The room is then moved left by 333.5, and its right edge, 1000.5 from its middle, lands
  // at 667, just on the screen's edge. A centre of zero gives scale 1.
  const float scale = 1 / (1 - std::max(std::abs(centre.x) / half.x, std::abs(centre.y) / half.y));
  // An earlier move may still be running and would pull against the new one.
  KillTweens(Object());
  Move(Object(), centre * -scale, SecondsToFocus).Ease(Ease::InOutSine);
  Scale(Object(), scale, SecondsToFocus).Ease(Ease::InOutSine);
}

Vec2 RoomGraphic::Unfocused(Vec2 worldPoint) const {
  // The first step undoes the present move and zoom, and the parent's transform then places the
  // point as if the room lay at zero with scale 1.
  return Object().Parent()->ToWorld().Apply(Object().WorldToLocal(worldPoint));
}

}  // namespace larkmoor
