#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "game/debug/DebugModel.h"

namespace larkmoor {

// Makes a button of any template open the debug menu, or use the entry that it names. Without --debug-menu the button
// isn't there.
class DebugButtonController : public Component {
 public:
  RECORD(DebugButtonController)

  void OnStart() override {
    if (!App::Current().options.debugMenu) return Object().SetActive(false);
    Object().GetOrAdd<Button>()->onClick.Add(
        [entry = entry_] { entry.empty() ? DebugModel::OpenMenu() : void(DebugModel::Run(entry)); });
  }

 private:
  FIELD(entry_, std::string);
};
REGISTER_COMPONENT(DebugButtonController);

}  // namespace larkmoor
