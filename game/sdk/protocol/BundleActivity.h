#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct BundleActivity : Message {
  RECORD(BundleActivity, Message)
  WIRE(1, BundleId, std::string);
  WIRE(2, BundleType, std::string);
  WIRE(3, StartTime, uint64_t) = 0;
  WIRE(4, EndTime, uint64_t) = 0;
  WIRE(6, Config, std::string);
  WIRE(7, ManualEnd, bool) = false;
  WIRE(8, ImgUrl, std::string);
};

struct BundleResActivity : Message {
  RECORD(BundleResActivity, Message)
  WIRE(1, BundleId, std::string);
  WIRE(2, BundleType, std::string);
  WIRE(3, StartTime, uint64_t) = 0;
  WIRE(4, EndTime, uint64_t) = 0;
  WIRE(6, Config, std::string);
  WIRE(7, ManualEnd, bool) = false;
  WIRE(8, ResourcePath, std::vector<std::string>);
  WIRE(9, ImgUrl, std::string);
};

struct CGetBundles : Message {
  RECORD(CGetBundles, Message)
  using Reply = struct SGetBundles;
};
struct SGetBundles : Message {
  RECORD(SGetBundles, Message)
  WIRE(1, BundleActivities, std::vector<BundleActivity>);
};

struct CGetResBundles : Message {
  RECORD(CGetResBundles, Message)
  using Reply = struct SGetResBundles;
  WIRE(1, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
  WIRE(2, Version, uint64_t) = 0;
};
struct SGetResBundles : Message {
  RECORD(SGetResBundles, Message)
  WIRE(1, BundleActivities, std::vector<BundleResActivity>);
};

struct CGetNewResBundles : Message {
  RECORD(CGetNewResBundles, Message)
  using Reply = struct SGetNewResBundles;
  WIRE(1, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
  WIRE(2, Version, uint64_t) = 0;
};
struct SGetNewResBundles : Message {
  RECORD(SGetNewResBundles, Message)
  WIRE(1, BundleActivities, std::vector<BundleResActivity>);
};

}  // namespace larkmoor
