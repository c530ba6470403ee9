#pragma once
#include "game/flow/guides/HotelGuideArrow.h"
#include "game/flow/guides/HotelGuideMask.h"
#include "game/flow/guides/HotelGuideNpcSay.h"

namespace larkmoor {

// All that a guide shows, on a canvas of its own in front of the windows; hidden at first. The canvas is as large as
// the screen, and places count from its middle.
//
//   const auto views = GuideViews::Create();
//   const Rect button = views->BoundsOf(*target);
//   views->mask->ChangeTarget({button, false});
//   views->arrow->PointTo(button.Centre(), button.height / 2);
//   views->npc->NpcSay("guide_401", {0, -200}, 0);
//   views->npc->KeepClearOf(GuideViews::Union(button, views->arrow->Reach()));
class GuideViews : public Component {
 public:
  static Ref<GuideViews> Create();

  TransformBind<HotelGuideMask> mask{this, "GuideMask"};
  TransformBind<HotelGuideTouchAnywhere> touchAnywhere{this, "GuideTouchAnywhere"};
  TransformBind<HotelGuideNpcSay> npc{this, "GuideNpc"};
  TransformBind<HotelGuideArrow> arrow{this, "GuideArrow"};
  TransformBind<HotelGuideTip> tip{this, "GuideTip"};

  void OnTouch(const GuideTouch& listener);        // of the mask, and anywhere
  void HideStep();                                 // all but the tip
  Rect BoundsOf(const SceneObject& object) const;  // where it is seen, be it in a window or in the world

  static Rect Union(const Rect& a, const Rect& b);
  static Rect Grown(const Rect& area, float margin);
};

}  // namespace larkmoor
