// What is told when the player comes home.
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/CGVideoManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageMap.h"

namespace larkmoor {
namespace {

Routine Tell(
    DialogueTriggerType trigger, const std::string& about, Callback<> then = [] {}) {
  return WorldCheckModel::ShownIf(DialogueModel::Instance().TryShowDialogue(trigger, about, std::move(then), {}));
}

void LeadToBoard() {
  ClientMgr::Instance().IsStartPlay = true;
  const auto onCover = [] {
    UIMainGroupController::HideOtherUIForPopPanel(true);
    LarkmoorBiManager::SendGameEvent(GameEventFteGuide05);
  };
  SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Merge, onCover, {}, {1});
}

Routine AfterIntroCgDialogueCheck() {
  if (!ClientMgr::Instance().FirstEnterGame) co_return;
  CGVideoManager::Instance().TryStartCG({}, {});
  if (CGVideoManager::Instance().IsVideoPlaying())
    co_await Until{[] { return !CGVideoManager::Instance().IsVideoPlaying(); }};
  ClientMgr::Instance().FirstEnterGame = false;  // only now: a pass that ends during the film leaves it to the next
  co_await Tell(DialogueTriggerType::OnIntroCgOver, "", [] { LeadToBoard(); });
}

Routine RoomEnterDialogueCheck() {
  Room* room = RoomManager::Instance().CurrentInRoom();
  if (!room) co_return;
  const std::string roomId = std::to_string(room->Id());
  if (!room->Data().GetStorageRoom().alreadyUnlockDialogue) {
    room->Data().GetStorageRoom().alreadyUnlockDialogue = true;
    co_await Tell(DialogueTriggerType::OnRoomUnlockEnter, roomId);
  }
  // Whoever closed the game just before one of these hears it now.
  if (!room->NeedClean() && room->DecoNodeCount() == 0) co_await Tell(DialogueTriggerType::OnCleanOver, roomId);
  for (RoomNode& place : room->Nodes()) {
    if (place.SelectedItem()) co_await Tell(DialogueTriggerType::OnRoomNodeUnlock, std::to_string(place.Id()));
  }
}

Routine LevelPassDialogueCheck() {
  ClientMgr& hotel = ClientMgr::Instance();
  if (hotel.IsLastLevelSuccess())
    co_await Tell(DialogueTriggerType::OnFinishLevel, std::to_string(hotel.LastFightLevelId()));
}

Routine MapEnterDialogueCheck() {
  const int mapId = ClientMgr::Instance().CurMapId();
  const auto map = HotelMapModel::Instance().GetStorageByMapID(mapId);
  if (!map || map->alreadyShowDialog) co_return;
  map->alreadyShowDialog = true;
  co_await Tell(DialogueTriggerType::OnFirstEnterMap, std::to_string(mapId));
}

}  // namespace

REGISTER(HomeCheckPause, [] { return DialogueModel::Instance().isShowingDialog(); });
REGISTER(HomeCheck, "WorldCheckModel.AfterIntroCgDialogueCheck", AfterIntroCgDialogueCheck);
REGISTER(HomeCheck, "WorldCheckModel.RoomEnterDialogueCheck", RoomEnterDialogueCheck);
REGISTER(HomeCheck, "WorldCheckModel.LevelPassDialogueCheck", LevelPassDialogueCheck);
REGISTER(HomeCheck, "WorldCheckModel.MapEnterDialogueCheck", MapEnterDialogueCheck);

}  // namespace larkmoor
