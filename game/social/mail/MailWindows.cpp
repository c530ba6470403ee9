#include "engine/assets/Template.h"
#include "engine/platform/Browser.h"
#include "engine/render/Texture.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/SocialEvents.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/downloads/PlainDownloads.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/OutsideAddress.h"
#include "game/social/mail/HotelMailModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

HotelMailModel& Post() { return HotelMailModel::Instance(); }

}  // namespace

// The letters that the player has got.
//
// Not open yet: what friends have sent, on a page of its own.
class HotelFBMailBoxController : public UIWindow {
  void PrivateAwake() override { BindClick("Root/BGGroup/CloseButton", {this, &UIWindow::Leave}); }

  void AddEventListener() override {
    EventDispatcher::Instance().AddEventListener(Events::REFRESH_SYSTEM_MAIL, this, &HotelFBMailBoxController::Refresh);
    EventDispatcher::Instance().AddEventListener(Events::CLAIMED_SYSTEM_MAIL_REWARD, this, [this] {
      Refresh();
      if (!Post().HasMails()) Leave();
    });
  }

  void OnOpenWindow(const OpenArgs&) override {
    Refresh();
    Post().RequestMailList();
  }
  void OnReloadWindow() override { Refresh(); }

  void Refresh() {
    letters_->content->DestroyChildren();
    for (const Mail& mail : Post().Mails()) AddRow(mail);
    nothing_->SetActive(!Post().HasMails());
  }

  void AddRow(const Mail& mail) {
    const auto row = Build("VexloUI/Mail/FBMailBoxItem2", letters_->content);
    row->SetName(mail.MailId);
    row->Find<Text>("Title")->SetText(HotelMailModel::GetSystemMailTitle(mail));
    row->Need("Icon/New")->SetActive(!Post().GetIsReadStateById(mail.MailId));
    row->Need("Gift")->SetActive(!mail.Rewards.empty());
    BindClick(row->Need("Button"),
              {this, [mailId = mail.MailId] { UIManager::Instance().OpenWindow("VexloUI/Mail/Mail", {mailId}); }});
  }

  TransformBind<ScrollView> letters_{this, "Root/Letters"};
  TransformBind<SceneObject> nothing_{this, "Root/Nothing"};
};
REGISTER_WINDOW(HotelFBMailBoxController, "VexloUI/Mail/FBMailBox");

// One letter. Whoever closes it without an answer finds it in the mailbox.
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
    BindClick("Root/BGGroup/CloseButton", {this, &UIWindow::Leave});
    BindClick("Root/OKButton", {this, &HotelMailController::Answer});
    BindClick("Root/GotoButton", {this, [this] {
                                    if (const std::string page = OutsideAddress(mail_.Link); !page.empty())
                                      Browser::Open(page);
                                    Answer();
                                  }});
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
      const ItemData item{int(reward.RewardId), int(reward.RewardValue)};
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
