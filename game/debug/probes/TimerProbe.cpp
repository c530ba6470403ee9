#include "game/core/Manager.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

// Tells every second that timers run, until the space bar ends it.
class TimerProbe : public Component {
 public:
  void OnStart() override {
    Repeat("tell", 1, 1, [] { Log::Info("timer trigger every one seconds!"); });
  }
  void OnUpdate() override {
    if (GameInput().WentDown(Key(' '))) Object().Destroy();
  }
};

REGISTER(DebugCfg, DebugTab::Common, "定时器测试", "probe timer", "", [](DebugCall& call) {
  SceneObject::Create("TimerProbe", &World::Current().Persistent())->Add<TimerProbe>();
  call.CloseMenu();
});

}  // namespace larkmoor
