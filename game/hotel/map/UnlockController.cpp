#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/LocalizationManager.h"
#include "game/ui/HomeHud.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// How far a closed hotel is from opening. Its arguments: what the player has, what it takes, the map's id, and a
// Callback<> for when it has closed.
class UnlockController : public UIWindow {
 public:
  void PrivateAwake() override {
    for (const char* button : {"Root/BGGroup/CloseButton", "Root/LockButton", "Root/UnLockButton"})
      BindClick(button, {this, &UnlockController::Leave});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const int have = args.Get<int>(0), needed = args.Get<int>(1);
    closeAction_ = args.Get<Callback<>>(3);
    GetItem("Root/LockButton")->SetActive(have < needed);
    GetItem("Root/UnLockButton")->SetActive(have >= needed);
    GetItem<Slider>("Root/Progress")->SetValue(have < needed ? float(have) / float(needed) : 1);
    GetItem<Text>("Root/Progress/ProgressText")->SetText(Localized("UI_progress", have, needed));
    GetItem<Image>("Root/NewRestaurant")->sprite = ConfigSprite(Format("travel/hotel{0}", args.Get<int>(2)));
    HomeHud::StepAside();
  }

  void OnCloseWindow(bool) override {
    HomeHud::ComeBack(this);
    std::exchange(closeAction_, {})();
  }

 private:
  Callback<> closeAction_;
};
REGISTER_WINDOW(UnlockController, "Common/Unlock", 17, 23, 12);

}  // namespace larkmoor
