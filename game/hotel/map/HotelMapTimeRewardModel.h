#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "game/core/Manager.h"
#include "game/rewards/Rewards.h"

namespace larkmoor {

struct HotelWorldMapConfig;
struct StorageMap;

// What one hotel puts aside every few hours. It reads the save each time; ask the model for a new one in another frame.
class HotelMapTimeReward {
 public:
  HotelMapTimeReward(const HotelWorldMapConfig& map, StorageMap& saved) : map_(&map), saved_(&saved) {}

  bool IsLock() const;
  int64_t TimeRemaining() const;  // seconds, by the device's clock
  bool IsTimeOn() const { return !IsLock() && TimeRemaining() == 0; }
  ItemData Reward() const;

 private:
  friend class HotelMapTimeRewardModel;
  bool IsEarned() const;
  bool WaitsToBegin() const;
  void Begin();
  void MakeReady();

  const HotelWorldMapConfig* map_;
  StorageMap* saved_;
};

// The timed rewards of all hotels, which the world map shows. Each begins once its hotel is open and enough places are
// decorated; if a level is won first, the first one is ready at once. The red point "mapreward" is on while one waits.
class HotelMapTimeRewardModel : public Component {
 public:
  std::optional<HotelMapTimeReward> GetMapTimeRewardByMapID(int mapId) const;  // none if the map has none
  Rewards::Items GetReward(int mapId);                                         // none unless it was ready
  void DebugClearCD();

  void Init();

 private:
  std::vector<HotelMapTimeReward> All() const;
  void Tick();
  void OnLevelPass();
};

}  // namespace larkmoor
