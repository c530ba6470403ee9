#include "game/sdk/storage/StorageDictionary.h"

#include <algorithm>

namespace larkmoor {

template <class K>
size_t StorageKeys<K>::Rank(const K& key) const {
  const auto before = [&](uint32_t place, const K& other) { return places_[place].key < other; };
  return std::lower_bound(sorted_.begin(), sorted_.end(), key, before) - sorted_.begin();
}

template <class K>
size_t StorageKeys<K>::Find(const K& key) const {
  const size_t rank = Rank(key);
  return rank < sorted_.size() && places_[sorted_[rank]].key == key ? sorted_[rank] : None;
}

template <class K>
size_t StorageKeys<K>::Next(size_t place) const {
  while (place < places_.size() && !places_[place].taken) ++place;
  return place < places_.size() ? place : None;
}

template <class K>
size_t StorageKeys<K>::Add(const K& key) {
  const size_t rank = Rank(key);
  size_t place = places_.size();
  if (freed_.empty()) {
    places_.push_back({key, true});
  } else {
    place = freed_.back();
    freed_.pop_back();
    places_[place] = {key, true};
  }
  sorted_.insert(sorted_.begin() + rank, uint32_t(place));
  return place;
}

template <class K>
void StorageKeys<K>::Remove(size_t place) {
  sorted_.erase(sorted_.begin() + Rank(places_[place].key));
  places_[place] = {};
  freed_.push_back(uint32_t(place));
}

template <class K>
void StorageKeys<K>::Clear() {
  places_.clear();
  sorted_.clear();
  freed_.clear();
}

template class StorageKeys<int32_t>;
template class StorageKeys<int64_t>;
template class StorageKeys<std::string>;

}  // namespace larkmoor
