#include "game/rewards/OwedPrize.h"

#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

namespace larkmoor {
namespace {

auto& Book() { return HotelSave().rewardSendCenter; }

StorageOwedPrize* Entry(const OwedPrize& prize) {
  StorageRewardSendCenter* event = Book().Find(prize.id);
  return event && !prize.name.empty() ? event->prizes.Find(prize.name) : event;
}

void Add(const Rewards::Items& items, StorageList<int32_t>& ids, StorageList<int32_t>& counts) {
  for (const auto [id, count] : items) {
    if (const int known = ids.IndexOf(id); known >= 0) {
      counts.Set(size_t(known), counts[size_t(known)] + count);
    } else {
      ids.Add(id);
      counts.Add(count);
    }
  }
}

template <class To, class Values>
void Replace(StorageList<To>& list, const Values& values) {
  list.Clear();
  for (const ReportText& value : values) list.Add(value.text);
}

Rewards::Items ItemsOf(const StorageList<int32_t>& ids, const StorageList<int32_t>& counts) {
  Rewards::Items items;
  for (size_t i = 0; i < std::min(ids.Count(), counts.Count()); ++i) items.push_back({ids[i], counts[i]});
  return items;
}

}  // namespace

void OwedPrize::Add(const Rewards::Items& items, const Late& late, const Rewards::Items& pieces) const {
  if (!name.empty() && WasAdded()) return;
  StorageRewardSendCenter& event = Book().GetOrAdd(id);
  if (!name.empty() && !event.biReason->empty()) event.Clear();  // an older version owed all of them in one sum
  event.biReason = event.sendTime = "";
  StorageOwedPrize& prize = name.empty() ? event : event.prizes.GetOrAdd(name);
  larkmoor::Add(items, prize.rewardIds, prize.rewardCounts);
  larkmoor::Add(pieces, prize.exhibitionRewardIds, prize.exhibitionRewardCounts);
  for (const int item : late.without) prize.fleetingIds.Add(item);

  event.eventId = id;
  event.eventType = eventType;
  event.dueTime = late.due;
  event.content = late.text;
  Replace(event.contentParams, late.values);
  Replace(event.biReasonParams, late.reported);
  event.boxType = int(late.chest);
}

bool OwedPrize::WasAdded() const { return Entry(*this); }

std::vector<OwedPrize> OwedPrize::AllOf(const std::string& id) {
  const StorageRewardSendCenter* event = Book().Find(id);
  if (!event) return {};
  std::vector<OwedPrize> prizes{{id, event->eventType}};
  for (const auto [name, prize] : event->prizes) prizes.push_back({id, event->eventType, name});
  std::erase_if(prizes, [](const OwedPrize& prize) { return !prize; });
  return prizes;
}

OwedPrize::operator bool() const {
  const StorageOwedPrize* prize = Entry(*this);
  return prize && !(prize->rewardIds.Empty() && prize->exhibitionRewardIds.Empty());
}

Rewards::Items OwedPrize::Items() const {
  const StorageOwedPrize* prize = Entry(*this);
  if (!prize) return {};
  return Rewards::WithShowroomPrize(ItemsOf(prize->rewardIds, prize->rewardCounts),
                                    ItemsOf(prize->exhibitionRewardIds, prize->exhibitionRewardCounts));
}

Rewards::Items OwedPrize::ItemsIfLate() const {
  Rewards::Items items = Items();
  std::erase_if(items, [&](const ItemData& item) { return Entry(*this)->fleetingIds.Has(item.id); });
  return items;
}

Rewards::Items OwedPrize::Take() const {
  auto items = Items();
  if (StorageOwedPrize* prize = Entry(*this)) prize->Clear();
  if (const auto* event = Book().Find(id); event && event->prizes.Empty()) Book().Remove(id);
  return items;
}

void OwedPrize::Withdraw() const {
  if (StorageRewardSendCenter* event = Book().Find(id)) event->prizes.Remove(name);
}

}  // namespace larkmoor
