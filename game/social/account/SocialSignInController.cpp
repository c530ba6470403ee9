#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "Social/SignIn";

// The social network's own dialog: it asks for a name and its password. However it ends, whoever asked hears of it
// once.
class SocialSignInController : public UIWindow {
 public:
  static void Ask(Callback<const SocialAccount&> onWho) {
    const auto window = UIManager::Instance().OpenWindow<SocialSignInController>(Path, UIWindowType::SystemPopupTip);
    if (!window || window->onWho_) return onWho({});
    window->onWho_ = std::move(onWho);
  }

  void PrivateAwake() override {
    for (const auto& field : {name_.Get(), password_.Get()}) field->onChange.Add(this, [this](auto&) { LookWhole(); });
    LookWhole();
    name_->onEnter.Set(this, [this] { Pointer::Current().Select(&password_->Object()); });
    password_->onEnter.Set(this, [this] {
      if (signIn_->interactable) signIn_->Click();
    });
    if (AccountManager::Instance().UsesOwnServer()) GetItem<Text>("Root/Desc")->SetTerm("UI_bind_alone");
    signIn_->onClick.Set(this, [this] { Answer(SocialAccount::With(Name(), password_->GetText())); });
    BindClick("Root/ShowButton", {this, [this] { password_->SetHidden(!password_->hidden); }});
    BindClick("Root/BGGroup/CloseButton", {this, &SocialSignInController::OnAndroidBackDown});
  }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Dialog; }
  void OnAndroidBackDown() override { Answer({}); }
  void OnCloseWindow(bool) override { std::exchange(onWho_, nullptr)({}); }

 private:
  static constexpr size_t ShortestPassword = 6;

  void LookWhole() { signIn_->SetInteractable(!Name().empty() && password_->GetText().size() >= ShortestPassword); }

  std::string Name() const { return SocialAccount::NameIn(name_->GetText()); }

  void Answer(const SocialAccount& who) {
    const auto onWho = std::exchange(onWho_, nullptr);
    Leave();
    onWho(who);
  }

  TransformBind<InputField> name_{this, "Root/Name"}, password_{this, "Root/Password"};
  TransformBind<Button> signIn_{this, "Root/SignInButton"};
  Callback<const SocialAccount&> onWho_;
};
REGISTER_WINDOW(SocialSignInController, Path);
FILL_HOOK(LocalSocialNetwork::AskWho, SocialSignInController::Ask);

}  // namespace
}  // namespace larkmoor
