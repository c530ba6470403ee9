#include "game/home/collection/GalleryModels.h"

#include <algorithm>

#include "game/config/GalleryTables.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

StorageGallery& Gallery() { return HotelSave().galleryInfo; }
const auto& People() { return GalleryConfigManager::Instance().CharactorInfoList; }

ItemData Prize(const std::vector<int>& pair) { return pair.size() == 2 ? ItemData{pair[0], pair[1]} : ItemData{}; }

Rewards::Items Grant(const ItemData& prize) {
  if (prize.count <= 0) return {};
  return Rewards::Grant({prize}, {BiEventLarkmoor::ItemChangeReason::Gallery});
}

bool IsClean(const Room* room) { return room && room->IsUnlock() && !room->NeedClean(); }

StorageItem& SavedOf(const RoomItem& item) {
  return item.Node().GetRoom().Data().GetItemStorage(item.Node().Id(), item.GraphicId());
}

}  // namespace

// --- Furniture

std::vector<Room*> GalleryFurnitureManager::Rooms() const {
  std::vector<Room*> rooms;
  for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
    Room* room = RoomManager::Instance().GetRoom(row.id);
    if (room && !row.IsActivityRoom && !row.IsExhibitionRoom && !room->IsToBeContinuedRoomLevel())
      rooms.push_back(room);
  }
  return rooms;
}

std::vector<RoomItem*> GalleryFurnitureManager::GetRoomConfigData(Room& room) const {
  std::vector<RoomItem*> items;
  for (RoomNode& node : room.Nodes()) {
    for (RoomItem& item : node.Items()) {
      if (!item.Config().exceptGallery) items.push_back(&item);
    }
  }
  return items;
}

auto GalleryFurnitureManager::StateOf(const RoomItem& item) const -> FurnitureItemState {
  if (!IsClean(&item.Node().GetRoom()) || item.Node().Status() < NodeStatus::Own) return FurnitureItemState::unknown;
  return item.IsFree() || item.IsPurchased() ? FurnitureItemState::Unlocked : FurnitureItemState::Locked;
}

GalleryCount GalleryFurnitureManager::Count() const {
  GalleryCount count;
  for (Room* room : Rooms()) {
    for (const RoomItem* item : GetRoomConfigData(*room)) {
      ++count.total;
      count.collected += StateOf(*item) == FurnitureItemState::Unlocked;
    }
  }
  return count;
}

ItemData GalleryFurnitureManager::AwardOf(const RoomItem& item) const {
  if (StateOf(item) != FurnitureItemState::Unlocked || SavedOf(item).isGetAwards) return {};
  return Prize(item.Config().Gallery_Award);
}

Rewards::Items GalleryFurnitureManager::GetItemAwards(const RoomItem& item) {
  Rewards::Items got = Grant(AwardOf(item));
  if (!got.empty()) SavedOf(item).isGetAwards = true;
  return got;
}

int GalleryFurnitureManager::FindFirstAwardsIndex(Room& room) const {
  const auto items = GetRoomConfigData(room);
  const auto first = std::ranges::find_if(items, [this](const RoomItem* item) { return AwardOf(*item).count > 0; });
  return first == items.end() ? -1 : int(first - items.begin());
}

bool GalleryFurnitureManager::IsGalleryFuritureHaveAwards() const {
  return std::ranges::any_of(Rooms(), [this](Room* room) { return IsRoomHaveAwardItem(*room); });
}

void GalleryFurnitureManager::ClearAllAwards() {
  for (auto [roomId, room] : HomeSave().rooms) {
    for (auto [nodeId, node] : room.nodes) {
      for (StorageItem& item : node.items) item.isGetAwards = false;
    }
  }
}

// --- People

bool GalleryCharactorModule::IsUnlock(const CharactorInfo& person) const {
  return RoomManager::Instance().IsRoomUnlock(person.RoomId) || Gallery().unlockCharactor.Has(person.Id);
}

GalleryCount GalleryCharactorModule::Count() const {
  GalleryCount count;
  for (const CharactorInfo& person : People()) {
    ++count.total;
    count.collected += IsUnlock(person);
  }
  return count;
}

ItemData GalleryCharactorModule::AwardOf(const CharactorInfo& person) const {
  return IsUnlock(person) && !Gallery().awardedCharactor.Has(person.Id) ? Prize(person.Awards) : ItemData{};
}

Rewards::Items GalleryCharactorModule::GetItem(const CharactorInfo& person) {
  Rewards::Items got = Grant(AwardOf(person));
  if (!got.empty()) Gallery().awardedCharactor.Add(person.Id);
  return got;
}

bool GalleryCharactorModule::IsHaveCharactorAwards() const {
  return std::any_of(People().begin(), People().end(),
                     [this](const CharactorInfo& person) { return AwardOf(person).count > 0; });
}

void GalleryCharactorModule::DebugUnlockAll() {
  for (const CharactorInfo& person : People()) {
    if (!IsUnlock(person)) Gallery().unlockCharactor.Add(person.Id);
  }
}

void GalleryCharactorModule::DebugClearAll() {
  Gallery().awardedCharactor.Clear();
  Gallery().unlockCharactor.Clear();
}

// --- Scenes of the story

std::vector<const DialogueInfo*> GalleryDialogueModule::GalleryDialogueList() const {
  std::vector<const DialogueInfo*> scenes;
  for (const DialogueInfo& scene : GalleryConfigManager::Instance().DialogueInfoList) {
    if (!scene.OutOfGallery) scenes.push_back(&scene);
  }
  return scenes;
}

bool GalleryDialogueModule::IsTrigegeredDialoge(const DialogueInfo& scene) const {
  if (DialogueModel::Instance().IsChapterTriggered(scene.ChapterId)) return true;
  RoomManager& rooms = RoomManager::Instance();
  const Room* room = rooms.GetRoom(scene.RoomID);
  switch (DialogueTriggerType(scene.TriggerType)) {
    case DialogueTriggerType::OnRoomComplete:
      return room && room->IsComplete();
    case DialogueTriggerType::OnRoomUnlockEnter:
      return rooms.IsRoomUnlock(scene.RoomID);
    case DialogueTriggerType::OnRoomNodeUnlock:
      return rooms.IsNodeBuyItem(DataVisiter::NodeIdOf(scene.TriggerTypeNum));
    case DialogueTriggerType::OnCleanOver:
    case DialogueTriggerType::OnIntroCgOver:
      return IsClean(room);
    default:
      return false;
  }
}

GalleryCount GalleryDialogueModule::Count() const {
  GalleryCount count;
  for (const DialogueInfo* scene : GalleryDialogueList()) {
    ++count.total;
    count.collected += DialogueModel::Instance().IsChapterTriggered(scene->ChapterId);
  }
  return count;
}

ItemData GalleryDialogueModule::AwardOf(const DialogueInfo& scene) const {
  if (!IsTrigegeredDialoge(scene) || Gallery().awardedDialogue.Has(scene.ChapterId)) return {};
  return Prize(scene.GalleryAward);
}

Rewards::Items GalleryDialogueModule::Claim(const DialogueInfo& scene) {
  Rewards::Items got = Grant(AwardOf(scene));
  if (!got.empty()) Gallery().awardedDialogue.Add(scene.ChapterId);
  return got;
}

bool GalleryDialogueModule::IsHaveGalleryAwards() const {
  return std::ranges::any_of(GalleryDialogueList(),
                             [this](const DialogueInfo* scene) { return AwardOf(*scene).count > 0; });
}

}  // namespace larkmoor
