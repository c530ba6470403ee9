#include "engine/assets/Template.h"
#include "engine/platform/Browser.h"
#include "engine/render/Texture.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/config/ResourceId.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/SocialEvents.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/downloads/PlainDownloads.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/OutsideAddress.h"
#include "game/social/friends/FriendHead.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/social/mail/HotelMailModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

HotelMailModel& Post() { return HotelMailModel::Instance(); }
HotelFBModel& Friends() { return HotelFBModel::Instance(); }
bool IsInClub() { return AccountManager::Instance().HasBindFacebook(); }

}  // namespace

// The letters that the player has got, and on a page of its own what friends have sent or ask for.
class HotelFBMailBoxController : public UIWindow {
  enum class Tab { System = 1, Friend };

  void PrivateAwake() override {
    BindClick("Root/FBButton", [] { UIManager::Instance().OpenWindow(UINameConst::ClubPromptUI); });
    for (const Tab tab : {Tab::System, Tab::Friend}) {
      TabOf(tab)->onChange.Set(this, [this, tab](bool on) {
        if (on) SelectTab(tab);
      });
    }
  }

  void AddEventListener() override {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(Events::REFRESH_SYSTEM_MAIL, this, &HotelFBMailBoxController::Refresh);
    bus.AddEventListener(Events::REFRESH_FRIEND_MAIL, this, &HotelFBMailBoxController::Refresh);
    bus.AddEventListener(Events::CLAIMED_SYSTEM_MAIL_REWARD, this, [this] { OnAnswered(); });
    bus.AddEventListener(Events::CLAIMED_FRIEND_GIFT, this, [this] { OnAnswered(); });
    bus.AddEventListener(Events::REPLIED_FRIEND_GIFT, this, [this] { OnAnswered(); });
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const bool onlyGifts = !Post().HasMails() && Friends().CheckIsHaveFriendGifts();
    const Tab tab = args.Get<Tab>(0, onlyGifts ? Tab::Friend : Tab::System);
    TabOf(tab)->SetOnSilently(true);
    SelectTab(tab);
  }
  void OnReloadWindow() override { SelectTab(TabType); }  // the player may have signed in to the Club

  Ref<Toggle> TabOf(Tab tab) const {
    return GetItem<Toggle>(tab == Tab::Friend ? "Root/Tabs/FriendButton" : "Root/Tabs/SystemButton");
  }

  void SelectTab(Tab tab) {
    TabType = tab;
    Refresh();
    if (tab == Tab::System) Post().RequestMailList();
    if (tab == Tab::Friend && IsInClub()) Friends().RequestFacebookFriendsList();
  }

  void OnAnswered() {
    Refresh();
    if (!Post().HasMails() && !Friends().CheckIsHaveFriendGifts()) Leave();
  }

  void Refresh() {
    letters_->content->DestroyChildren();
    const bool friends = TabType == Tab::Friend;
    if (!friends) {
      for (const Mail& mail : Post().Mails()) AddRow(mail);
    } else if (Friends().CheckIsHaveFriendGifts()) {
      for (const Gift& gift : Friends().FBGifts()) AddRow(gift);
    }
    const bool stranger = friends && !IsInClub();
    GetItem("Root/Facebook")->SetActive(stranger);
    if (AccountManager::Instance().UsesOwnServer()) GetItem<Text>("Root/Facebook/Text")->SetTerm("UI_friend_alone");
    GetItem("Root/FBButton")->SetActive(stranger);
    GetItem("Root/Nothing")->SetActive(!stranger && letters_->content->Children().empty());
    GetItem<Text>("Root/Nothing/Text")->SetTerm(friends ? "UI_mail_box_no_gifts" : "UI_mail_box_empty");
  }

  Ref<SceneObject> AddRow(const std::string& id, const std::string& title) {
    const auto row = Build("VexloUI/Mail/FBMailBoxItem2", letters_->content);
    row->SetName(id);
    row->Find<Text>("Title")->SetText(title);
    row->Need("New")->SetActive(!Post().GetIsReadStateById(id));
    return row;
  }

  void AddRow(const Mail& mail) {
    const auto row = AddRow(mail.MailId, HotelMailModel::GetSystemMailTitle(mail));
    row->Need("Gift")->SetActive(!mail.Rewards.empty());
    BindClick(row->Need("Button"),
              {this, [mailId = mail.MailId] { UIManager::Instance().OpenWindow("VexloUI/Mail/Mail", {mailId}); }});
  }

  void AddRow(const Gift& gift) {
    const auto* sender = Friends().FindFriend(gift.SenderFacebookId);
    const bool asks = gift.GiftStatus == GiftStatus::Asked;
    const auto row = AddRow(gift.GiftId, sender ? sender->Name : Localized("UI_friend_somebody"));
    HotelFriendHeadController::AddHead(row->Need("Icon"), gift.SenderFacebookId);
    row->Need("Gift")->SetActive(!asks);
    row->Find<Image>("Gift")->sprite = Rewards::Icon(ResourceId::Energy);
    row->Find<Text>("Gift/Number")->SetText("X1");
    row->Find<Text>("Button/Text")->SetTerm(asks ? "UI_mailbox_panel_help_text" : "UI_mailbox_panel_accept_btn");
    BindClick(row->Need("Button"), {this, [row, asks, id = gift.GiftId] {
                                      Post().SetIsReadStateById(id, true);
                                      row->Need("New")->SetActive(false);
                                      asks ? Friends().ReplyGifts({id})
                                           : Friends().ClaimGifts({id}, row->Need("Gift")->WorldPosition());
                                    }});
  }

  Tab TabType = Tab::System;
  TransformBind<ScrollView> letters_{this, "Root/Letters"};
};
REGISTER_WINDOW(HotelFBMailBoxController, "VexloUI/Mail/FBMailBox");

// One letter. Whoever closes it without an answer finds it in the mailbox; an announcement would only come again, so
// that is its answer.
class HotelMailController : public UIWindow {
 public:
  void Show(const Mail& mail) {
    mail_ = mail;
    GetItem<Text>("Root/BGGroup/Title")->SetText(HotelMailModel::GetSystemMailTitle(mail));
    GetItem<Text>("Root/Letter/Viewport/Content/Message")->SetText(HotelMailModel::GetSystemMailMessage(mail));
    ShowPicture();
    ShowRewards();
    ShowTimeLeft();
    GetItem("Root/OKButton")->SetActive(mail.Link.empty());
    GetItem("Root/GotoButton")->SetActive(!mail.Link.empty());
    if (!mail.Rewards.empty()) ok_->SetTerm("UI_mail_claim");
  }

 private:
  void PrivateAwake() override {
    BindClick("Root/OKButton", {this, &HotelMailController::Answer});
    BindClick("Root/GotoButton", {this, [this] {
                                    if (const std::string page = OutsideAddress(mail_.Link); !page.empty())
                                      Browser::Open(page);
                                    Answer();
                                  }});
    BindClick("Root/BGGroup/CloseButton", {this, [this] {
                                             if (mail_.MailType == MailType::Announcement)
                                               Post().ClaimMail(mail_.MailId, {});
                                             Leave();
                                           }});
    Repeat("time left", 1, 1, [this] { ShowTimeLeft(); });
  }

  void OnOpenWindow(const OpenArgs& args) override {
    const std::string mailId = args.Get<std::string>(0);
    Post().SetIsReadStateById(mailId, true);
    if (const Mail* mail = Post().Find(mailId)) Show(*mail);
  }

  // Until it is here, and if there is none, an envelope lies in its place.
  void ShowPicture() {
    const auto onFetched = [this](bool fetched, const NetworkFileIOManager::Bytes& bytes, int) {
      const auto texture = fetched ? Texture::Load(*bytes, mail_.ImgUrl) : nullptr;
      if (!texture) return;
      const auto picture = GetItem("Root/Picture/Image");
      picture->Get<Image>()->sprite = Sprite::Whole(texture);
      picture->SetActive(true);
      GetItem("Root/Picture/Envelope")->SetActive(false);
    };
    if (!mail_.ImgUrl.empty()) NetworkFileIOManager::Instance().GetFileBytesWithUrl(mail_.ImgUrl, {this, onFetched});
  }

  void ShowRewards() {
    const auto rewards = GetItem("Root/Rewards");
    for (const MailReward& reward : mail_.Rewards) {
      const ItemData item = Rewards::Useful({int(reward.RewardId), int(reward.RewardValue)});
      const auto card = Build("VexloUI/Mail/MailCell", rewards);
      card->Find<Image>("Icon")->sprite = Rewards::Icon(item.id);
      card->Find<Text>("CountText")->SetText(Rewards::AmountText(item));
    }
  }

  void ShowTimeLeft() {
    const int64_t left = int64_t(mail_.Expire) - APIManager::Instance().GetServerTime();
    const auto label = GetItem<Text>("Root/RemainingTime");
    label->SetText(left > 0 ? Localized("UI_common_expired_time", CommonUtils::FormatLongToTimeStr(left)) : "");
  }

  void Answer() {
    const bool claims = !mail_.Rewards.empty() || mail_.MailType == MailType::Announcement;
    if (!claims || !Post().Find(mail_.MailId)) return Leave();
    if (!APIManager::Instance().HasNetwork()) {
      CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_store_common_offlineerr_text", .HasCloseButton = false});
      return Leave();
    }
    Post().ClaimMail(mail_.MailId, {this, [this](HotelMailModel::Answer answer) {
                                      Leave();
                                      if (answer == HotelMailModel::Answer::Paid) return;
                                      const bool later = answer == HotelMailModel::Answer::Later;
                                      CommonUtils::OpenCommonConfirmWindow(
                                          {.DescString = later ? "UI_mail_claim_later" : "UI_mail_claim_refused"});
                                    }});
  }

  Mail mail_;
  TransformBind<Text> ok_{this, "Root/OKButton/Text"};
};
REGISTER_WINDOW(HotelMailController, "VexloUI/Mail/Mail", [](HotelMailController& letter) {
  letter.Show({.Rewards = {{.RewardValue = 10, .RewardId = ResourceId::Diamond}},
               .LocaleMailInfos = {{"en", {.Title = "Welcome!", .Message = "Your room is ready."}}}});
});

}  // namespace larkmoor
