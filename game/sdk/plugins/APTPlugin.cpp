/*
 * Times the loading of a state from StartRecording to StopRecording and logs the milliseconds, by
 * a steady clock that changes to the system's time don't disturb.
 */
#include "game/sdk/plugins/APTPlugin.h"

#include "game/core/Format.h"

namespace larkmoor {

void APTPlugin::StartRecording(State state) {
  StopRecording();
  state_ = state;
  since_ = std::chrono::steady_clock::now();
}

void APTPlugin::StopRecording() {
  if (!state_) return;
  const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - since_;
  WriteProviderLog("performance", Format("state {0} loaded in {1:0.#} ms", int(*state_), taken.count()), Traced::No);
  state_.reset();
}

}  // namespace larkmoor
