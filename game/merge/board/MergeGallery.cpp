/*
 * Keeps the player's collection in the hotel save, apart from any single board: the items and
 * lines seen, and the items whose award is claimed. AwardOf works out what is still due, and
 * ClaimAward records and grants it. Which column of awards applies is decided once by
 * SetGalleryConfigFlag and read by AwardOf.
 */
#include "game/merge/board/MergeGallery.h"

#include "game/config/GameConfigManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

StorageMergeUnlockItem& Seen() { return HotelSave().mergeUnlockItem; }

void AddOnce(StorageList<int32_t>& list, int id) {
  if (!list.Has(id)) list.Add(id);
}

}  // namespace

void MergeGallery::AddShowedItemId(int id) {
  const MergeItem* row = MergeConfigManager::GetItemConfig(id);
  // An id without a row leaves no trace, neither as an item nor as a line.
  if (!row) return;
  AddOnce(Seen().unlockIds, id);
  AddOnce(Seen().unlockLines, row->In_ine);
}

bool MergeGallery::IsShowedItemId(int id) const { return Seen().unlockIds.Has(id); }
bool MergeGallery::IsItemGetGalleryAwards(int id) const { return Seen().galleryAwarded.Has(id); }
void MergeGallery::RecordItemGalleryAwards(int id) { AddOnce(Seen().galleryAwarded, id); }
bool MergeGallery::IsGetGalleryAwards() const { return !Seen().galleryAwarded.Empty(); }

ItemData MergeGallery::AwardOf(int id) const {
  const MergeItem* row = MergeConfigManager::GetItemConfig(id);
  if (!row || !IsShowedItemId(id) || IsItemGetGalleryAwards(id)) return {};
  // The older column also serves players of the newer one when the item has nothing in it.
  const bool older = GetGalleryConfigFlag() || row->Gallery_award_new.empty();
  const std::vector<int>& award = older ? row->Gallery_award : row->Gallery_award_new;
  // An award is exactly an id and a count, so {5, 10} is ten of item 5. A list of any other length
  // means no award.
  return award.size() == 2 ? ItemData{award[0], award[1]} : ItemData{};
}

std::vector<ItemData> MergeGallery::ClaimAward(int id) {
  const ItemData award = AwardOf(id);
  if (award.count < 1) return {};
  // Recorded before the grant, so that a further call, even one set off by the grant itself, finds
  // nothing left to claim.
  RecordItemGalleryAwards(id);
  return Rewards::Grant({award}, {BiEventLarkmoor::ItemChangeReason::Gallery});
}

int MergeGallery::GetGalleryLineCount() const {
  int count = 0;
  for (int id : Seen().unlockIds) count += MergeConfigManager::IsHaveGalleryAwards(id);
  return count;
}

bool MergeGallery::IsGalleryShowRedPoint() const {
  const auto unclaimed = [&](int id) {
    return MergeConfigManager::IsHaveGalleryAwards(id) && !IsItemGetGalleryAwards(id);
  };
  return Seen().unlockIds.FindIndex(unclaimed) >= 0;
}

void MergeGallery::SetGalleryConfigFlag() {
  StorageGallery& gallery = HotelSave().galleryInfo;
  // This flag says only that the choice has been made; the choice itself is isUseOldConfig.
  // Without the early return, the first claim under the newer awards would switch the player to
  // the older ones at the next call.
  if (gallery.useOldConfigFlag) return;
  gallery.isUseOldConfig = IsGetGalleryAwards();
  gallery.useOldConfigFlag = true;
}

bool MergeGallery::GetGalleryConfigFlag() const { return HotelSave().galleryInfo.isUseOldConfig; }

void MergeGallery::ForgetRetiredItems() {
  // The list of claimed awards is left alone, so an item that returns to the tables cannot be
  // claimed a second time.
  Seen().unlockIds.RemoveAll([](int id) { return !MergeConfigManager::GetItemConfig(id); });
  Seen().unlockLines.RemoveAll([](int line) { return !MergeConfigManager::GetMergeLineByLine(line); });
}

void MergeGallery::UnlockAllItems() {
  for (const MergeItem& row : GameConfigManager::Instance().MergeItemList) AddShowedItemId(row.Id);
}

// Only the claims go. The items stay seen, so their awards are due again at once.
void MergeGallery::ResetAllGalleryItem() { Seen().galleryAwarded.Clear(); }

}  // namespace larkmoor
