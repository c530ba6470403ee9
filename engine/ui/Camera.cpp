/*
 * Converts between world and canvas units, and lists the enabled cameras in order of switching on,
 * so the next becomes main when the first goes.
 */
#include "engine/ui/Camera.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(Camera);

namespace {

std::vector<Camera*> active;

}  // namespace

Ref<Camera> Camera::Main() { return active.empty() ? nullptr : active.front(); }

void Camera::OnEnable() { active.push_back(this); }
void Camera::OnDisable() { std::erase(active, this); }

Affine Camera::ToCanvas() const {
  // The lower bound keeps a halfHeight of 0 from dividing by zero.
  const float zoom = CanvasArea.height / 2 / std::max(halfHeight, 1e-3f);
  // Puts the camera's own position at the canvas centre.
  const Vec2 shift = CanvasArea.Centre() - Object().WorldPosition() * zoom;
  return {zoom, 0, 0, zoom, shift.x, shift.y};
}

Rect Camera::Seen() const { return ToCanvas().Inverse().Bounds(CanvasArea); }

}  // namespace engine
