#pragma once
#include <string>

#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace larkmoor::UIInterface {

// A message to the player. Texts are keys or plain words.
struct PopupInfo {
  std::string content, txtOk = "UI_button_ok", txtCancel = "UI_button_no";
  bool showCancel = false, showClose = true;  // without the close button, the back key doesn't close it either
  Callback<> onButtonOk, onButtonCancel;
};

// As the common dialog, in front of everything.
void ShowMsgBox(PopupInfo info);

inline constinit Hook<void()> ShowRateUsUI;

}  // namespace larkmoor::UIInterface
