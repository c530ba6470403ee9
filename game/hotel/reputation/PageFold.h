#pragma once
#include <vector>

#include "engine/core/Math.h"

namespace larkmoor {
using engine::Vec2;

// The shape of a sheet that is being turned, seen from above. It rolls over a slanted cylinder that travels from its
// outer edge to the spine. Points count from the lower end of the spine; the sheet begins on the right of it.
class PageFold {
 public:
  PageFold(Vec2 size, float turned);  // from 0 to 1, where it lies flat on the left

  struct Corner {
    Vec2 onSheet, seen;
    float light;  // 1 where the paper is flat
  };
  // A convex piece of the sheet that is as good as flat.
  struct Strip {
    std::vector<Corner> corners;
    bool back;  // which side is up
  };
  std::vector<Strip> Strips() const;  // the lowest first
  std::vector<Corner> Shade() const;  // what the roll casts on the page that it uncovers

 private:
  float Beyond(Vec2 point) const;  // how far behind the line where the sheet lifts off
  std::vector<Vec2> Between(float from, float to) const;
  Corner Bent(Vec2 point) const;

  Vec2 size_, foot_, across_;
  float radius_;
};

}  // namespace larkmoor
