#include "game/hotel/level/GuestTimeline.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <numeric>

#include "game/core/Format.h"
#include "game/core/HotelConst.h"
#include "game/core/Manager.h"

namespace larkmoor {
namespace {

constexpr float SpareSpawnInterval = 2, SpareWait = 8, SpareStay = 15;  // seconds, where a row doesn't say
constexpr float EarliestCall = 1;
constexpr int FullPatience = 3;
enum OrderRule { Mixed, ItemsFirst, ServicesFirst };

template <class List>
bool Holds(const List& list, int value) {
  return std::find(list.begin(), list.end(), value) != list.end();
}

int Sum(const std::vector<int>& list) { return std::accumulate(list.begin(), list.end(), 0); }

void Complain(int levelId, std::string_view fault) { Log::Error(Format("level {0}: {1}", levelId, fault)); }

std::vector<int> Shuffled(std::vector<int> list) {
  GameRandom().Shuffle(list);
  return list;
}

std::vector<int> Joined(std::vector<int> first, const std::vector<int>& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

float DrawFrom(const std::vector<float>& range, float otherwise, int levelId) {
  if (range.size() == 2 && range[0] <= range[1]) return GameRandom().Float(range[0], range[1]);
  Complain(levelId, "a range of times is not [from, to]");
  return otherwise;
}

// One number for each guest, from a list that may be shorter.
std::vector<int> ForEachGuest(std::vector<int> list, size_t guests) {
  list.resize(guests);
  return GuestTimeline::DisorderList(std::move(list));
}

// Nobody gets the same service twice: what is over after everybody has had it is dropped.
void DealSpecialServices(const HotelLevelConfig& level, std::vector<HotelTimelineConfig>& guests) {
  const int count = int(level.SpecialServiceRatio * float(level.SpecialServiceArea.size() * guests.size()));
  if (count < 1) return;
  const auto services = GuestTimeline::GetListByWeight(level.SpecialServiceArea, level.SpecialServiceWeight, count);
  for (const int service : Shuffled(services)) {
    std::vector<HotelTimelineConfig*> without;
    for (auto& guest : guests) {
      if (!Holds(guest.SpecialService, service)) without.push_back(&guest);
    }
    if (without.empty()) {
      Log::Warning(Format("level {0}: more guests want service {1} than there are", level.LevelId, service));
      continue;
    }
    without[GameRandom().Int(0, std::ssize(without))]->SpecialService.push_back(service);
  }
}

// A guest orders something else each time, as long as there is something else.
void DealRoomService(const HotelLevelConfig& level, std::vector<HotelTimelineConfig>& guests) {
  const auto counts = ForEachGuest(level.RoomOrderCount, guests.size());
  if (Sum(counts) < 1) return;
  auto pool = GuestTimeline::GetListByWeight(level.RoomServiceItems, level.RoomServiceWeight, Sum(counts));
  for (size_t i = 0; i < guests.size(); ++i) {
    HotelTimelineConfig& guest = guests[i];
    for (int order = 0; order < counts[i] && !pool.empty(); ++order) {
      GameRandom().Shuffle(pool);
      auto item = std::find_if(pool.begin(), pool.end(), [&](int id) { return !Holds(guest.RoomService, id); });
      if (item == pool.end()) item = pool.begin();
      guest.RoomService.push_back(*item);
      pool.erase(item);
      guest.RoomServiceInterval.push_back(GameRandom().Float(EarliestCall, guest.RoomStayTime));
    }
    std::sort(guest.RoomServiceInterval.begin(), guest.RoomServiceInterval.end());
  }
}

std::vector<int> DrawOrders(const SpecialGuestConfig& row) {
  auto weights = row.ItemsWeight;
  const bool servicesFirst = row.OrderRule == ServicesFirst;
  if (servicesFirst && weights.size() >= row.OrderItems.size())
    std::rotate(weights.begin(), weights.begin() + std::ssize(row.OrderItems), weights.end());
  auto orders = GuestTimeline::GetListByWeight(
      servicesFirst ? Joined(row.OrderService, row.OrderItems) : Joined(row.OrderItems, row.OrderService), weights,
      row.OrderCount);
  return row.OrderRule == Mixed ? Shuffled(std::move(orders)) : orders;
}

}  // namespace

SpecialOrderType SpecialTimelineConfig::GetSpecialOrderTypeById(int orderId) const {
  if (!Holds(OrderList, orderId)) return SpecialOrderType::None;
  return Holds(ServiceOrders, orderId) ? SpecialOrderType::ServiceOrder : SpecialOrderType::ItemOrder;
}

std::vector<HotelTimelineConfig> GuestTimeline::CreatTimelineQueue(const HotelLevelConfig& level, float vipShare) {
  const int count = level.GuestCount;
  if (count < 1) return {};
  const auto rooms =
      GetRoomTypeList(GetListByWeight(level.RoomType, level.RoomTypeWeight, count), level.GuestGroupFirst);
  const auto groups = Shuffled(GetListByWeight(level.GuestTypeGroup, level.GuestTypeGroupWeight, count));
  if (rooms.empty() || groups.empty()) {
    Complain(level.LevelId, "its guests have no rooms or no groups");
    return {};
  }
  if (std::ssize(level.GuestTimeline) < count) Complain(level.LevelId, "it has more guests than times for them");
  const auto slotGames = ForEachGuest(level.SlotCount, count);
  std::vector<int> vips(count);
  std::fill_n(vips.begin(), std::clamp(int(std::ceil(vipShare * float(count))), 0, count), 1);
  GameRandom().Shuffle(vips);

  std::vector<HotelTimelineConfig> guests(count);
  for (int i = 0; i < count; ++i) {
    HotelTimelineConfig& guest = guests[i];
    guest.Id = i + 1;
    guest.LevelId = level.LevelId;
    guest.SpawnInterval = i < std::ssize(level.GuestTimeline) ? level.GuestTimeline[i] : SpareSpawnInterval;
    guest.RoomType = rooms[i];
    guest.RoomStayTime = DrawFrom(level.RoomStayTime, SpareStay, level.LevelId);
    guest.PatiencePhase = FullPatience;
    guest.GroupId = groups[i];
    guest.IsVip = vips[i];
    guest.SlotCount = slotGames[i];
    guest.VendingTools = i % 2 ? level.VendingTools : 0;
  }
  DealSpecialServices(level, guests);
  DealRoomService(level, guests);
  return guests;
}

std::vector<SpecialTimelineConfig> GuestTimeline::CreatSpecialTimelineList(
    int levelId, const std::vector<SpecialGuestConfig>& rows) {
  std::vector<SpecialTimelineConfig> guests;
  for (const SpecialGuestConfig& row : rows) {
    SpecialTimelineConfig guest{
        .Id = levelId - CommonUtils::GetLevelIndex(levelId) + int(guests.size()) + 1,
        .LevelId = levelId,
        .Spawn = row.Spawn,
        .Destination = row.Destination,
        .WaitTime = DrawFrom(row.WaitTime, SpareWait, levelId),
        .OrderCount = row.OrderCount,
        .OrderList = DrawOrders(row),
        .GroupId = row.GuestGroup,
        .GuestAction = row.GuestAction,
        .GuestType = row.GuestType,
    };
    for (size_t order = 0; order < guest.OrderList.size(); ++order)
      guest.OrderInterval.push_back(order == 0 ? guest.WaitTime : DrawFrom(row.OrderInterval, SpareWait, levelId));
    for (int service : row.OrderService) {
      if (!Holds(row.OrderItems, service)) guest.ServiceOrders.push_back(service);
    }
    guests.push_back(std::move(guest));
  }
  return guests;
}

std::vector<int> GuestTimeline::GetListByWeight(const std::vector<int>& candidates, const std::vector<int>& weights,
                                                int count) {
  if (count < 1 || (candidates.empty() && weights.empty())) return {};
  if (candidates.size() != weights.size() || Sum(weights) < 1 ||
      *std::min_element(weights.begin(), weights.end()) < 0) {
    Log::Error(Format("{0} things can't be dealt out by these {1} weights", candidates.size(), weights.size()));
    return {};
  }
  std::vector<int> list;
  for (size_t i = 0; i + 1 < candidates.size(); ++i)
    list.insert(list.end(), int64_t(weights[i]) * count / Sum(weights), candidates[i]);
  list.resize(count, candidates.back());
  return list;
}

std::vector<int> GuestTimeline::GetRoomTypeList(std::vector<int> pool, int first) {
  std::vector<int> list;
  std::deque<int> avoided;  // the oldest first
  while (!pool.empty()) {
    GameRandom().Shuffle(pool);
    const auto next = std::find_if(pool.begin(), pool.end(), [&](int type) { return !Holds(avoided, type); });
    if (next == pool.end()) {
      avoided.pop_front();
      continue;
    }
    list.push_back(*next);
    avoided.push_back(*next);
    pool.erase(next);
    if (std::ssize(list) == first) GameRandom().Shuffle(list);
    if (std::ssize(list) >= first) avoided = {list.back()};
  }
  return list;
}

std::vector<int> GuestTimeline::DisorderList(std::vector<int> list) {
  constexpr int Neighbours = 3, Distance = 10, Scatter = 8;
  std::vector<std::pair<int64_t, int>> placed;
  for (int i = 0; i < std::ssize(list); ++i)
    placed.emplace_back(i / Neighbours * Distance + GameRandom().Int(-Scatter, Scatter), list[i]);
  std::stable_sort(placed.begin(), placed.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
  for (size_t i = 0; i < list.size(); ++i) list[i] = placed[i].second;
  return list;
}

}  // namespace larkmoor
