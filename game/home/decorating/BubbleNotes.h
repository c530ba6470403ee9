#pragma once
#include "game/core/Manager.h"

// Two notes that can hang on a bubble. Each is on one bubble at a time, and is hidden with it.
namespace larkmoor {

class UIBubble;

// How much of a place's price is missing, with a button to do something about it.
namespace LackBuyPanel {

// False, and nothing is shown, if the place can be paid for or the screen's style has no such panel.
bool TryShow(UIBubble& bubble, Callback<> onBuy);
void Hide();
void HideIfAffordable();

}  // namespace LackBuyPanel

// Tells the player that bubbles are for tapping.
namespace DecorationTip {

inline bool ShouldShowDecoTip = false;
void PutAt(const Ref<UIBubble>& bubble);  // none takes it away

}  // namespace DecorationTip
}  // namespace larkmoor
