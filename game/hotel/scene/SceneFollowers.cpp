// Two small components for whoever lays out a hotel's scene.
#include "engine/types/Type.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Keeps its object where another one is.
class PositionFollower : public Component {
 public:
  RECORD(PositionFollower)
  FIELD(reference, Ref<SceneObject>);

  void OnUpdate() override {
    if (reference) Object().SetWorldPosition(reference->WorldPosition());
  }
};
REGISTER_COMPONENT(PositionFollower);

// Hides its object once another one is near, or gone.
class DistanceWatcher : public Component {
 public:
  RECORD(DistanceWatcher)
  FIELD(reference, Ref<SceneObject>);

  void OnUpdate() override {
    constexpr float Near = 1.414f;  // in the world's units
    if (!reference || (reference->WorldPosition() - Object().WorldPosition()).Length() < Near)
      Object().SetActive(false);
  }
};
REGISTER_COMPONENT(DistanceWatcher);

}  // namespace larkmoor
