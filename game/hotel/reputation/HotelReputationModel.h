#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class RoomItem;
struct HotelReputation;

// Not open yet: the good name of each hotel, which brings guests who pay more.
class HotelReputationModel : public Manager<HotelReputationModel> {
 public:
  int GetCurLv(int /*mapId*/) const { return 0; }
  const HotelReputation* GetMapCurReputationConfig(int /*mapId*/) const { return nullptr; }
  int GetCurLvExp(int /*mapId*/) const { return 0; }
  int GetToNextLvExp(int /*mapId*/) const { return 0; }
  bool ShouldAddItemExp(const RoomItem&) const { return false; }
  bool OnUnlockRoomItem(const RoomItem&) { return false; }
  void RefreshReputationUIAndReward(int /*mapId*/, Callback<> onRepShowEnd) { onRepShowEnd(); }
  int GetCurTotalVipNum() const { return 0; }
  int GetMoreCoinOrderCnt(int /*levelId*/) const { return 0; }
  float GetVipGuestPercent(int /*levelId*/) const { return 0; }
  bool IsUnlockReputation() const { return false; }
  bool OnUnlockReputationCheck() { return false; }
  int GetMapTotalExp(int /*mapId*/) const { return 0; }
  int GetTotalExpToNextLv(int /*mapId*/) const { return 0; }
};

}  // namespace larkmoor
