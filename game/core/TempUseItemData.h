#pragma once
#include <algorithm>
#include <unordered_map>

namespace larkmoor {

// How many of each item are in use at the moment; never saved.
class TempUseItemData {
 public:
  static TempUseItemData& Instance() {
    static TempUseItemData instance;
    return instance;
  }

  int AddCount(int itemId, int useCount) { return counts_[itemId] += useCount; }
  int RemoveCount(int itemId, int useCount) {
    auto found = counts_.find(itemId);
    return found == counts_.end() ? 0 : found->second = std::max(found->second - useCount, 0);
  }
  void ClearCount(int itemId) { counts_.erase(itemId); }
  int GetCount(int itemId) const {
    auto found = counts_.find(itemId);
    return found == counts_.end() ? 0 : found->second;
  }
  void Reset() { counts_.clear(); }

 private:
  std::unordered_map<int, int> counts_;
};

}  // namespace larkmoor
