#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the collection of all that the player has found.
class MergeCollectionManger : public Manager<MergeCollectionManger> {
 public:
  bool IsGalleryIconShowRedPoint() const { return false; }
};

}  // namespace larkmoor
