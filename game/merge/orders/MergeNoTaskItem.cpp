#include "game/merge/orders/MergeNoTaskItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/RoomTables.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/downloads/CkRestaurantDownloadController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/windows/MergeMainController.h"

namespace larkmoor {
namespace {

// The furthest of the home's own rooms that can be entered, now or at all; 0 if there is none.
int FurthestRoom(bool openNow) {
  int furthest = 0;
  for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
    const Room* room = RoomManager::Instance().GetRoom(row.id);
    if (row.IsActivityRoom || RoomManager::IsEventRoom(row.id) || room->IsToBeContinuedRoomLevel()) continue;
    if (!openNow || room->IsUnlock() || room->IsComplete()) furthest = std::max(furthest, row.id);
  }
  return furthest;
}

bool HasWork(Room& room) {
  return room.NeedClean() || std::ranges::any_of(room.Nodes(), [](const RoomNode& node) {
           return node.Status() == NodeStatus::Own ||
                  (node.Status() == NodeStatus::Unlock && Decorating::CanAffordNode(node));
         });
}

void GoHome() {
  if (const auto window = MergeMainController::Instance()) window->OnClickBackBtn();
}

// The home shows the player's own room, so the way back leads into it.
void GoToRoom(int roomId) {
  RoomManager::Instance().SetEnterRoomId(roomId);
  TaskManager::Instance().Init(roomId);
  GoHome();
}

}  // namespace

REGISTER_COMPONENT(MergeNoTaskItem);

MergeNoTaskItem::NoTaskType MergeNoTaskItem::GetNotaskNoticeType() {
  Room* room = RoomManager::Instance().CurrentInOrStrorageRoom();
  if (!room) return NoTaskType::lastRoom;
  if (!room->IsComplete()) return HasWork(*room) ? NoTaskType::availableRoomNode : NoTaskType::lackingStars;
  return room->Id() >= FurthestRoom(false) ? NoTaskType::lastRoom : NoTaskType::finishedRoom;
}

void MergeNoTaskItem::OnWake() { Find<Button>("bg/button")->onClick.Set(this, &MergeNoTaskItem::OnClickBtn); }

void MergeNoTaskItem::Refresh() {
  constexpr const char* Texts[] = {"item_note_text29", "item_note_text30", "item_note_text31", "item_note_text33"};
  const NoTaskType type = GetNotaskNoticeType();
  Find<Text>("bg/noticeText")->SetTerm(Texts[int(type)]);
  Find("bg/button")->SetActive(type != NoTaskType::lastRoom);
}

void MergeNoTaskItem::OnClickBtn() {
  if (GetNotaskNoticeType() != NoTaskType::finishedRoom) return GoHome();
  const int roomId = FurthestRoom(true);
  if (roomId == 0) return;
  if (!LevelResVisiter::TryShowHomeLackRes(roomId)) return GoToRoom(roomId);
  CkRestaurantDownloadController::FetchRoom(roomId, {this, &MergeNoTaskItem::OnClickBtn});
}

}  // namespace larkmoor
