#pragma once

#include "game/config/ItemData.h"

namespace larkmoor {

// Which items the player has ever seen, on any board, and whose awards in the collection are claimed.
class MergeGallery {
 public:
  static void AddShowedItemId(int id);
  bool IsShowedItemId(int id) const;

  bool IsItemGetGalleryAwards(int id) const;
  void RecordItemGalleryAwards(int id);
  ItemData AwardOf(int id) const;            // that waits; its count is 0 if none does
  std::vector<ItemData> ClaimAward(int id);  // what was granted
  bool IsGetGalleryAwards() const;           // any
  int GetGalleryLineCount() const;           // seen items that carry an award
  bool IsGalleryShowRedPoint() const;

  // Who has claimed an award before the first call keeps the older column of awards for good.
  void SetGalleryConfigFlag();
  bool GetGalleryConfigFlag() const;

  void ForgetRetiredItems();

  // For testers
  void UnlockAllItems();
  void ResetAllGalleryItem();
};

}  // namespace larkmoor
