/*
 * Passes requests for message boxes on to their controllers, so that callers need only this
 * namespace.
 */
#pragma once
#include "game/core/Registry.h"
#include "game/ui/UIMsgBoxController.h"

// How features ask for message boxes.
namespace larkmoor::UIInterface {

using PopupInfo = UIMsgBoxController::PopupInfo;

inline void ShowMsgBox(PopupInfo info) { UIMsgBoxController::Popup(std::move(info)); }
inline void ShowMsgBoxWithTexture(PopupInfo info) { UIMsgBoxWithTextureController::Popup(std::move(info)); }
void ShowLackResMsgBox(int itemId, const Callback<>& onClose);

// Constant-initialized, so it is ready before any dynamic initializer runs.
inline constinit Hook<void()> ShowRateUsUI;

}  // namespace larkmoor::UIInterface
