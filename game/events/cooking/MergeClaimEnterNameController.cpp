#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/events/rivals/EnterNameWindow.h"
#include "game/ui/UIManager.h"

namespace larkmoor::MarchCooking2022 {

// Before the player's first visit to the cooks' kitchen.
class MergeClaimEnterNameController : public EnterNameWindow {
  void OnNamed() override {
    if (Model::Instance().IsActivityActive()) UIManager::Instance().OpenWindow(Kitchen);
  }
};
REGISTER_WINDOW(MergeClaimEnterNameController, NameWindow);

}  // namespace larkmoor::MarchCooking2022
