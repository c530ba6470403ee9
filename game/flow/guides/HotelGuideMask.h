#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

enum class HotelGGTouchMaskEnum { Within, Outside };
using GuideTouch = Callback<HotelGGTouchMaskEnum, Vec2 /*on the guide's canvas*/>;

// Darkens the screen but for a hole, and sorts each press into inside and outside of that. All places are those of the
// guide's canvas: see GuideViews.
class HotelGuideMask : public Graphic, public PressHandler {
 public:
  RECORD(HotelGuideMask, Graphic)

  struct Hole {
    Rect area;  // a round one fills it
    bool round = true;
    float gradient = 24;  // the width of its soft edge

    static Hole Around(Vec2 centre, float radius);
    bool Contains(Vec2 point) const;
  };
  enum class Touches { All, OutsideHole, None };  // which it takes; the others reach the game below

  GuideTouch OnTouchMaskEvent;
  Touches takes = Touches::All;

  void Show() { Object().SetActive(true); }
  void Hide() { Object().SetActive(false); }
  // Shows the mask. The hole opens wide and closes in on its place; without `init` it only moves there.
  void ChangeTarget(const Hole& hole, bool init = true);
  void HideMaskHole();  // covers everything
  void SetTransparent(bool transparent);
  void SetCircleVisible(bool visible);  // the ring around the hole; it comes with a sound
  bool IsTouchMask(Vec2 point) const { return hole_.Contains(point); }

  void OnUpdate() override;
  void OnPointerDown(const PointerEvent& event) override;
  bool Hit(Vec2 point) const override;
  void Draw(const Painting&) override {}

 private:
  void CutHole();

  TransformBind<Image> veil_{this, "Mask"};
  TransformBind<SceneObject> circle_{this, "Circle"};
  Hole hole_;
  float widening_ = 0;
};

// While it is shown, a press anywhere counts as one inside.
class HotelGuideTouchAnywhere : public Component, public PressHandler {
 public:
  RECORD(HotelGuideTouchAnywhere)

  GuideTouch OnTouchMaskEvent;

  void SetActive(bool active) { Object().SetActive(active); }
  void Hide() { SetActive(false); }
  void OnPointerDown(const PointerEvent&) override { OnTouchMaskEvent(HotelGGTouchMaskEnum::Within, {}); }
};

}  // namespace larkmoor
