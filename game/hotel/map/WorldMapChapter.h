#pragma once
#include <vector>

#include "game/core/TransformBind.h"
#include "game/hotel/map/WorldMapScroll.h"

namespace larkmoor {

class RestaurantCellController;
class WorldPlane;
enum class SceneType;
struct HotelWorldConfig;

// One world's map: a page for each hotel, and one for the plane at either end. Its template has a "RestaurantPos1" and
// so on for the world's maps, a "NextWorldPos", and a "PreWorldPos" if a world comes before it.
class WorldMapChapter : public Component {
 public:
  // `travel` is told the world and the map that a plane has left for.
  void OnOpenWindow(const HotelWorldConfig& world, int chooseMapId, bool showArrive, Callback<int, int> travel);

  Ref<WorldPlane> NextWorldController;

 private:
  struct Hotel {
    Ref<RestaurantCellController> cell;
    int page;
  };
  void Build(const HotelWorldConfig& world, int chooseMapId);
  Ref<WorldPlane> AddPlane(const char* place, int toWorld, bool toItsLastMap, const std::string& lockTip);

  void Select(const Hotel* hotel);  // or none
  void TurnTo(const Hotel& hotel);
  void OnPageChanged(int page);
  void RefreshRoomSelect();

  void OnSceneShown(SceneType scene);
  Routine Arrive();
  Routine ShowMapUnlock();
  Routine Depart(Ref<WorldPlane> plane, int worldId, int mapId);
  void OnEnterRoom(int roomId, int mapId);
  Routine EnterRoom(int roomId);

  TransformBind<WorldMapScroll> scroll_{this, "Root/Scroll"};
  TransformBind<SceneObject> content_{this, "Root/Scroll/Content"};
  std::vector<Hotel> hotels_;  // never changes once it is built
  const Hotel *first_ = nullptr, *selected_ = nullptr;
  Ref<WorldPlane> preWorld_;
  Callback<int, int> travel_;
  RoutineHandle show_;  // the player only watches meanwhile
};

}  // namespace larkmoor
