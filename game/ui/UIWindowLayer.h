#pragma once
#include "engine/types/Record.h"

namespace larkmoor {

// Normal windows take turns, and popups lie on top of each other; both are on the stack, which brings back what was
// shown before. Fixed ones, such as the home screen, and system tips stay beside it: nobody closes them but themselves.
ENUM(UIWindowType, Normal, PopupTip, Fixed, SystemPopupTip)

// Who stands in front of whom on the screen. Windows in the same layer lie in the order of their opening, 20 numbers
// apart; in between there is room for the parts of a window that ask for an order of their own.
enum class UIWindowLayer {
  None = 0,            // the one that goes with the window's type
  Normal0 = 800,       // the room while it is being decorated
  Blur = 950,          // all behind it, seen as through misted glass
  Normal = 1000,       // screens, fixed ones too
  PopupTip = 3000,     // popups, bubbles
  Effect = 8000,       // what flies from one window to another
  Waiting = 9000,      // nothing below may be touched until an answer is there
  TapCatcher = 9900,   // hears taps anywhere
  Max = 10000,         // the story
  Guide = 10500,       // points at whatever a window shows
  SystemTip = 11000,   // covers of scene changes
  Dialog = 12000,      // questions that must be answered
  HighDialog = 12500,  // ... even before those
  Advert = 12800,      // as if another program had the screen
  Debug = 13000,
  End = 14000
};

}  // namespace larkmoor
