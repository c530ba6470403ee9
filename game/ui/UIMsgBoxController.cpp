/*
 * Shows a PopupInfo in one of two ways: the plain message becomes a question for NoticeController,
 * while the one with a picture opens a window of its own and fills it afterwards. A small window
 * that can only be left is registered here, too.
 */
#include "game/ui/UIMsgBoxController.h"

#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/ui/NoticeController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

namespace {

// Shared by the registration and Popup, which have to agree on it.
constexpr char WithTexture[] = "Home/UIMsgBoxWithTexture";

// For a door that leads nowhere yet.
class UIInDevelopingController : public UIWindow {
 public:
  void PrivateAwake() override { BindClick("Root/BtnClose", {this, &UIWindow::Leave}); }
  void OnAndroidBackDown() override { Leave(); }
};

}  // namespace

REGISTER_WINDOW(UIInDevelopingController, "UIInDeveloping");
// Texts, picture and buttons are set only by Fill, so the registration brings contents for a box
// that is opened without Popup.
REGISTER_WINDOW(UIMsgBoxWithTextureController, WithTexture, [](UIMsgBoxWithTextureController& box) {
  box.Fill({.title = "UI_HOME_LACKCOINS_Title", .content = "UI_HOME_LACKCOINS_Content", .imgPath = "coin"});
});

void UIMsgBoxController::Popup(PopupInfo info) {
  // The title and imgPath are not passed on. With showClose = false the back key is locked as
  // well, so that the player has to answer.
  NoticeController::Ask({.DescString = std::move(info.content),
                         .OKCallback = std::move(info.onButtonOk),
                         .OKButtonText = std::move(info.txtOk),
                         .HasCancelButton = info.showCancel,
                         .CancelCallback = std::move(info.onButtonCancel),
                         .CancelButtonText = std::move(info.txtCancel),
                         .HasCloseButton = info.showClose,
                         .IsLockSystemBack = !info.showClose,
                         .IsHighSortingOrder = true},
                        UIWindowType::PopupTip);
}

void UIMsgBoxWithTextureController::Popup(UIMsgBoxController::PopupInfo info) {
  // If there is no window, neither callback is called.
  if (const auto box = UIManager::Instance().OpenWindow<UIMsgBoxWithTextureController>(WithTexture))
    box->Fill(std::move(info));
}

void UIMsgBoxWithTextureController::Fill(UIMsgBoxController::PopupInfo info) {
  GetItem<Text>("Root/BGGroup/Title")->SetTerm(info.title);
  GetItem<Text>("Root/DescriptionText")->SetTerm(info.content);
  GetItem<Text>("Root/GoLevelButton/Text")->SetTerm(info.txtOk);
  // Without a sprite, the template keeps its own picture.
  if (const SpritePtr picture = ConfigSprite(info.imgPath)) GetItem<Image>("Root/Golds")->sprite = picture;
  // `then` is copied, since info ends with Fill but the tap comes later. It is handed to the
  // closing as its onComplete, not called from the tap itself.
  const auto answer = [this](const char* button, Callback<> then) {
    return BindClick(button, {this, [this, then] { CloseWindowWithinUIMgrNew(true, true, then); }});
  };
  answer("Root/GoLevelButton", info.onButtonOk);
  // There is no cancel button here: onButtonCancel belongs to the close button, and showCancel and
  // txtCancel are not used.
  answer("Root/BGGroup/CloseButton", info.onButtonCancel)->SetActive(info.showClose);
}

}  // namespace larkmoor
