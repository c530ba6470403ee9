#pragma once
#include "game/flow/guides/GuideViews.h"

namespace larkmoor {

struct HotelGGStep;

// Puts the steps of lessons on the screen: veil, hand and words.
class LessonStage {
 public:
  explicit LessonStage(const GuideTouch& onTouch);

  void Show(const HotelGGStep& step);
  void PointAt(const Ref<SceneObject>& target);  // in every frame of a step, for it may move; none: at its margin
  void Hide();
  void SetAside(bool aside) { views_->Object().SetActive(!aside); }  // while a window has the player's attention
  bool IsOn(const SceneObject& object, Vec2 touch) const { return views_->BoundsOf(object).Contains(touch); }

 private:
  HotelGuideMask::Hole HoleFor(const Ref<SceneObject>& target) const;
  void InitMask(const HotelGuideMask::Hole& hole);
  void InitArrow(const HotelGuideMask::Hole& hole);

  Ref<GuideViews> views_;
  const HotelGGStep* step_ = nullptr;
  bool placed_ = false;
};

}  // namespace larkmoor
