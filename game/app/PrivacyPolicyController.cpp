#include "engine/platform/Browser.h"
#include "game/app/PrivacyModel.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Asks for the player's consent. There is no way past it but to agree, or to leave the game.
class PrivacyPolicyController : public UIWindow {
 public:
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    LarkmoorBiManager::SendGameEvent(GameEventFtePrivacyPop);
    const std::string& address = ConfigurationController::Instance().PrivacyPolicyURL;
    policy_->SetActive(Browser::IsWebAddress(address));
    BindClick(policy_, [address] { Browser::Open(address); });
    BindClick("Root/Answers/AgreeButton", {this, &PrivacyPolicyController::Agree});
  }

 private:
  void Agree() {
    LarkmoorBiManager::SendGameEvent(GameEventFtePrivacyAccept);
    PrivacyModel::SetPrivacyAgreed();
    CloseWindowWithinUIMgrNew();
  }

  TransformBind<SceneObject> policy_{this, "Root/Answers/BtnPrivacyPolicy"};
};
REGISTER_WINDOW(PrivacyPolicyController, "PrivacyPolicy/PrivacyPolicy");

}  // namespace larkmoor
