#pragma once

// The player's consent to the privacy terms, without which the game goes no further than its loading screen. It is
// asked for once.
namespace larkmoor::PrivacyModel {

bool ShouldShowPrivacy();  // it is still missing
void TryToShowPrivacy();   // asks, unless it has been given or the question is on the screen already
void SetPrivacyAgreed();

}  // namespace larkmoor::PrivacyModel
