#include "game/events/rivals/EnterNameWindow.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

// Before the player's first visit to the cooks' kitchen.
class MergeClaimEnterNameController : public EnterNameWindow {
  void OnNamed() override {
    constexpr char Cooking[] = "EventMarchCooking2022/UIMain";
    if (WindowClass::Find(Cooking)) UIManager::Instance().OpenWindow(Cooking, UIWindowType::Normal);
  }
};
REGISTER_WINDOW(MergeClaimEnterNameController, "EventMarchCooking2022/MergeClaimEnterName");

}  // namespace larkmoor
