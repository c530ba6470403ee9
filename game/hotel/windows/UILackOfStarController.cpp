// Where stars come from, for a player who has too few.
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char HelpWindow[] = "VexloUI/LackOfStar/LackOfStarHelp";

}  // namespace

// Play leads to the next level, unless its opener hands it a Callback<> for that; then the opener closes it, too.
class UILackOfStarController : public UIWindow {
  void OnOpenWindow(const OpenArgs& args) override {
    BindClick("Root/PlayButton", args.Get<Callback<>>(0, {this, &UILackOfStarController::Play}));
    BindClick("Root/HelpButton", [] { UIManager::Instance().OpenWindow(HelpWindow); });
  }

  void Play() {
    CloseWindowWithinUIMgr();
    LevelObjWindow::TryOpen();
  }
};
REGISTER_WINDOW(UILackOfStarController, "VexloUI/LackOfStar/LackOfStar");

class UILackOfStarHelpController : public UIWindow {
  void PrivateAwake() override { BindClick(&Object(), {this, &UILackOfStarHelpController::Leave}); }
  void OnAndroidBackDown() override { Leave(); }
};
REGISTER_WINDOW(UILackOfStarHelpController, HelpWindow);

}  // namespace larkmoor
