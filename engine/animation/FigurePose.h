#pragma once
#include <vector>

#include "engine/animation/Figure.h"

namespace engine {

// How a figure holds itself at one moment.
class FigurePose {
 public:
  void Rest(const Figure& figure);
  // On top of what is there already: bones add up, slots are replaced.
  void Add(const Figure::Animation& animation, float time);
  // The bones turn back towards an earlier pose by this share.
  void Blend(const FigurePose& earlier, float share);
  void PlaceBones(const Figure& figure);

  struct Joint {
    Vec2 shift;
    float turn = 0;
    Vec2 scale{1, 1};
    Affine place;  // to the figure's own space
  };
  struct Look {
    int shows;
    float order;
    Color color;
  };
  std::vector<Joint> joints;
  std::vector<Look> looks;
};

}  // namespace engine
