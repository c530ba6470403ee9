#pragma once

namespace larkmoor {

// What becomes of a wish to change a balance. It tests as true once that is done, saved and reported; otherwise nothing
// at all has happened, and this says why not:
//
//   const BalanceAnswer paid = HotelDiamondModel::Instance().CostDiamond(price, ItemChangeReason::SpeedUp);
//   if (!paid) return paid.reason == BalanceAnswer::TooLittle ? OpenShop() : Close();
struct BalanceAnswer {
  enum Reason {
    Done,
    NoAmount,   // less than 1
    TooLittle,  // is there
    Unknown,    // there is no such world or item
  };
  BalanceAnswer(Reason reason) : reason(reason) {}
  explicit operator bool() const { return reason == Done; }

  Reason reason;
};

// When the counters on the screen hear of a change. With Later they keep the old number, and whoever lets the reward
// fly to them tells them on its arrival.
enum class Announce { Now, Later };

}  // namespace larkmoor
