/*
 * Declares a layout that supplies sizes derived from a ratio, with setters that pass new settings
 * through Change.
 */
#pragma once
#include "engine/ui/Layout.h"

namespace engine {

ENUM(AspectMode, HeightFromWidth, WidthFromHeight, FitInside, FillOver)

// Keeps its object's proportions.
class AspectFitter : public Layout {
 public:
  RECORD(AspectFitter, Layout)

  void SetRatio(float ratio) { Change(ratio_, ratio); }  // width by height
  void SetMode(AspectMode mode) { Change(mode_, mode); }

 protected:
  // Empty where this layout has no say, as for X under HeightFromWidth.
  std::optional<float> OwnSize(Axis axis) const override;

 private:
  FIELD(ratio_, float) = 1;
  FIELD(mode_, AspectMode) = AspectMode::HeightFromWidth;
};

}  // namespace engine
