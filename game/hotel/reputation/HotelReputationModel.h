#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class RoomItem;
struct HotelReputation;
struct StorageReputation;
struct StorageRoomReputation;

// The good name of each hotel. Furniture earns experience, each place as much as the best piece bought for it; at
// certain moments that becomes a star, which pays a reward and brings VIP guests to the levels of all hotels.
class HotelReputationModel : public Manager<HotelReputationModel> {
 public:
  static constexpr char RedPoint[] = "reputation";
  static constexpr char CleanAddReputationUniCode[] = "CleanBtnClick";

  void Init();
  bool IsUnlockReputation() const;
  bool OnUnlockReputationCheck();  // opens it, with a first star for the hotel where the player is; false if it is open

  // --- How a hotel stands. One without rows has no levels, and all that depends on them is 0.
  int GetCurLv(int mapId) const;     // its stars
  int GetMaxLevel(int mapId) const;  // -1 without rows
  int GetMapTotalExp(int mapId) const;
  int GetTotalExpToNextLv(int mapId) const;
  int GetCurLvExp(int mapId) const;  // these two count from the beginning of its level
  int GetToNextLvExp(int mapId) const;
  bool IsStarDue(int mapId) const;
  const HotelReputation* GetReputationConfig(int mapId, int level) const;
  const HotelReputation* GetMapCurReputationConfig(int mapId) const;
  std::vector<int> RevealedComments(int mapId) const;  // the newest first

  // --- Experience only grows, and by itself makes no star.
  bool CanAddExp(int mapId, int roomId, int64_t nodeId, int newExp) const;
  bool SetMapRoomNodeExp(int mapId, int roomId, int64_t nodeId, int newExp);  // whether it was stored
  bool ShouldAddItemExp(const RoomItem& item) const;
  bool OnUnlockRoomItem(const RoomItem& item);  // whether it was stored, and there are stars left to earn

  // --- These give one star if it is due. Its reward is the player's at once; notice, box and story follow.
  void RefreshReputationUIAndReward(int mapId, Callback<> onRepShowEnd);
  void RefreshWhenQuiet(int mapId);  // the notice waits until the home is
  // Once for each room and code. Its notice waits, too.
  void SetOtherReputationExp(int mapId, int roomId, std::string_view uniqueCode, int newExp);

  // --- What the stars of all open hotels do for a level.
  int GetCurTotalVipNum() const;
  int GetCurTotalStar() const;
  float GetVipGuestPercent(int levelId) const;  // a share of its guests, from 0 to 1
  int GetMoreCoinOrderCnt(int levelId) const;

  // Once for each room and device: what its places have earned is made to agree with the tables of this version.
  void ReputationFixTest(int roomId);

  void ClearReputation();
  void DebugAndExp(int experience);

 private:
  StorageReputation& GetHotelReputation(int mapId);
  StorageRoomReputation& GetRoomReputation(int mapId, int roomId);
  bool Raise(int mapId, int roomId, const std::string& source, int experience);
  bool TryUpdateLv(int mapId);
  Routine OnUpdateExp(int mapId, bool whenQuiet, Callback<> then);
  int SumOverOpenHotels(int HotelReputation::*column) const;
};

}  // namespace larkmoor
