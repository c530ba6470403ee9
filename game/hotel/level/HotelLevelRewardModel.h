#pragma once
#include <string>
#include <utility>
#include <vector>

#include "game/config/ItemData.h"

namespace larkmoor {

struct HotelLevelConfig;

enum class eLevelRewardStatus { Cant, Got, Can };

// A map's levels come in chapters, and some carry a reward for passing them. This is only a view of the table and the
// save: make one whenever it is needed.
class HotelLevelRewardModel {
 public:
  using Rows = std::vector<const HotelLevelConfig*>;

  HotelLevelRewardModel();  // of the map where the player is
  explicit HotelLevelRewardModel(int mapId) : mapId_(mapId) {}

  // --- The chapter that is shown: it moves on once its rewards are claimed
  int Chapter() const;
  Rows GetCfgsByChapter() const;
  Rows GetRewardRows() const;  // those of them that carry one
  bool IsMax() const;
  bool IsLastReward(int levelId) const;
  int GetCurIndex() const;  // how many of its levels are passed
  float GetPreProgress() const;
  float GetCurProgress() const;
  std::string GetLevelProgress() const;  // "3/5"
  // Which of so many places, filled from the right, holds the next reward, and how many levels away that is; -1 twice
  // if the chapter has no more.
  std::pair<int, int> GetNextRewardData(int maxRewardCnt) const;

  // --- Claims
  bool IsGot(int levelId) const;
  eLevelRewardStatus GetStatus(int levelId) const;
  Rows GetAllCanGet() const;          // of later chapters, too
  std::vector<ItemData> GetReward();  // grants all of those, and gives the sum of each item

 private:
  Rows All() const;
  int LastPassed() const;  // a level's id

  int mapId_;
};

}  // namespace larkmoor
