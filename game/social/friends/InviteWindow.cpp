#include "engine/assets/Template.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/HotelConst.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/SocialEvents.h"
#include "game/sdk/account/AccountManager.h"
#include "game/social/ShareModel.h"
#include "game/social/friends/FriendHead.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

HotelFBModel& Friends() { return HotelFBModel::Instance(); }
AccountManager& Account() { return AccountManager::Instance(); }

}  // namespace

// The player's friends, to send them energy or ask for some, and the ways to invite new ones.
class HotelInviteBackgroundController : public UIWindow {
  enum class TabType { None, Send, Ask, Invite };

  void PrivateAwake() override {
    BindClick("Root/SendallButton",
              {this, [this] { SelectTabType == TabType::Ask ? Friends().AskAllGifts() : Friends().SendAllGifts(); }});
    BindClick("Root/AddButton", [] { UIManager::Instance().OpenWindow("Social/Friends"); });
    BindClick("Root/NoLogin/LoginButton", {this, &HotelInviteBackgroundController::AskIntoClub});
    BindClick("Root/Invite/SystemButton", [] { ShareModel::Instance().SystemInvite(); });
    BindClick("Root/Invite/ClubButton", {this, [this] {
                                           if (!Account().HasBindFacebook()) return AskIntoClub();
                                           AdLogicManager::Instance().specialOrder = true;
                                           ShareModel::Instance().MessagerInvite();
                                         }});
    for (const TabType tab : {TabType::Send, TabType::Ask, TabType::Invite}) {
      TabOf(tab)->onChange.Set(this, [this, tab](bool on) {
        if (on) SelectTab(tab);
      });
    }
    const auto& global = HotelConfigManager::Instance().Global();
    const int reward = global.InviteRewardDiamond;
    GetItem<Text>("Root/Invite/Count")->SetText("+" + std::to_string(reward));
    GetItem<Text>("Root/Invite/HowTo")
        ->SetText(
            Localized("UI_social_invite_howto_msg", CommonUtils::GetLevelIndex(global.InviteRewardLevel), reward));
  }

  void AddEventListener() override {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(Events::REFRESH_FACEBOOK_FRIENDS, this, &HotelInviteBackgroundController::Refresh);
    bus.AddEventListener(Events::SENTTO_FRIEND_GIFT, this, [this] { Refresh(); });
    bus.AddEventListener(Events::ASKEDFOR_FRIEND_GIFT, this, [this] { Refresh(); });
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const TabType wanted = args.Get<TabType>(0, TabType::Send);
    const TabType tab = Account().HasBindFacebook() ? wanted : TabType::Invite;
    TabOf(tab)->SetOnSilently(true);
    SelectTab(tab);
  }

  // The player may have signed in to the Club, added a friend, or sent an invitation.
  void OnReloadWindow() override {
    Refresh();
    if (Account().HasBindFacebook()) Friends().RequestFacebookFriendsList();
  }

  Ref<Toggle> TabOf(TabType tab) const {
    constexpr const char* Names[] = {"", "Root/Tabs/Send", "Root/Tabs/Ask", "Root/Tabs/Invite"};
    return GetItem<Toggle>(Names[int(tab)]);
  }

  void SelectTab(TabType tab) {
    if (std::exchange(SelectTabType, tab) == tab) return;
    Refresh();
    if (Account().HasBindFacebook()) Friends().RequestFacebookFriendsList();
  }

  void Refresh() {
    const bool bound = Account().HasBindFacebook(), alone = Account().UsesOwnServer();
    const bool asks = SelectTabType == TabType::Ask, invites = SelectTabType == TabType::Invite;
    HotelFBModel::Friends friends;
    if (bound && !invites) friends = asks ? Friends().FBFriendsAskingFor() : Friends().FBFriendsSendingTo();
    friends_->content->DestroyChildren();
    for (const auto& each : friends) AddRow(each);
    friends_->Object().SetActive(!friends.empty());

    GetItem("Root/Invite")->SetActive(!alone && invites);
    GetItem("Root/NoLogin")->SetActive(!alone && !invites && !bound);
    GetItem("Root/NoFriends")->SetActive(friends.empty() && (alone || (!invites && bound)));
    GetItem("Root/AddButton")->SetActive(!alone && !invites && bound);
    GetItem("Root/SendallButton")->SetActive(!friends.empty());
    GetItem<Text>("Root/SendallButton/Text")->SetTerm(asks ? "UI_button_ask_all" : "UI_button_send_all");
    GetItem<Text>("Root/NoFriends/Text")
        ->SetTerm(alone                           ? "UI_friend_alone"
                  : Friends().FBFriends().empty() ? "UI_friend_none"
                  : asks                          ? "UI_friend_all_asked"
                                                  : "UI_friend_all_served");
  }

  void AddRow(const FacebookManager::FacebookFriendInfoModel& each) {
    const auto row = Build("VexloUI/Invite/InviteItem", friends_->content);
    row->SetName(each.Name);
    row->Find<Text>("Desc")->SetText(each.Name);
    HotelFriendHeadController::AddHead(row->Need("Image"), each.Id);
    const bool asks = SelectTabType == TabType::Ask;
    row->Find<Text>("Button/Text")->SetTerm(asks ? "UI_friend_ask" : "UI_friend_send");
    BindClick(row->Need("Button"),
              {this, [asks, id = each.Id] { asks ? Friends().AskGifts({id}) : Friends().SendGifts({id}); }});
  }

  void AskIntoClub() { UIManager::Instance().OpenWindow(UINameConst::ClubPromptUI, {"invite"}); }

  TabType SelectTabType = TabType::None;
  TransformBind<ScrollView> friends_{this, "Root/Friends"};
};
REGISTER_WINDOW(HotelInviteBackgroundController, UINameConst::InviteBackroundUI);

}  // namespace larkmoor
