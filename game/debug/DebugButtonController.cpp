#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "game/core/Manager.h"
#include "game/debug/DebugModel.h"

namespace larkmoor {

// Makes a button of any template open the debug menu. Without --debug-menu the button isn't there.
class DebugButtonController : public Component {
 public:
  RECORD(DebugButtonController)

  void OnStart() override {
    if (!App::Current().options.debugMenu) return Object().SetActive(false);
    Object().GetOrAdd<Button>()->onClick.Add([] { DebugModel::OpenMenu(); });
  }
};
REGISTER_COMPONENT(DebugButtonController);

}  // namespace larkmoor
