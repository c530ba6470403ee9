// What the board tells item cards, wherever they are shown.
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/cards/MergePackageUnit.h"

namespace larkmoor {

FILL_HOOK(CardHooks::IsDiscovered, [](int id) { return MergeManager::Instance().gallery.IsShowedItemId(id); });
FILL_HOOK(CardHooks::IsDirty, [](int id) { return MergeManager::Instance().Kind().IsDirtyItem(id); });
FILL_HOOK(CardHooks::GalleryAward, [](int id) { return MergeManager::Instance().gallery.AwardOf(id); });
FILL_HOOK(CardHooks::ClaimGalleryAward, [](int id) { return MergeManager::Instance().gallery.ClaimAward(id); });

}  // namespace larkmoor
