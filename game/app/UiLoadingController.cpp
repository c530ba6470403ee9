#include "engine/animation/Animator.h"
#include "engine/types/Type.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Manager.h"
#include "game/core/events/OnlineEvents.h"

namespace larkmoor {

// Hurries the loading screen's entrance when there is little left to wait for.
class UiLoadingController : public Component {
 public:
  RECORD(UiLoadingController)

  void OnWake() override {
    EventDispatcher::Instance().AddEventListener(Events::SPEED_UP_LOADING_ANIMATION, this,
                                                 &UiLoadingController::SetSpeed);
  }
  void OnEnable() override { SetSpeed(1); }

 private:
  void SetSpeed(float timeScale) { Get<Animator>()->speed = timeScale; }
};
REGISTER_COMPONENT(UiLoadingController);

}  // namespace larkmoor
