#pragma once
#include <functional>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class Place;

// A room as it is seen, made of its template: 1334 x 750 of its parent's units. It knows nothing of the save.
class RoomGraphic : public Component {
 public:
  // With its dirt, its life, and nothing in its places. Without a template it is empty, and the log says so.
  static Ref<RoomGraphic> Make(int roomResId, SceneObject& parent);

  const std::vector<Ref<Place>>& Places() const { return places_; }  // from back to front
  Ref<Place> PlaceOf(int nodeId) const;
  void ShowLife(const std::function<bool(int nodeId)>& after);  // see ShownAfter

  void ShowDirtyStuffRoot(bool show);
  Routine Sweep();  // a broom takes the dirt away

  // Comes closer to a point of the room, the more the farther that is from the middle, and goes back. The room always
  // fills the screen.
  void FocusOn(Vec2 worldPoint);
  void FocusOff();
  Vec2 Unfocused(Vec2 worldPoint) const;  // where that point of the room lies when all of it is seen

 private:
  void LookAt(Vec2 centre);

  std::vector<Ref<Place>> places_;
  std::vector<Ref<SceneObject>> dirt_;
};

}  // namespace larkmoor
