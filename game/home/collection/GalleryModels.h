#pragma once
#include <vector>

#include "game/config/ItemData.h"
#include "game/core/Manager.h"

// The rules of the collection's galleries; that of the board's things is MergeGallery. An entry counts once it is
// collected, and has a prize that is claimed once. A claim answers what the player got: if that is nothing, nothing is
// noted either.
namespace larkmoor {

class Room;
class RoomItem;
struct CharactorInfo;
struct DialogueInfo;

struct GalleryCount {
  int collected = 0, total = 0;
};

class GalleryFurnitureManager : public Manager<GalleryFurnitureManager> {
 public:
  enum class FurnitureItemState {
    unknown,  // its place isn't earned yet
    Locked,   // it can be bought
    Unlocked
  };
  std::vector<Room*> Rooms() const;  // not those of events
  std::vector<RoomItem*> GetRoomConfigData(Room& room) const;
  FurnitureItemState StateOf(const RoomItem& item) const;
  GalleryCount Count() const;

  ItemData AwardOf(const RoomItem& item) const;  // that waits; its count is 0 if none does
  std::vector<ItemData> GetItemAwards(const RoomItem& item);
  int FindFirstAwardsIndex(Room& room) const;  // -1 if none waits there
  bool IsRoomHaveAwardItem(Room& room) const { return FindFirstAwardsIndex(room) >= 0; }
  bool IsGalleryFuritureHaveAwards() const;

  void ClearAllAwards();  // for testers
};

class GalleryCharactorModule : public Manager<GalleryCharactorModule> {
 public:
  bool IsUnlock(const CharactorInfo& person) const;
  GalleryCount Count() const;

  ItemData AwardOf(const CharactorInfo& person) const;
  std::vector<ItemData> GetItem(const CharactorInfo& person);
  bool IsHaveCharactorAwards() const;

  // For testers
  void DebugUnlockAll();
  void DebugClearAll();
};

class GalleryDialogueModule : public Manager<GalleryDialogueModule> {
 public:
  std::vector<const DialogueInfo*> GalleryDialogueList() const;
  bool IsTrigegeredDialoge(const DialogueInfo& scene) const;  // it was seen, or its moment has passed
  GalleryCount Count() const;                                 // of those that were seen

  ItemData AwardOf(const DialogueInfo& scene) const;
  std::vector<ItemData> Claim(const DialogueInfo& scene);
  bool IsHaveGalleryAwards() const;
};

}  // namespace larkmoor
