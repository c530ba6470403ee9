#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/Layout.h"

namespace engine {

ENUM(Alignment, UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight)
// Shares of the free room that lie to the left of and below what is aligned.
Vec2 FreeRoom(Alignment alignment);

// Puts children one after the other. They keep their sizes unless told otherwise.
class LineLayout : public Layout {
 public:
  RECORD(LineLayout, Layout)

  float Spacing() const { return spacing_; }
  void SetSpacing(float spacing) { Change(spacing_, spacing); }  // may be negative, so that they overlap
  const Border& Padding() const { return padding_; }
  void SetPadding(const Border& padding) { Change(padding_, padding); }
  void SetAlign(Alignment align) { Change(align_, align); }
  void SetReverse(bool reverse) { Change(reverse_, reverse); }  // the last child comes first
  // Children get the size that they ask for...
  void SetControl(bool width, bool height) { Change(controlWidth_, width), Change(controlHeight_, height); }
  // ...and share what room is left. Those that keep their size are spread out over it.
  void SetExpand(bool width, bool height) { Change(expandWidth_, width), Change(expandHeight_, height); }

 protected:
  explicit LineLayout(Axis direction) : direction_(direction) {}
  std::optional<Demand> ChildrenDemand(Axis axis) const override;
  void PlaceChildren(Axis axis) override;

 private:
  FIELD(spacing_, float) = 0;
  FIELD(padding_, Border);
  FIELD(align_, Alignment) = Alignment::UpperLeft;
  FIELD(reverse_, bool) = false;
  FIELD(controlWidth_, bool) = false;
  FIELD(controlHeight_, bool) = false;
  FIELD(expandWidth_, bool) = false;
  FIELD(expandHeight_, bool) = false;

  Demand ChildDemand(const SceneObject& child, Axis axis) const;

  const Axis direction_;
};

class HorizontalLayout : public LineLayout {
 public:
  RECORD(HorizontalLayout, LineLayout)
  HorizontalLayout() : LineLayout(Axis::X) {}
};

class VerticalLayout : public LineLayout {
 public:
  RECORD(VerticalLayout, LineLayout)
  VerticalLayout() : LineLayout(Axis::Y) {}
};

}  // namespace engine
