#include "engine/platform/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/GamePauseManager.h"
#include "game/sdk/downloads/PlainDownloads.h"
#include "game/sdk/network/ApiSession.h"
#include "game/social/ShareSheet.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class ShareSheetController : public UIWindow {
 public:
  void Show(const ShareSheet& sheet) {
    address_ = sheet.address;
    const bool isPage = sheet.address.starts_with("http");
    GetItem<Text>("Root/BGGroup/Title")->SetText(sheet.title);
    GetItem<Text>("Root/Message")->SetText(sheet.text);
    GetItem<InputField>("Root/Address")->SetText(sheet.address);
    GetItem<Text>("Root/Hint")
        ->SetTerm(!isPage                          ? "UI_share_file"
                  : IsOnThisMachine(sheet.address) ? "UI_share_link_here"
                                                   : "UI_share_link");
    ShowPicture(sheet.picture);
    if (!sheet.imageUrl.empty())
      OnlineImgManager::Instance().LoadImage(sheet.imageUrl, {this, &ShareSheetController::ShowPicture});
  }

 private:
  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &UIWindow::Leave});
    BindClick("Root/CopyButton", {this, &ShareSheetController::Copy});
  }

  void ShowPicture(SpritePtr picture) {
    picture_->Object().SetActive(bool(picture));
    picture_->sprite = std::move(picture);
  }

  // Now the player goes to where the others are.
  void Copy() {
    Device::SetClipboard(address_);
    GetItem<Text>("Root/CopyButton/Text")->SetTerm("UI_share_copied");
    GamePauseManager::Instance().RegisterPauseReason(GamePauseManager::PauseReasonMask::Share);
  }

  std::string address_;
  TransformBind<Image> picture_{this, "Root/Picture/Image"};
};
REGISTER_WINDOW(ShareSheetController, "Social/ShareSheet", [](ShareSheetController& window) {
  window.Show({.title = Localized("UI_share_unlock_restaurant_title"),
               .text = Localized("UI_share_unlock_restaurant_msg"),
               .address = "http://127.0.0.1:8700/landing_page/share?locale=en&map=map1"});
});

void ShareSheet::Open() const {
  AdLogicManager::Instance().specialOrder = true;
  UIManager::Instance().OpenWindow<ShareSheetController>("Social/ShareSheet")->Show(*this);
}

}  // namespace larkmoor
