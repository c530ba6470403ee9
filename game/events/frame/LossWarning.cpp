#include "game/events/frame/LossWarning.h"

namespace larkmoor {

void LossWarning::PrivateAwake() {
  BindClick("Root/QuitButton", [this] {
    OnGiveUp(atStake_);
    Answer(quit_);
  });
  for (const char* button : {"Root/ContinueButton", "Root/BGGroup/CloseButton"})
    BindClick(button, [this] { Answer(stay_); });
}

void LossWarning::OnOpenWindow(const OpenArgs& args) {
  quit_ = args.Get<Callback<>>(0);
  stay_ = args.Get<Callback<>>(1);
  atStake_ = args.Get<int>(2);
  Show(atStake_);
}

// The level goes on, or ends, while the window is still on its way out.
void LossWarning::Answer(Callback<>& answer) {
  const Callback<> call = std::exchange(answer, {});
  Leave();
  call();
}

}  // namespace larkmoor
