#pragma once
#include "game/core/TransformBind.h"

namespace larkmoor {

// The plane at one end of a world's map, to the world before or the next one.
class WorldPlane : public Component {
 public:
  // `world` is where it flies to, if there is such a one; while that is closed, a tap shows `lockTip`.
  void SetData(int world, std::string lockTip, Callback<> onBoard);
  bool IsOpen() const;
  void Beckon();  // the player should take it now
  void PlaneClicked();
  Ref<SceneObject> Body() const { return body_.Get(); }

  Routine Arrive() { return Fly("Plane_Appear"); }
  Routine Depart() { return Fly("Plane_Disappear"); }

 private:
  Routine Fly(std::string state);

  TransformBind<SceneObject> body_{this, "Way/Plane"};
  int world_ = 0;
  std::string lockTip_;
  Callback<> onBoard_;
  bool isClicked_ = false;
};

}  // namespace larkmoor
