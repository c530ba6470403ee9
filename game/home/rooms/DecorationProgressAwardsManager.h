#pragma once
#include <vector>

#include "game/config/ItemData.h"
#include "game/core/Event.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct DecoReward;

inline constexpr GameEvent<> DO_REFRESH_DECOAWARDS{"DO_REFRESH_DECOAWARDS"};  // a gift may have come or gone

// The gifts on the way through a room. Each is known by its place among those of its room.
class DecorationProgressAwardsManager : public Manager<DecorationProgressAwardsManager> {
 public:
  // Cleanings and decorated places of all rooms together: what features open by.
  int GetRoomDecoProgress() const;

  std::vector<const DecoReward*> GetRewards(int roomId) const;  // the nearest first
  bool IsGetRewards(int roomId, int index) const;
  bool IsCanGetAwards(int roomId, int index) const;  // enough of that room is decorated, and it is still there
  bool IsGiftWaiting(int roomId) const;              // any of them
  bool IsCanShowRedPoint() const;                    // so in any room

  std::vector<ItemData> Claim(int roomId, int index);  // what was granted, for Rewards::Fly
};

}  // namespace larkmoor
