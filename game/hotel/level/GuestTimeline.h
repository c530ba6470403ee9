#pragma once
#include <string>
#include <vector>

#include "game/config/MapTables.h"
#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

// A guest who takes no room, but sits down somewhere and keeps ordering, as drawn for one run of a level.
struct SpecialTimelineConfig {
  enum Kind { RestZone, Lover };

  int Id = 0, LevelId = 0;
  float Spawn = 0;      // seconds into the level
  int Destination = 0;  // a facility, by the id of its area
  float WaitTime = 0;   // until the first order
  int OrderCount = 0;
  std::vector<float> OrderInterval;  // before each order
  std::vector<int> OrderList;        // items and services
  std::vector<int> ServiceOrders;    // which of them are services
  int GroupId = 0;
  std::string GuestAction;  // how they sit
  int GuestType = RestZone;

  SpecialOrderType GetSpecialOrderTypeById(int orderId) const;
};

// Draws a level's guests from the counts, weights and ranges of its row; each time differently. A row that contradicts
// itself is named in the log, and gives what can be made of it.
namespace GuestTimeline {

std::vector<HotelTimelineConfig> CreatTimelineQueue(const HotelLevelConfig& level, float vipShare = 0);
std::vector<SpecialTimelineConfig> CreatSpecialTimelineList(int levelId, const std::vector<SpecialGuestConfig>& rows);

// Exactly `count` of the candidates, grouped, each as often as its weight says; the last one gets what is left over.
std::vector<int> GetListByWeight(const std::vector<int>& candidates, const std::vector<int>& weights, int count);
// Orders room types so that the `first` guests all want different ones, and no later one that of the guest before, as
// far as they last.
std::vector<int> GetRoomTypeList(std::vector<int> pool, int first);
// Mixes neighbours only, so that what a designer has put late stays late.
std::vector<int> DisorderList(std::vector<int> list);

}  // namespace GuestTimeline

}  // namespace larkmoor
