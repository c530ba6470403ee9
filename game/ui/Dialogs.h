#pragma once
#include "game/ui/NoticeUIData.h"
#include "game/ui/UIWindowLayer.h"

// What every feature asks and shows in the same way.
namespace larkmoor {

namespace CommonUtils {

// A dialog that is still unanswered stays; this one follows.
//   CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_quit_game_tips_text", .OKCallback = {this, &Menu::Quit}});
void OpenCommonConfirmWindow(NoticeUIData data, UIWindowType type = UIWindowType::PopupTip);

// Waits for a tap anywhere on the screen, such as one that closes a bubble, and then calls back. With `seconds` it
// calls after that time at the latest. There is one at a time: another one is refused while it waits.
void BubbleCloseButton(Callback<> action, float seconds = 0, bool canClick = true);

// Between these no window can be touched, but questions can still be answered. There is one mask for all, and whoever
// closes it closes it for everybody: what one routine or window does alone takes an engine::InputBlock instead.
void OpenGlobalMask();
void CloseGlobalMask();

}  // namespace CommonUtils

namespace Global {

// Takes all touches until it is hidden again or the time is over.
void ShowUIWaiting(float timeout = 10, Callback<> onTimeout = {});
void HideUIWaiting();

// A line that floats up over everything and fades, such as why something didn't work. A key, or the words themselves.
void ShowHint(std::string_view text);

}  // namespace Global

}  // namespace larkmoor
