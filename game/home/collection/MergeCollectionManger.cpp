/*
 * Adds up counts and waiting prizes over the galleries, and takes the player from the collection
 * window to a scene or a piece of furniture and back. Counts are asked of each gallery anew and
 * not stored here. Replay and GotoRoomNode close the window, which is later opened again at the
 * same chapter or room.
 */
#include "game/home/collection/MergeCollectionManger.h"

#include <algorithm>

#include "game/config/GalleryTables.h"
#include "game/config/GameConfigManager.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/downloads/CkRestaurantDownloadController.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
GalleryCount MergeCollectionManger::Count(GalleyViewType gallery) const {
  switch (gallery) {
    case GalleyViewType::merge:
      // The total is the length of the list that the page shows, so lines with ExceptGallery set
      // add nothing to it.
      return {MergeManager::Instance().gallery.GetGalleryLineCount(), int(InitMergeLineDataSource().size())};
    case GalleyViewType::forniture:
      return GalleryFurnitureManager::Instance().Count();
    case GalleyViewType::charactor:
      return GalleryCharactorModule::Instance().Count();
    case GalleyViewType::dialog:
      return GalleryDialogueModule::Instance().Count();
  }
  return {};
}

GalleryCount MergeCollectionManger::TotalCount() const {
  GalleryCount sum;
  for (const GalleyViewType gallery : AllGalleries) {
    const GalleryCount count = Count(gallery);
    sum.collected += count.collected;
    sum.total += count.total;
  }
  return sum;
}

bool MergeCollectionManger::HasAwards(GalleyViewType gallery) const {
  switch (gallery) {
    case GalleyViewType::merge:
      return MergeManager::Instance().gallery.IsGalleryShowRedPoint();
    case GalleyViewType::forniture:
      return GalleryFurnitureManager::Instance().IsGalleryFuritureHaveAwards();
    case GalleyViewType::charactor:
      return GalleryCharactorModule::Instance().IsHaveCharactorAwards();
    case GalleyViewType::dialog:
      return GalleryDialogueModule::Instance().IsHaveGalleryAwards();
  }
  return false;
}

bool MergeCollectionManger::IsGalleryIconShowRedPoint() const {
  return std::ranges::any_of(AllGalleries, [this](GalleyViewType gallery) { return HasAwards(gallery); });
}

// Pairs sort by GallerySortOrder, then by id: order 2 with ids 30 and 10, and order 1 with id 20,
// give 20, 10, 30. Lines of equal order would be mixed by id, while GalleryLineRewards needs each
// line in one piece to tell where the next begins.
std::vector<int> MergeCollectionManger::InitMergeLineDataSource() const {
  std::vector<std::pair<int, int>> sorted;
  for (const MergeLine& line : GameConfigManager::Instance().MergeLineList) {
    if (line.ExceptGallery) continue;
    for (const int id : line.Output) sorted.emplace_back(line.GallerySortOrder, id);
  }
  std::ranges::sort(sorted);
  std::vector<int> ids;
  for (const auto& [order, id] : sorted) ids.push_back(id);
  return ids;
}

void MergeCollectionManger::Replay(const DialogueInfo& scene) {
  // After the fetch Replay starts over from this check. The callback keeps a reference, so the
  // scene must outlive the download.
  if (LevelResVisiter::TryShowHomeLackRes(scene.RoomID))
    return CkRestaurantDownloadController::FetchRoom(scene.RoomID, {this, [this, &scene] { Replay(scene); }});
  UIManager::Instance().CloseWindow(CollectionWindow);
  const auto comeBack = [chapterId = scene.ChapterId] {
    UIManager::Instance().OpenWindow(CollectionWindow, {GalleyViewType::dialog, chapterId});
  };
  const DialogueModel::How how{.hideSkip = true, .isResetUI = false};
  // On success the return is left to ShowChapter, which was given comeBack; otherwise it is called
  // below, or the player would be left without the window.
  if (DialogueModel::Instance().ShowChapter(scene.ChapterId, comeBack, how, scene.RoomID)) return;
  Log::Warning("the story has no chapter " + std::to_string(scene.ChapterId));
  comeBack();
}

void MergeCollectionManger::GotoRoomNode(RoomItem& item) {
  Room& room = item.Node().GetRoom();
  if (LevelResVisiter::TryShowHomeLackRes(room.Id())) return;
  LarkmoorBiManager::SendGameEvent(GameEventGalleryUnlockFurnitureBtnClick);
  UIManager::Instance().CloseWindow(CollectionWindow);
  // An earlier Choose that still waits is stopped first, or both would go on to open the selection
  // and the window.
  const Callback<> choose{this, [this, item = &item] {
                            choosing_.Stop();
                            choosing_ = Start(Choose(item));
                          }};
  RoomManager& rooms = RoomManager::Instance();
  if (rooms.CurrentInRoom() == &room && SceneFsm::IsInHome()) return choose();
  rooms.EnterNormalRoomFromHomeState(room.Id(), true, true, false, choose);
}

Routine MergeCollectionManger::Choose(RoomItem* item) {
  Room* room = &item->Node().GetRoom();
  // Ends each wait when the player leaves the home or the room; otherwise the routine could wait
  // on and open the selection in the wrong place.
  const auto gone = [room] { return !SceneFsm::IsInHome() || RoomManager::Instance().CurrentInRoom() != room; };
  const auto quiet = [] {
    return UIDecorationMainController::CurrentStatus() == DecoStatus::Waiting && !WorldCheckModel::IsStopCheck();
  };

  co_await Until{[=] { return gone() || quiet(); }};
  if (gone()) co_return;
  // This has to take the status out of Waiting before quiet is asked again, or the next wait would
  // end before the player has chosen.
  UIDecorationMainController::I()->ToDecorationSelectProcedure(item->Node(), item->GraphicId());
  // A purchase may be followed by a scene of the story, or by the room's celebration.
  co_await Until{[=] { return gone() || quiet(); }};
  if (!gone()) UIManager::Instance().OpenWindow(CollectionWindow, {GalleyViewType::forniture, room->Id()});
}

}  // namespace larkmoor
