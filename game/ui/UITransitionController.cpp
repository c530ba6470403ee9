/*
 * Opens a covering window that stops the music and leaves by itself after a fixed time.
 */
#include "game/ui/UITransitionController.h"

#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

constexpr double SecondsCovered = 3.5;

REGISTER_WINDOW(UITransitionController, "Home/UITransition");

void UITransitionController::Show() { UIManager::Instance().OpenWindowNew<UITransitionController>(); }

void UITransitionController::OnOpenWindow(const OpenArgs&) {
  isPlayDefaultOpenAudio = false;
  AudioManager::Instance().StopAllMusic();
  // Opening it again while it is shown starts the time anew.
  Cancel("leave");
  Repeat("leave", SecondsCovered, 0, [this] { Leave(); });
}

}  // namespace larkmoor
