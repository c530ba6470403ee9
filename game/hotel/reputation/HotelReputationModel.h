#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the good name of each hotel, which brings guests who pay more.
class HotelReputationModel : public Manager<HotelReputationModel> {
 public:
  int GetCurLv(int /*mapId*/) const { return 0; }
  int GetCurTotalVipNum() const { return 0; }
  int GetMoreCoinOrderCnt(int /*levelId*/) const { return 0; }
  float GetVipGuestPercent(int /*levelId*/) const { return 0; }
};

}  // namespace larkmoor
