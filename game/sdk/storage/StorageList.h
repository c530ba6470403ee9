#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "game/sdk/storage/StorageSlot.h"

namespace larkmoor {

// A list in the save game, of numbers, texts or records. What changes it counts as a change of the save.
//
//   map.levelRewardsGot.Add(levelId);                  // numbers and texts: read list[i], write list.Set(i, value)
//   group.curTasks.Add().id = 5;                       // records are made in place,
//   board.items.Set(cell, board.bags.Take(0));         // taken from elsewhere,
//   board.rewards.Add(CopyOf(item));                   // or copied
//   for (StorageMergeItem& item : board.items) ...
template <class T, Force force = Force::None>
class StorageList {
  using Slot = StorageSlot<T>;
  using Given = typename Slot::Given;
  using Held = typename Slot::Held;
  static constexpr bool records = std::is_same_v<Given, std::unique_ptr<T>>;
  using Reference = std::conditional_t<records, T&, const T&>;  // numbers and texts change by Set only
  template <class List, class Item>
  struct Iterator {
    List* list;
    size_t index;
    Item operator*() const { return (*list)[index]; }
    Iterator& operator++() {
      ++index;
      return *this;
    }
    bool operator!=(const Iterator&) const { return index < list->Count(); }  // the list may shrink meanwhile
  };

 public:
  using value_type = T;

  size_t Count() const { return items_.size(); }
  bool Empty() const { return items_.empty(); }
  Reference operator[](size_t index) { return Slot::In(items_.at(index)); }
  const T& operator[](size_t index) const { return Slot::In(items_.at(index)); }
  auto begin() { return Iterator<StorageList, Reference>{this, 0}; }
  auto end() { return Iterator<StorageList, Reference>{this, Count()}; }
  auto begin() const { return Iterator<const StorageList, const T&>{this, 0}; }
  auto end() const { return Iterator<const StorageList, const T&>{this, Count()}; }

  // The first one that fits; none, or -1, if there is none.
  template <class Which>
  int FindIndex(Which&& which) const {
    for (size_t i = 0; i < Count(); ++i) {
      if (which((*this)[i])) return int(i);
    }
    return -1;
  }
  template <class Which>
  T* Find(Which&& which)
    requires records
  {
    const int index = FindIndex(which);
    return index < 0 ? nullptr : &(*this)[index];
  }
  int IndexOf(const T& item) const {
    return FindIndex([&](const T& other) {
      if constexpr (records)
        return &other == &item;
      else
        return other == item;
    });
  }
  bool Has(const T& item) const { return IndexOf(item) >= 0; }

  // `item` is a value or, for records, a std::unique_ptr.
  void Set(size_t index, Given item) {
    if constexpr (!records) {
      if ((*this)[index] == item) return;
    }
    items_.at(index) = Slot::Hold(std::move(item));
    StorageChanges::Count(force);
  }
  Reference Add(Given item) { return Insert(Count(), std::move(item)); }
  T& Add()
    requires records
  {
    return Add(std::make_unique<T>());
  }
  Reference Insert(size_t index, Given item) {
    if (index > Count()) throw std::out_of_range("StorageList::Insert");
    items_.insert(items_.begin() + index, Slot::Hold(std::move(item)));
    StorageChanges::Count(force);
    return (*this)[index];
  }

  template <class Values>
  void AddRange(const Values& values) {
    for (const T& value : values) {
      if constexpr (records)
        Add(CopyOf(value));
      else
        Add(value);
    }
  }
  void Swap(size_t a, size_t b) {  // records stay the same objects
    std::swap(items_.at(a), items_.at(b));
    StorageChanges::Count(force);
  }

  Given Take(size_t index) {  // removes it, too
    Given item = Slot::Take(std::move(items_.at(index)));
    items_.erase(items_.begin() + index);
    StorageChanges::Count(force);
    return item;
  }
  void RemoveAt(size_t index) { Take(index); }
  bool Remove(const T& item) {  // whether it was there
    const int index = IndexOf(item);
    if (index >= 0) items_.erase(items_.begin() + index);
    StorageChanges::Count(force);
    return index >= 0;
  }
  template <class Which>
  int RemoveAll(Which&& which) {  // how many
    const size_t count = std::erase_if(items_, [&](const Held& item) { return which(Slot::In(item)); });
    StorageChanges::Count(force);
    return int(count);
  }
  void Clear() {
    items_.clear();
    StorageChanges::Count(force);
  }

  template <class Before = std::less<>>
  void Sort(Before before = {}) {  // equal ones keep their order
    std::stable_sort(items_.begin(), items_.end(),
                     [&](const Held& a, const Held& b) { return before(Slot::In(a), Slot::In(b)); });
    StorageChanges::Count(force);
  }

 private:
  friend struct engine::TypeShape<StorageList>;
  std::vector<Held> items_;
};

}  // namespace larkmoor

template <class T, larkmoor::Force force>
struct engine::TypeShape<larkmoor::StorageList<T, force>> : engine::ListShape<larkmoor::StorageList<T, force>> {
  using List = larkmoor::StorageList<T, force>;
  static size_t Count(const List& list) { return list.Count(); }
  static T& At(List& list, size_t index) { return larkmoor::StorageSlot<T>::In(list.items_[index]); }
  static T& Append(List& list) {
    return larkmoor::StorageSlot<T>::In(list.items_.emplace_back(larkmoor::StorageSlot<T>::New()));
  }
  static void Clear(List& list) { list.items_.clear(); }
};
