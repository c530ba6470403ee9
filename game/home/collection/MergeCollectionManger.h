#pragma once
#include <array>
#include <vector>

#include "game/home/collection/GalleryModels.h"

namespace larkmoor {

enum class GalleyViewType { merge, forniture, charactor, dialog };
inline constexpr std::array AllGalleries = {GalleyViewType::merge, GalleyViewType::forniture, GalleyViewType::charactor,
                                            GalleyViewType::dialog};

// Takes the gallery to begin with, and the room or chapter to show there.
inline constexpr char CollectionWindow[] = "Merge/MergeAtlas";

// The collection of all that the player has found, across its four galleries.
class MergeCollectionManger : public Manager<MergeCollectionManger> {
 public:
  GalleryCount Count(GalleyViewType gallery) const;
  GalleryCount TotalCount() const;
  bool HasAwards(GalleyViewType gallery) const;
  bool IsGalleryIconShowRedPoint() const;
  std::vector<int> InitMergeLineDataSource() const;  // the board's things, line by line

  // Detours: the window closes, and opens at the same place when the player is done.
  void Replay(const DialogueInfo& scene);
  void GotoRoomNode(RoomItem& item);

 private:
  Routine Choose(RoomItem* item);

  RoutineHandle choosing_;
};

}  // namespace larkmoor
