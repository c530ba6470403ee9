#pragma once
#include <vector>

#include "engine/core/Math.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct StorageMap;

enum class ActivityMapType { None = 0, Sakura = 1 };

// How far the player has come on the hotels' maps.
class HotelMapModel : public Manager<HotelMapModel> {
 public:
  // What the save holds of a map, closed to begin with; none if there is no such map. Test it each time: the server may
  // send another save.
  Ref<StorageMap> GetStorageByMapID(int mapId);
  Ref<StorageMap> FindStorageByMapID(int mapId) const;  // none also if it was never needed
  std::vector<Ref<StorageMap>> GetAllUnlockMap() const;

  bool IsUnlock(int mapId) const;
  void UnlockMap(int mapId);

  int GetLatestLevelByMap(int mapId) const;  // that is played next there
  int GetLatestLevelId();                    // on the last map that is open; opens the first one for a new player
  void StorageLevelId(int mapId, int levelId);
  int GetMapLimitLevelId(int mapId) const;  // the last level that there will ever be

  // The ticket from a finished map to the next one, which opens that.
  void SavePlayTicket(int mapId);
  bool IsPlayTicket(int mapId) const;
  void FixOldData();  // gives tickets to those who finished maps before there were any

  // Maps of events don't count as progress.
  bool IsActivityMap(int mapId) const;
  ActivityMapType GetActivityMapType(int mapId) const;

  // How a level's scene is seen: close by while playing, or from afar.
  float GetMapInViewScale(int mapId) const;
  float GetMapOutViewScale(int mapId) const;
  Vec2 GetMapInViewOffset(int mapId) const;
  Vec2 GetMapOutViewOffset(int mapId) const;

  int MaxMapID = 0;                    // where GetLatestLevelId last found the player
  bool MarkPassAllNomalLevel = false;  // a map's last level is won, and no guide has said so yet
  bool MarkShowMapUnlock = false;      // the world map has yet to show that a map has opened,
  bool MarkShowWorldUnlock = false;    // and that it lies in another world
};

}  // namespace larkmoor
