#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

LocalSocialNetwork& TheClub() { return LocalSocialNetwork::Instance(); }

// The social network's own dialog for friendships: one is made by the name that the other signs in with.
class SocialFriendsController : public UIWindow {
  void PrivateAwake() override {
    name_->onChange.Add(this, [this](auto&) { add_->SetInteractable(!TypedName().empty()); });
    add_->onClick.Set(this, [this] {
      TheClub().SetFriend(TypedName(), true);
      name_->SetText("");
      ShowFriends();
    });
    name_->onEnter.Set(this, [this] {
      if (add_->interactable) add_->Click();
    });
  }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Dialog; }
  void OnOpenWindow(const OpenArgs&) override {
    add_->SetInteractable(false);
    ShowFriends();
  }
  void OnCloseWindow(bool) override { HotelFBModel::Instance().DebugRequestFacebookFriendsList(); }

  std::string TypedName() const { return SocialAccount::NameIn(name_->GetText()); }

  void ShowFriends() {
    friends_->content->DestroyChildren();
    for (const std::string& name : TheClub().FriendNames()) {
      const auto row = Build("Social/Friend", friends_->content);
      row->SetName(name);
      row->Find<Text>("Name")->SetText(name);
      BindClick(row->Need("RemoveButton"), {this, [this, name] {
                                              TheClub().SetFriend(name, false);
                                              ShowFriends();
                                            }});
    }
    GetItem("Root/Nobody")->SetActive(friends_->content->Children().empty());
  }

  TransformBind<InputField> name_{this, "Root/Name"};
  TransformBind<Button> add_{this, "Root/AddButton"};
  TransformBind<ScrollView> friends_{this, "Root/Friends"};
};
REGISTER_WINDOW(SocialFriendsController, "Social/Friends");

}  // namespace
}  // namespace larkmoor
