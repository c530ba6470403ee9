#pragma once
#include <optional>
#include <vector>

#include "game/hotel/level/GuestTimeline.h"

namespace larkmoor {

class HotelLevelCollection;
class RoomServiceGenerator;

// Lets a level's guests in: each at their time, yet never more than can wait at the desk or the fountain. Where a guide
// has guests of its own, those come first, and the level's only when they have gone.
class GuestSpawner {
 public:
  explicit GuestSpawner(HotelLevelCollection& level) : level_(level) {}

  void Begin();
  void BeginOwnTimeline();
  void AddGuests(int count);  // for a second chance
  // Who hasn't come yet, the next one at SpawnInterval from now; with so many more by a second chance, who are the very
  // ones that AddGuests would let in.
  std::vector<HotelTimelineConfig> Coming(int more);
  struct Wishes {
    std::vector<int> rooms, orders;
  };
  Wishes DealtAnew() const { return WishesOf(reserve_); }  // by AddGuests, to all who come later
  void StartWaves(RoomServiceGenerator& waves, std::vector<int> orders) const;
  const std::vector<SpecialTimelineConfig>& ComingSpecial() const { return pendingSpecial_; }
  float SpecialTime() const { return specialTime_; }  // by which those come
  int MostCars(float seconds) const;                  // in which guests may arrive in that time
  void Tick(float seconds);

  int GuestsLeft() const;  // who haven't gone yet, here or to come; special guests don't count
  bool IsEverybodyLeaving() const { return GuestsLeft() == 0; }
  int CheckInLimit() const;  // how many can be on their way to a room
  bool IsReachCheckInCeiling() const;
  static constexpr int FountainCeiling = 3;

 private:
  static constexpr int CheckInCeiling = 4;

  std::vector<HotelTimelineConfig> DrawGuests() const;
  static Wishes WishesOf(const std::vector<HotelTimelineConfig>& guests);
  void DealOut(Wishes wishes);
  void SetDynamicDifficulty();
  void CreateNormalGuest(float seconds);
  void CreateSpecialGuest(float seconds);
  bool IsReachCoolingCeiling() const;
  void DrawDriveInterval();

  HotelLevelCollection& level_;
  std::vector<HotelTimelineConfig> pending_;
  std::vector<HotelTimelineConfig> reserve_;  // for the next second chance, once somebody has asked
  std::vector<SpecialTimelineConfig> pendingSpecial_;
  float sinceLast_ = 0, specialTime_ = 0;
  int born_ = 0;
  int carsLeft_ = 0;
  std::optional<float> untilCar_;
};

}  // namespace larkmoor
