#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/types/Record.h"

namespace engine {

// Looks straight at the world from where its object is. The main one decides how everything outside of canvases is
// seen; without any, the world's origin is in the middle of the picture and 100 canvas units are one of the world's.
class Camera : public Component {
 public:
  RECORD(Camera)

  FIELD(halfHeight, float) = 3.75f;  // how far it sees up and down, in world units

  static Ref<Camera> Main();  // of the active ones the first that was switched on

  Affine ToCanvas() const;  // from world units
  Vec2 ToWorld(Vec2 canvasPoint) const { return ToCanvas().Inverse().Apply(canvasPoint); }
  Rect Seen() const;  // in world units

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
