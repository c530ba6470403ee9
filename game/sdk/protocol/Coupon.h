#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct CouponReward : Message {
  RECORD(CouponReward, Message)
  WIRE(1, RewardType, std::string);
  WIRE(2, RewardValue, uint32_t) = 0;
};

struct Coupon : engine::Message {
  RECORD(Coupon, engine::Message)
  WIRE(1, CouponId, std::string);
  WIRE(2, Title, std::string);
  WIRE(3, Message, std::string);
  WIRE(4, Rewards, std::vector<CouponReward>);
  WIRE(5, Expire, uint64_t) = 0;
};

struct CClaimCoupon : Message {
  RECORD(CClaimCoupon, Message)
  using Reply = struct SClaimCoupon;
  WIRE(1, CouponId, std::string);
};
struct SClaimCoupon : Message {
  RECORD(SClaimCoupon, Message)
  WIRE(1, Coupon, std::optional<larkmoor::Coupon>);
};

}  // namespace larkmoor
