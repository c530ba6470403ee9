#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// What the common dialog says and asks. Texts are keys or plain words.
struct NoticeUIData {
  std::string DescString;
  Callback<> OKCallback;
  std::string OKButtonText = "UI_button_ok";
  bool HasCancelButton = false;
  Callback<> CancelCallback;
  std::string CancelButtonText = "UI_button_no";
  bool HasCloseButton = true;
  bool NoTweenClose = false;
  bool IsLockSystemBack = false;    // the back key does nothing, here and on the loading screen
  bool IsHighSortingOrder = false;  // in front of other questions, too
};

}  // namespace larkmoor
