#pragma once
#include "game/core/Manager.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// Whether the game runs with the network. Started without one, it plays from the content on the device, and asks the
// server for newer content as soon as it can.
class NetworkSubSystem : public GlobalSystem<NetworkSubSystem> {
 public:
  bool UseNetwork() const { return useNetwork_; }  // once true, it stays so

  void Init() override;

 private:
  Routine WaitForNetwork();

  bool useNetwork_ = false;
};

}  // namespace larkmoor
