#pragma once
#include <optional>
#include <vector>

#include "game/hotel/level/GuestTimeline.h"

namespace larkmoor {

class HotelLevelCollection;

// Lets a level's guests in: each at their time, yet never more than can wait at the desk or the fountain. Where a guide
// has guests of its own, those come first, and the level's only when they have gone.
class GuestSpawner {
 public:
  explicit GuestSpawner(HotelLevelCollection& level) : level_(level) {}

  void Begin();
  void BeginOwnTimeline();
  void AddGuests(int count);  // for a second chance
  void Tick(float seconds);

  bool IsEverybodyLeaving() const;   // special guests don't count
  bool IsNobodyLeftToServe() const;  // sooner: who has paid or given up may still stand at the desk
  bool IsReachCheckInCeiling() const;

 private:
  static constexpr int CheckInCeiling = 4, FountainCeiling = 3;

  std::vector<HotelTimelineConfig> DrawGuests();
  void SetDynamicDifficulty();
  void CreateNormalGuest(float seconds);
  void CreateSpecialGuest(float seconds);
  bool IsReachCoolingCeiling() const;
  void DrawDriveInterval();

  HotelLevelCollection& level_;
  std::vector<HotelTimelineConfig> pending_;
  std::vector<SpecialTimelineConfig> pendingSpecial_;
  float sinceLast_ = 0, specialTime_ = 0;
  int born_ = 0;
  int carsLeft_ = 0;
  std::optional<float> untilCar_;
};

}  // namespace larkmoor
