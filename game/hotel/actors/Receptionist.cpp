#include "game/hotel/actors/Receptionist.h"

#include "game/config/HotelConfigManager.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {

void Receptionist::Init() {
  InitSpeed(HotelConfigManager::Instance().Global().ReceptionistMoveSpeed);
  Employee::Init();
}

void Receptionist::ReviseOrientation() {
  using Point = eScenePointType;
  constexpr std::pair<Point, Point> Desks[] = {{Point::ReceptionQueueTarget, Point::ReceptionCheck},
                                               {Point::CheckInQueueTarget, Point::CheckIn},
                                               {Point::CheckOutQueueTarget, Point::CheckOut}};
  const HotelMapBaseController& scene = MapBaseController();
  for (const auto& [hers, guests] : Desks) {
    if (scene.GetKeyPoint(hers) == CurrentPoint && scene.HasKeyPoint(guests))
      return Turn(scene.GetKeyPointPos(hers).x < scene.GetKeyPointPos(guests).x);
  }
}

}  // namespace larkmoor
