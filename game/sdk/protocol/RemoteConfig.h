#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct ConfigVersionCode : Message {
  RECORD(ConfigVersionCode, Message)
  WIRE(1, AndroidVersion, uint32_t) = 0;
  WIRE(2, IosVersion, uint32_t) = 0;
};

struct CGetSegmentationConfig : Message {
  RECORD(CGetSegmentationConfig, Message)
  using Reply = struct SGetSegmentationConfig;
  WIRE(1, ConfigKey, std::vector<std::string>);  // the modules asked for
  WIRE(2, ConfigGroupId, std::map<std::string, uint32_t>);
};

// All by module.
struct SGetSegmentationConfig : Message {
  RECORD(SGetSegmentationConfig, Message)
  WIRE(1, ConfigData, std::map<std::string, std::string>);
  WIRE(2, GroupIdData, std::map<std::string, uint32_t>);
  WIRE(3, VersionCode, std::map<std::string, ConfigVersionCode>);
  WIRE(4, CampaignTypeCode, int32_t) = 0;
};

}  // namespace larkmoor
