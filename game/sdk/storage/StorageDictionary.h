#pragma once
#include <cstdint>
#include <vector>

#include "game/sdk/storage/StorageSlot.h"

namespace larkmoor {

// The places of a map's keys: in the order in which they were added, but a new one takes the place that was freed last.
template <class K>
class StorageKeys {
 public:
  static constexpr size_t None = -1;

  size_t Count() const { return sorted_.size(); }
  size_t Find(const K& key) const;  // its place, or None
  size_t Next(size_t place) const;  // the first that is taken from there on, or None
  const K& At(size_t place) const { return places_[place].key; }
  size_t Add(const K& key);  // one that isn't there yet
  void Remove(size_t place);
  void Clear();

 private:
  struct Place {
    K key;
    bool taken;
  };
  size_t Rank(const K& key) const;

  std::vector<Place> places_;
  std::vector<uint32_t> sorted_;  // places by their keys
  std::vector<uint32_t> freed_;
};
extern template class StorageKeys<int32_t>;
extern template class StorageKeys<int64_t>;
extern template class StorageKeys<std::string>;

// A map in the save game from numbers or texts to numbers, texts or records. What changes it counts as a change of the
// save. Entries stand in the order in which they were added, but a new one takes the place that was freed last.
//
//   hotel.itemData.Set(id, hotel.itemData.Get(id) + 1);             // numbers and texts: Get gives 0 if it's missing
//   hotel.coinData.GetOrAdd(world).SetValue(100);                   // records are made in place
//   if (StorageTaskGroup* group = hotel.taskGroups.Find(id)) ...
//   for (auto [id, group] : hotel.taskGroups) ...                   // may remove the entry that it is at
template <class K, class V, Force force = Force::None>
class StorageDictionary {
  using Slot = StorageSlot<V>;
  using Given = typename Slot::Given;
  using Held = typename Slot::Held;
  static constexpr bool records = std::is_same_v<Given, std::unique_ptr<V>>;
  template <class Map, class Value>
  struct Iterator {
    struct Item {
      const K key;
      Value value;
    };
    Map* map;
    size_t place;
    Item operator*() const { return {map->keys_.At(place), Slot::In(map->values_[place])}; }
    Iterator& operator++() {
      place = map->keys_.Next(place + 1);
      return *this;
    }
    bool operator!=(const Iterator& other) const { return place != other.place; }
  };
  template <class Map, class Value>
  using IteratorOf = Iterator<Map, std::conditional_t<records, Value&, V>>;  // the rest changes by Set only

 public:
  using key_type = K;
  using mapped_type = V;

  size_t Count() const { return keys_.Count(); }
  bool Empty() const { return Count() == 0; }
  bool Has(const K& key) const { return keys_.Find(key) != keys_.None; }
  auto begin() { return IteratorOf<StorageDictionary, V>{this, keys_.Next(0)}; }
  auto end() { return IteratorOf<StorageDictionary, V>{this, keys_.None}; }
  auto begin() const { return IteratorOf<const StorageDictionary, const V>{this, keys_.Next(0)}; }
  auto end() const { return IteratorOf<const StorageDictionary, const V>{this, keys_.None}; }

  // Numbers and texts.
  V Get(const K& key, V otherwise = {}) const
    requires(!records)
  {
    const size_t place = keys_.Find(key);
    return place == keys_.None ? std::move(otherwise) : Slot::In(values_[place]);
  }

  // Records.
  V* Find(const K& key)
    requires records
  {
    return FindValue(key);
  }  // none if it's missing
  const V* Find(const K& key) const
    requires records
  {
    return const_cast<StorageDictionary*>(this)->FindValue(key);
  }
  V& GetOrAdd(const K& key)
    requires records
  {
    if (V* value = Find(key)) return *value;
    V& value = Put(key, Slot::New());
    StorageChanges::Count(force);
    return value;
  }
  std::unique_ptr<V> Take(const K& key)
    requires records
  {  // removes it, too; none if it's missing
    const size_t place = keys_.Find(key);
    std::unique_ptr<V> value = place == keys_.None ? nullptr : Slot::Take(std::move(values_[place]));
    Remove(key);
    return value;
  }

  // `value` is a value or, for records, a std::unique_ptr.
  void Set(const K& key, Given value) {
    if constexpr (!records) {
      const V* present = FindValue(key);
      if (present && *present == value) return;
    }
    Put(key, Slot::Hold(std::move(value)));
    StorageChanges::Count(force);
  }
  bool Remove(const K& key) {  // whether it was there
    const size_t place = keys_.Find(key);
    if (place != keys_.None) {
      keys_.Remove(place);
      values_[place] = {};
    }
    StorageChanges::Count(force);
    return place != keys_.None;
  }
  void Clear() {
    ClearSilently();
    StorageChanges::Count(force);
  }

 private:
  friend struct engine::TypeShape<StorageDictionary>;
  V* FindValue(const K& key) {
    const size_t place = keys_.Find(key);
    return place == keys_.None ? nullptr : &Slot::In(values_[place]);
  }
  V& Put(const K& key, Held value) {
    size_t place = keys_.Find(key);
    if (place == keys_.None) place = keys_.Add(key);
    if (place == values_.size()) values_.emplace_back();
    values_[place] = std::move(value);
    return Slot::In(values_[place]);
  }
  void ClearSilently() {
    keys_.Clear();
    values_.clear();
  }

  StorageKeys<K> keys_;
  std::vector<Held> values_;  // by place
};

}  // namespace larkmoor

template <class K, class V, larkmoor::Force force>
struct engine::TypeShape<larkmoor::StorageDictionary<K, V, force>>
    : engine::MapShape<larkmoor::StorageDictionary<K, V, force>> {
  using Map = larkmoor::StorageDictionary<K, V, force>;
  static size_t Count(const Map& map) { return map.Count(); }
  static V* Find(Map& map, const K& key) { return map.FindValue(key); }
  static V& Add(Map& map, const K& key) {
    V* value = Find(map, key);
    return value ? *value : map.Put(key, larkmoor::StorageSlot<V>::New());
  }
  static void Clear(Map& map) { map.ClearSilently(); }
  template <class F>
  static void Each(Map& map, F visit) {
    for (size_t place = map.keys_.Next(0); place != map.keys_.None; place = map.keys_.Next(place + 1)) {
      visit(map.keys_.At(place), larkmoor::StorageSlot<V>::In(map.values_[place]));
    }
  }
};
