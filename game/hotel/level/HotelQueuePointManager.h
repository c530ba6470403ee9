#pragma once
#include <map>
#include <vector>

#include "game/core/Manager.h"
#include "game/hotel/level/LevelTypes.h"
#include "game/hotel/level/ScenePoints.h"

namespace larkmoor {

class Guest;

// A place in a line. The last one takes all who find no other.
struct QueuePointInfo {
  eScenePointType PointType;
  int PointId;
  std::vector<Ref<Guest>> GuestsInPoint;
};

// The lines of the hotel that is being played: who stands where, where the next one goes, and who moves up when
// somebody leaves. A line consists of those of its key points that the scene has.
class HotelQueuePointManager : public Manager<HotelQueuePointManager> {
 public:
  void Init(const std::map<eScenePointType, int>& keyPointsInScene);
  void ClearGuests();  // those who wait for a taxi, too

  MapPointQueueType GetQueueTypeByKeyPoint(eScenePointType point) const;
  bool IsPointInQueue(MapPointQueueType queue, int pointId) const;
  bool IsNeedTurn(MapPointQueueType queue, int pointId) const;  // whether one looks to the right there

  // Where a newcomer goes: on any free seat at the fountain or the stage, elsewhere behind the last one. -1 without
  // such a line.
  int GetUseablePoint(MapPointQueueType queue) const;
  bool SetGuestInQueue(MapPointQueueType queue, int pointId, const Ref<Guest>& guest);
  bool RemoveGuestFromQueue(MapPointQueueType queue, const Ref<Guest>& guest);  // those behind move up

 private:
  using Line = std::vector<QueuePointInfo>;
  const Line& LineOf(MapPointQueueType queue) const;
  static void MoveUp(Line& line, size_t freed);

  std::map<MapPointQueueType, Line> lines_;
};

}  // namespace larkmoor
