#include "engine/animation/FigurePlayer.h"
#include "engine/types/Type.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Lets the figure on its object cheer for an offer: `| BundleSkeletonController rests`.
class BundleSkeletonController : public Component {
 public:
  RECORD(BundleSkeletonController)
  FIELD(rests, bool) = false;  // in between, or never

  void OnEnable() override { Start(Cheer()); }

 private:
  Routine Cheer() {
    constexpr double ClapDuration = 3, WaitDuration = 4;
    const auto figure = Get<FigurePlayer>();
    co_await NextFrame{};  // after the figure has begun what its template says
    while (figure->Loop("happy") && rests) {
      co_await Seconds{ClapDuration};
      figure->Loop("idle");
      co_await Seconds{WaitDuration};
    }
  }
};
REGISTER_COMPONENT(BundleSkeletonController);

}  // namespace larkmoor
