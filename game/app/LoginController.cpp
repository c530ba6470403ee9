#include "game/app/SceneFsm.h"
#include "game/hotel/ClientMgr.h"
#include "game/sdk/account/AccountManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr double Patience = 30;  // seconds

}  // namespace

// Logs the player in by itself and goes home, whatever the answer is: the save on this device is enough to play.
class LoginController : public UIWindow {
 public:
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnOpenWindow(const OpenArgs&) override {
    AccountManager::Instance().Login({this, [this](bool) { GoHome(); }});
    Repeat("patience", Patience, 0, [this] { GoHome(); });
  }

 private:
  void GoHome() {
    Cancel("patience");
    const bool alone = SceneFsm::Instance().GetCurrSceneType() != SceneType::Login;  // somebody just looks at it
    if (!alone && !std::exchange(left_, true)) ClientMgr::Instance().BeforeEnterHome();
  }

  bool left_ = false;
};
REGISTER_WINDOW(LoginController, "RovudED/Login");

}  // namespace larkmoor
