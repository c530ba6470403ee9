#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// The sounds of decorating, each for an event of the main bus. It listens from its first use on.
class HotelAudioModel : public Manager<HotelAudioModel> {
 public:
  void OnWake() override;
};

}  // namespace larkmoor
