#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class RoomNode;

// Where a label belongs that goes with a point of an area: away from the corner that is nearest to the point.
struct BubbleLabelInfo {
  enum class Area { LeftTop = 1, RightTop, LeftBottom, RightBottom };
  static constexpr float L = 300;  // the label's distance

  BubbleLabelInfo(Vec2 point, Vec2 areaSize);  // the point counts from the middle

  Area BubbleArea;
  Vec2 CornerPos;
  Vec2 LabelPos;  // from the point
  float Angle;    // turns what points downwards to the label, counterclockwise
};

// A light on a place, and beside it a button with the place's price.
class UINodePurcharsePanel : public Component {
 public:
  // It keeps within `area`, and goes at the tap on its button or on the light.
  static Ref<UINodePurcharsePanel> Show(SceneObject& area, RoomNode& node, Callback<> onBuy);

  Vec2 GetSelectUIFlagPos() const;  // in the world: where a strip of choices would leave the place in sight
};

}  // namespace larkmoor
