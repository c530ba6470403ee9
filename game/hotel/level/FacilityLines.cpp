#include "game/hotel/level/FacilityLines.h"

#include "game/hotel/actors/GuestVisits.h"

namespace larkmoor {

void FacilityLines::OnGuestArrivedSpecialService(int toolId, Guest& guest) {
  auto& line = services_[toolId];
  line.push_back(&guest);
  if (line.size() == 1) guest.Visits().CallSpecialService();
}

void FacilityLines::OnGuestExitSpecialService(int toolId, Guest& guest) {
  auto& line = services_[toolId];
  std::erase(line, &guest);
  if (!line.empty()) line.front()->Visits().CallSpecialService();
}

void FacilityLines::OnGuestArrivedSlotQueue(Guest& guest) { slots_.push_back(&guest); }

Ref<Guest> FacilityLines::GetSlotGuest() {
  if (slots_.empty()) return {};
  const Ref<Guest> first = slots_.front();
  slots_.pop_front();
  return first;
}

}  // namespace larkmoor
