#pragma once
#include <optional>

#include "engine/types/Record.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The hand. It taps on a spot, or drags from one to another, again and again. All places are those of the guide's
// canvas, and may be told anew in every frame without disturbing the movement.
class HotelGuideArrow : public Component {
 public:
  RECORD(HotelGuideArrow)

  void Show() { Object().SetActive(true); }
  void Hide() { Object().SetActive(false); }
  // Both show it. It comes from the lower right, or from the left if asked; at the screen's edges, from where it fits.
  void PointTo(Vec2 spot, float radius, bool arrowPointFromLeft2Right = false);
  void DragTo(Vec2 start, Vec2 end);
  void SetCircleVisible(bool visible) { circle_->SetActive(visible); }

  Vec2 Tip() const { return tip_; }  // where a drag begins
  std::optional<Vec2> DragEnd() const { return end_; }
  Rect Reach() const;  // all that it moves over

  void OnEnable() override { age_ = 0; }
  void OnUpdate() override;

 private:
  void Pose();

  TransformBind<SceneObject> hand_{this, "Image"}, circle_{this, "Circle"};
  Vec2 tip_, side_{1, 1};
  std::optional<Vec2> end_;
  float age_ = 0;
};

}  // namespace larkmoor
