// The collection on the home screen.
#include "game/flow/HudEntry.h"
#include "game/flow/UnlockManager.h"
#include "game/home/collection/MergeCollectionManger.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

void OpenCollection() {
  LarkmoorBiManager::SendGameEvent(GameEventGalleryOpen);
  UIManager::Instance().OpenWindow(CollectionWindow);
}

}  // namespace

REGISTER(
    HudEntry, .name = "BtnAtlas", .side = HudSide::Bottom, .order = 20, .icon = "icons/books",
    .label = "UI_hud_collection",
    .shown = [] { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::GalleryUnlockLevel); },
    .badge = [] { return int(MergeCollectionManger::Instance().IsGalleryIconShowRedPoint()); },
    .window = CollectionWindow, .tap = OpenCollection);

}  // namespace larkmoor
