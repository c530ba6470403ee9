#pragma once
#include <memory>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

// A map in the save game from numbers or texts to numbers, texts or records. What changes it counts as a change of the
// save. Entries stand in the order in which they were added, but a new one takes the place that was freed last.
//
//   hotel.itemData.Set(id, hotel.itemData.Get(id) + 1);             // numbers and texts: Get gives 0 if it's missing
//   hotel.coinData.GetOrAdd(world).SetValue(100);                   // records are made in place
//   if (StorageTaskGroup* group = hotel.taskGroups.Find(id)) ...
//   for (auto [id, group] : hotel.taskGroups) ...                   // may remove the entry that it is at
template <class K, class V, Force force = Force::None>
class StorageDictionary {
  static constexpr bool records = StorageRecord<V>;
  using Holder = std::conditional_t<records, std::unique_ptr<V>, V>;  // a record keeps its address
  struct Slot {
    Holder value;
    size_t place;  // in order_
  };
  using Entry = std::pair<const K, Slot>;
  template <class Value>
  struct Iterator {
    struct Item {
      const K key;
      Value& value;
    };
    const std::vector<Entry*>* order;
    size_t place = 0;
    Item operator*() const { return {(*order)[place]->first, At((*order)[place]->second.value)}; }
    Iterator& operator++() {
      ++place;
      return *this;
    }
    bool operator!=(const Iterator&) {
      while (place < order->size() && !(*order)[place]) ++place;
      return place < order->size();
    }
  };

 public:
  using key_type = K;
  using mapped_type = V;

  size_t Count() const { return entries_.size(); }
  bool Empty() const { return entries_.empty(); }
  bool Has(const K& key) const { return entries_.count(key); }
  auto begin() { return Iterator<std::conditional_t<records, V, const V>>{&order_}; }
  auto end() { return begin(); }  // never compared by place
  auto begin() const { return Iterator<const V>{&order_}; }
  auto end() const { return begin(); }

  // Numbers and texts.
  V Get(const K& key, V otherwise = {}) const requires(!records) {
    const auto found = entries_.find(key);
    return found == entries_.end() ? std::move(otherwise) : found->second.value;
  }

  // Records.
  V* Find(const K& key) requires records {  // none if it's missing
    const auto found = entries_.find(key);
    return found == entries_.end() ? nullptr : found->second.value.get();
  }
  const V* Find(const K& key) const requires records { return const_cast<StorageDictionary*>(this)->Find(key); }
  V& GetOrAdd(const K& key) requires records {
    if (V* value = Find(key)) return *value;
    Set(key, std::make_unique<V>());
    return *Find(key);
  }
  std::unique_ptr<V> Take(const K& key) requires records {  // removes it, too; none if it's missing
    const auto found = entries_.find(key);
    std::unique_ptr<V> value = found == entries_.end() ? nullptr : std::move(found->second.value);
    Remove(key);
    return value;
  }

  // `value` is a value or, for records, a std::unique_ptr.
  void Set(const K& key, Holder value) {
    const auto found = entries_.find(key);
    if (found != entries_.end() && found->second.value == value) return;
    (found == entries_.end() ? Place(key) : found->second.value) = std::move(value);
    StorageChanges::Count(force);
  }
  bool Remove(const K& key) {  // whether it was there
    const auto found = entries_.find(key);
    const bool there = found != entries_.end();
    if (there) {
      order_[found->second.place] = nullptr;
      freed_.push_back(found->second.place);
      entries_.erase(found);
    }
    StorageChanges::Count(force);
    return there;
  }
  void Clear() {
    ClearSilently();
    StorageChanges::Count(force);
  }

 private:
  friend struct engine::TypeShape<StorageDictionary>;
  template <class H>
  static auto& At(H& holder) {
    if constexpr (records)
      return *holder;
    else
      return holder;
  }
  Holder& Place(const K& key) {
    const size_t place = freed_.empty() ? order_.size() : freed_.back();
    Entry& entry = *entries_.emplace(key, Slot{Holder{}, place}).first;
    if (freed_.empty()) {
      order_.push_back(&entry);
    } else {
      order_[place] = &entry;
      freed_.pop_back();
    }
    return entry.second.value;
  }
  void ClearSilently() {
    entries_.clear();
    order_.clear();
    freed_.clear();
  }

  std::unordered_map<K, Slot> entries_;
  std::vector<Entry*> order_;  // none where one was removed
  std::vector<size_t> freed_;
};

}  // namespace larkmoor

template <class K, class V, larkmoor::Force force>
struct engine::TypeShape<larkmoor::StorageDictionary<K, V, force>>
    : engine::MapShape<larkmoor::StorageDictionary<K, V, force>> {
  using Map = larkmoor::StorageDictionary<K, V, force>;
  static size_t Count(const Map& map) { return map.Count(); }
  static V* Find(Map& map, const K& key) {
    const auto found = map.entries_.find(key);
    return found == map.entries_.end() ? nullptr : &Map::At(found->second.value);
  }
  static V& Add(Map& map, const K& key) {
    if (V* value = Find(map, key)) return *value;
    auto& holder = map.Place(key);
    if constexpr (Map::records) holder = std::make_unique<V>();
    return Map::At(holder);
  }
  static void Clear(Map& map) { map.ClearSilently(); }
  template <class F>
  static void Each(Map& map, F visit) {
    for (auto* entry : map.order_) {
      if (entry) visit(entry->first, Map::At(entry->second.value));
    }
  }
};
