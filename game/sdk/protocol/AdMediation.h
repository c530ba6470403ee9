#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct CGetAdMediationConfigs : Message {
  RECORD(CGetAdMediationConfigs, Message)
  using Reply = struct SGetAdMediationConfigs;
};
struct SGetAdMediationConfigs : Message {
  RECORD(SGetAdMediationConfigs, Message)
  WIRE(1, Json, std::string);
};

}  // namespace larkmoor
