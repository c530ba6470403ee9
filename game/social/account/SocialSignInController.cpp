#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "Social/SignIn";

// The social network's own dialog: it asks for a name. However it ends, the one who asked hears of it once.
class SocialSignInController : public UIWindow {
 public:
  static void Ask(Callback<const std::string&> onName) {
    const auto window = UIManager::Instance().OpenWindow<SocialSignInController>(Path, UIWindowType::SystemPopupTip);
    if (!window || window->onName_) return onName({});
    window->onName_ = std::move(onName);
  }

  void PrivateAwake() override {
    name_->onChange.Add(this, [this](const std::string&) { signIn_->SetInteractable(!Name().empty()); });
    signIn_->SetInteractable(false);
    signIn_->onClick.Set(this, [this] { Answer(Name()); });
    BindClick("Root/BGGroup/CloseButton", {this, &SocialSignInController::OnAndroidBackDown});
  }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Dialog; }
  void OnAndroidBackDown() override { Answer({}); }
  void OnCloseWindow(bool) override { std::exchange(onName_, nullptr)({}); }

 private:
  std::string Name() const {  // a blank at either end would make it another account, and nobody could see why
    const std::string& typed = name_->GetText();
    const size_t first = typed.find_first_not_of(' ');
    return first == typed.npos ? "" : typed.substr(first, typed.find_last_not_of(' ') - first + 1);
  }

  void Answer(const std::string& name) {
    const auto onName = std::exchange(onName_, nullptr);
    Leave();
    onName(name);
  }

  TransformBind<InputField> name_{this, "Root/Name"};
  TransformBind<Button> signIn_{this, "Root/SignInButton"};
  Callback<const std::string&> onName_;
};
REGISTER_WINDOW(SocialSignInController, Path);
FILL_HOOK(LocalSocialNetwork::AskForName, SocialSignInController::Ask);

}  // namespace
}  // namespace larkmoor
