#include <algorithm>
#include <ctime>

#include "engine/assets/Template.h"
#include "engine/platform/Browser.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/core/TextParse.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/social/contact/ContactUsModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

// Opens the web address that is tapped in a label.
class LetterLinks : public Component, public ClickHandler {
 public:
  void OnPointerClick(const PointerEvent& event) override {
    const std::string address = Object().Get<Text>()->LinkAt(Screen::Current().ToLocal(Object(), event.position));
    if (!address.empty()) Browser::Open(address);
  }
};

std::string WrittenAt(uint64_t milliseconds) {
  const std::time_t local = int64_t(milliseconds) / 1000 + GameClock().DeviceOffset(int64_t(milliseconds));
  char text[32];
  return {text, std::strftime(text, sizeof text, "%F %T", std::gmtime(&local))};
}

void TellContact(const char* words) { CommonUtils::OpenCommonConfirmWindow({.DescString = words}); }

}  // namespace

// The talk with our support, the latest words at the end. What couldn't be sent stays in its field.
class ContactUsController : public UIWindow {
 public:
  void Show(const SListUserComplainMessage& talk) {
    using enum UserComplainMessageType;
    for (const UserComplainMessage& message : talk.Messages) {  // other kinds aren't for the player
      if (message.MessageType == Complain || message.MessageType == Reply) Add(message);
    }
    ScrollToEnd();
  }

 private:
  void PrivateAwake() override {
    BindClick("Root/SendButton", {this, &ContactUsController::Send});
    letter_->allows = [](char32_t character) { return character <= 0xFFFF; };  // no emoji
    letter_->onChange.Add(this, &ContactUsController::ShowLength);
    ShowLength(letter_->GetText());
  }

  void OnOpenWindow(const OpenArgs&) override {
    email_->SetText(ContactUsModel::GetSubscribeEmailAddress());
    const bool alone = AccountManager::Instance().UsesOwnServer();
    if (alone) nothing_->SetTerm("UI_contactus_alone");
    for (const char* part : {"EmailInputField", "InputField", "Length", "SendButton"})
      GetItem("Root")->Need(part)->SetActive(!alone);
    constexpr float LongestWait = 10;
    Global::ShowUIWaiting(LongestWait);
    ContactUsModel::Instance().GetMessageList({this,
                                               [this](const SListUserComplainMessage& talk) {
                                                 Global::HideUIWaiting();
                                                 RedPointCenter::Instance().Set("menu.set.contact_us", 0);
                                                 Show(talk);
                                               }},
                                              {this, [this, alone] {
                                                 Global::HideUIWaiting();
                                                 if (!alone) nothing_->SetTerm("UI_contactus_unreachable");
                                               }});
  }
  void OnAndroidBackDown() override {}  // a letter is soon lost

  void Add(const UserComplainMessage& message) {
    const bool reply = message.MessageType == UserComplainMessageType::Reply;
    const auto cell =
        Build(reply ? "VexloUI/ContactUs/ContactUsItem" : "VexloUI/ContactUs/ContactUsItem2", letters_->content);
    const auto words = cell->Find<Text>("Image/Text");
    words->SetText(reply ? ContactUsModel::WithLinks(message.Message) : message.Message);
    if (reply) words->Object().Add<LetterLinks>();
    cell->Find<Text>("Image/Time")->SetText(WrittenAt(message.CreatedAt));
    nothing_->Object().SetActive(false);
    GetItem("Root/Alone")->SetActive(AccountManager::Instance().UsesOwnServer());
  }

  void ScrollToEnd() {
    Layout::Rebuild(letters_->content);
    letters_->StopMovement();
    letters_->SetVertical(0);
  }

  void ShowLength(const std::string& text) {
    const auto length = std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; });
    GetItem<Text>("Root/Length")->SetText(std::to_string(length) + "/" + std::to_string(ContactUsModel::LongestLetter));
  }

  void Send() {
    const std::string email = email_->GetText(), text = letter_->GetText();
    if (text.empty()) return TellContact("UI_contactus_panel_input_popup_text");
    if (!email.empty() && !CommonUtils::IsEmail(email)) return TellContact("UI_contactus_panel_email_err_text");
    if (std::string(CommonSave().email).empty() && !email.empty()) CommonSave().email = email;
    constexpr float LongestWait = 30;
    Global::ShowUIWaiting(LongestWait);
    ContactUsModel::Instance().SendMyMessage(email, text,
                                             {this,
                                              [this](const UserComplainMessage& sent) {
                                                Global::HideUIWaiting();
                                                letter_->SetText("");
                                                Add(sent);
                                                ScrollToEnd();
                                              }},
                                             {this, [] {
                                                Global::HideUIWaiting();
                                                TellContact("UI_contactus_panel_send_err_text");
                                              }});
  }

  TransformBind<ScrollView> letters_{this, "Root/Letters"};
  TransformBind<Text> nothing_{this, "Root/Nothing"};
  TransformBind<InputField> letter_{this, "Root/InputField"}, email_{this, "Root/EmailInputField"};
};
REGISTER_WINDOW(ContactUsController, ContactUsModel::Window, [](ContactUsController& window) {
  window.Show({.Messages = {{.Message = "The fountain is dry."},
                            {.Message = "It's mended! See https://larkmoor.example/fountain",
                             .MessageType = UserComplainMessageType::Reply}}});
});

}  // namespace larkmoor
