#pragma once
#include <chrono>

#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

// Measures how long this machine takes to enter each scene. That is real time, which differs from run to run: it goes
// into the providers' log and nowhere else.
class APTPlugin : public IServiceProvider {
 public:
  static constexpr char Key[] = "AndroidPerformanceTuner";
  enum class State { None, Loading, Login, Home, Merge };

  void Initialize() { m_PluginDefine = {"", Key, "1.0"}; }
  void StartRecording(State state);  // ends one that still runs
  void StopRecording();

 private:
  std::optional<State> state_;
  std::chrono::steady_clock::time_point since_;
};

}  // namespace larkmoor
