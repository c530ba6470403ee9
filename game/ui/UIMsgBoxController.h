#pragma once
#include <string>

#include "game/ui/HomeHud.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A message to the player, shown as the common dialog in front of everything.
struct UIMsgBoxController {
  // Texts are keys or plain words. Title and picture are for the box that has a place for them.
  struct PopupInfo {
    std::string title, content, txtOk = COMMON_BUTTON_OK, txtCancel = COMMON_BUTTON_CANCEL;
    bool showCancel = false, showClose = true;  // without the close button, the back key doesn't close it either
    Callback<> onButtonOk, onButtonCancel;
    std::string imgPath;  // as tables name sprites
  };
  static void Popup(PopupInfo info);

  static constexpr char COMMON_TITLE_MSG[] = "UI_POPUP_MESSAGE_Title";
  static constexpr char COMMON_TITLE_FAILED[] = "UI_POPUP_FAILED_Title";
  static constexpr char COMMON_BUTTON_OK[] = "UI_button_ok";
  static constexpr char COMMON_BUTTON_CANCEL[] = "UI_button_cancel";
  static constexpr char UI_NTWORKOVERTIME_Content[] = "UI_notice_connect_error";
};

// The same with a title and a picture, and one button.
class UIMsgBoxWithTextureController : public UIWindow {
 public:
  static void Popup(UIMsgBoxController::PopupInfo info);
  void Fill(UIMsgBoxController::PopupInfo info);

  void OnOpenWindow(const OpenArgs&) override { HomeHud::StepAside(); }
  void OnCloseWindow(bool) override { HomeHud::ComeBack(this); }
};

}  // namespace larkmoor
