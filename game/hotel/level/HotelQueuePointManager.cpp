#include "game/hotel/level/HotelQueuePointManager.h"

#include <algorithm>

#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/HotelTaxi.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

using Point = eScenePointType;
using Queue = MapPointQueueType;

enum class Manner {
  MovesUp,
  Stays,    // everybody where they came to stand
  AnySeat,  // likewise, and the gaps are filled
};

struct Layout {
  Queue queue;
  Point head, tail;  // and all kinds between them
  Point facing;
  Manner manner;
};
constexpr Layout Layouts[] = {
    {Queue::CheckInQueue, Point::CheckIn, Point::CheckInQueue4, Point::CheckInQueueTarget, Manner::MovesUp},
    {Queue::CheckOutQueue, Point::CheckOut, Point::CheckOutQueue4, Point::CheckOutQueueTarget, Manner::MovesUp},
    {Queue::FeatureQueue, Point::SpecialServiceQueue1, Point::SpecialServiceQueue5, Point::SpecialServiceQueueTarget,
     Manner::MovesUp},
    {Queue::GuestExitQueue, Point::GuestExit, Point::GuestExitQueue4, Point::GuestExitQueueTarget, Manner::Stays},
    {Queue::GuestWaitTaxiQueue, Point::GuestWaitTaxi, Point::GuestWaitTaxiQueue4, Point::GuestWaitTaxiQueueTarget,
     Manner::MovesUp},
    {Queue::FountainQueue, Point::FountainQueue1, Point::FountainQueue5, Point::CheckInQueueTarget, Manner::AnySeat},
    {Queue::ReceptionCheckQueue, Point::ReceptionCheck, Point::ReceptionQueue6, Point::ReceptionQueueTarget,
     Manner::MovesUp},
    {Queue::SlotQueue, Point::SlotQueue1, Point::SlotQueue5, Point::SlotQueueTarget, Manner::MovesUp},
    {Queue::StageQueue, Point::StageQueue1, Point::StageQueue6, Point::StageQueueTarget, Manner::AnySeat},
    {Queue::SouvenirQueue, Point::SouvenirQueue1, Point::SouvenirQueue5, Point::SouvenirQueueTarget, Manner::MovesUp},
};

// Only for a queue that has a line.
const Layout& LayoutOf(Queue queue) {
  return *std::find_if(std::begin(Layouts), std::end(Layouts), [&](const Layout& one) { return one.queue == queue; });
}

bool IsTaken(const QueuePointInfo& place) {
  return std::any_of(place.GuestsInPoint.begin(), place.GuestsInPoint.end(),
                     [](const auto& guest) { return bool(guest); });
}

// Not those who are about to walk off, or are being driven off.
bool WouldMoveUp(const Ref<Guest>& guest) {
  using enum GuestServiceState;
  return guest && guest->Status != DoneCheckIn && guest->Status != DoneCheckOut &&
         guest->Status != DoneFeatureService && guest->Status != TakeTaxi && guest->Status != TakeCableCar;
}

}  // namespace

void HotelQueuePointManager::Init(const std::map<eScenePointType, int>& keyPointsInScene) {
  lines_.clear();
  for (const Layout& layout : Layouts) {
    for (const auto& [kind, id] : keyPointsInScene) {
      if (kind >= layout.head && kind <= layout.tail) lines_[layout.queue].push_back({kind, id, {}});
    }
  }
}

void HotelQueuePointManager::ClearGuests() {
  for (auto& [queue, line] : lines_) {
    for (QueuePointInfo& place : line) place.GuestsInPoint.clear();
  }
  HotelTaxi::ClearWaitTaxiGuestList();
}

const HotelQueuePointManager::Line& HotelQueuePointManager::LineOf(MapPointQueueType queue) const {
  static const Line None;
  const auto found = lines_.find(queue);
  return found == lines_.end() ? None : found->second;
}

MapPointQueueType HotelQueuePointManager::GetQueueTypeByKeyPoint(eScenePointType point) const {
  for (const auto& [queue, line] : lines_) {
    if (std::any_of(line.begin(), line.end(), [&](const auto& place) { return place.PointType == point; }))
      return queue;
  }
  return Queue::None;
}

bool HotelQueuePointManager::IsPointInQueue(MapPointQueueType queue, int pointId) const {
  const Line& line = LineOf(queue);
  return std::any_of(line.begin(), line.end(), [&](const auto& place) { return place.PointId == pointId; });
}

bool HotelQueuePointManager::IsNeedTurn(MapPointQueueType queue, int pointId) const {
  if (LineOf(queue).empty()) return false;
  const HotelMapBaseController& scene = Character::MapBaseController();
  const Point facing = LayoutOf(queue).facing;
  return scene.HasKeyPoint(facing) && scene.GetPointPosById(pointId).x < scene.GetKeyPointPos(facing).x;
}

int HotelQueuePointManager::GetUseablePoint(MapPointQueueType queue) const {
  const Line& line = LineOf(queue);
  if (line.empty()) return -1;
  const auto place = LayoutOf(queue).manner == Manner::AnySeat
                         ? std::find_if_not(line.begin(), line.end(), IsTaken)
                         : std::find_if(line.rbegin(), line.rend(), IsTaken).base();
  return place == line.end() ? line.back().PointId : place->PointId;
}

bool HotelQueuePointManager::SetGuestInQueue(MapPointQueueType queue, int pointId, const Ref<Guest>& guest) {
  if (!IsPointInQueue(queue, pointId)) return false;
  Line& line = lines_[queue];
  std::find_if(line.begin(), line.end(), [&](const auto& place) {
    return place.PointId == pointId;
  })->GuestsInPoint.push_back(guest);
  guest->InQueueTypeNow = queue;
  return true;
}

bool HotelQueuePointManager::RemoveGuestFromQueue(MapPointQueueType queue, const Ref<Guest>& guest) {
  if (LineOf(queue).empty()) return false;
  Line& line = lines_[queue];
  for (size_t place = 0; place < line.size(); ++place) {
    if (!std::erase(line[place].GuestsInPoint, guest)) continue;
    guest->InQueueTypeNow = Queue::None;
    if (LayoutOf(queue).manner == Manner::MovesUp) MoveUp(line, place);
    return true;
  }
  return false;
}

// Each takes the first free place before them.
void HotelQueuePointManager::MoveUp(Line& line, size_t freed) {
  for (size_t behind = freed + 1; behind < line.size();) {
    auto& there = line[behind].GuestsInPoint;
    const auto next = std::find_if(there.begin(), there.end(), WouldMoveUp);
    while (freed < behind && IsTaken(line[freed])) ++freed;
    if (next == there.end() || freed == behind) {
      ++behind;
      continue;
    }
    const Ref<Guest> guest = *next;
    there.erase(next);
    line[freed].GuestsInPoint.push_back(guest);
    guest->StepTo(line[freed].PointId);
  }
}

}  // namespace larkmoor
