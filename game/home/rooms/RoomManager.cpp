/*
 * Finds rooms by id, makes them on demand and moves the home from one to another. The room on the
 * stage is held in memory and the player's own in the save: entering a normal room sets both,
 * while an event room leaves the save's choice alone. EnterRoom clears the old stage, builds the
 * new one and starts Arrive, which opens the home state and later looks for a show or an unlock
 * that is still due. ExitRoom undoes all this and has to run before current_ and stage_ are set
 * anew.
 */
#include "game/home/rooms/RoomManager.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/RoomResDownloadUtil.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/downloads/CkRestaurantDownloadController.h"
#include "game/home/decorating/BlueprintWindows.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/home/rooms/StateInHome.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float ParkedAt = 5000;
constexpr double SecondsUntilTidy = 0.2;  // windows that show the room's furniture are gone by then

// The home's scene has it. Without that scene, such as for one window alone, it is made.
Ref<SceneObject> HomeMain() {
  SceneObject* scene = World::Current().scenes.Root();
  if (const auto home = scene ? scene->Find("HomeMain") : nullptr) return home;
  const auto home = SceneObject::Create("HomeMain");
  home->SetScale(0.01f);
  return home;
}

bool IsHomeCovered() {
  const SceneType scene = SceneFsm::Instance().GetCurrSceneType();
  return scene == SceneType::RavadIvod || scene == SceneType::Chapter || scene == SceneType::Merge;
}

}  // namespace

FILL_HOOK(CutSceneCtrl::RoomPhoto, []() -> SpritePtr {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  return room ? RoomPicture::Finished(room->ResId()) : nullptr;
});

RoomManager::RoomManager() = default;
RoomManager::~RoomManager() = default;

void RoomManager::OnWake() {
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::OnRewardRoomItem, this, &RoomManager::OnRewardRoomItem);
  // The blur behind the board clears before the home is entered.
  events.AddEventListener(Events::OnTransSceneEffectStartOpen, this, [this](SceneType next) {
    if (next == SceneType::Home) Park(false);
  });
}

// The shown room goes first, as it was built from the save before. Room objects made earlier are
// kept, so their data is opened again here.
void RoomManager::Init() {
  ExitRoom();
  InitStorage();
  for (const auto& [id, room] : rooms_) room->Data().Open();
}

void RoomManager::PreloadRoom() {
  if (const Room* room = CurrentStorageRoom()) preloaded_ = RoomPicture::Atlas(room->ResId());
}

// Gives the save a valid room to start from. The first row that is no event's is the fallback,
// used if the saved room has no row or is a to-be-continued one. Progress isn't lost by running
// this again, because the chapter and the newest unlocked room are only ever raised.
void RoomManager::InitStorage() {
  const auto& rows = DataVisiter::Instance().GetRooms();
  const auto first = std::find_if(rows.begin(), rows.end(), [](const TableRoom& row) { return !IsEventRoom(row.id); });
  if (first == rows.end()) return;
  const Room* own = GetRoom(HomeSave().currentRoom);
  if (!own || own->IsToBeContinuedRoomLevel()) HomeSave().currentRoom = first->id;
  SetCurrentChapter(GetChapterIdByRoomId(first->id));
  UnLockRoom(first->id);
}

Room* RoomManager::GetRoom(int roomId) {
  if (const auto known = rooms_.find(roomId); known != rooms_.end()) return known->second.get();
  const TableRoom* row = DataVisiter::Instance().GetRoomCfg(roomId);
  if (!row) return nullptr;
  // Each room has its own allocation, so pointers handed out earlier stay valid while the map
  // grows.
  Room* room = (rooms_[roomId] = std::make_unique<Room>(*row)).get();
  room->Data().Open();
  return room;
}

// EnterRoom sets current_ before the graphic exists; until then the room doesn't count as shown.
Room* RoomManager::CurrentInRoom() const { return current_ && current_->Graphic() ? current_ : nullptr; }
Room* RoomManager::CurrentStorageRoom() { return GetRoom(GetCurrentStorageRoomId()); }
Room* RoomManager::CurrentInOrStrorageRoom() { return CurrentInRoom() ? CurrentInRoom() : CurrentStorageRoom(); }

int RoomManager::GetCurrentStorageRoomId() {
  if (HomeSave().currentRoom <= 0) InitStorage();
  return HomeSave().currentRoom;
}

// Asking for the room that is already the player's own changes nothing, so awaitedRoom is cleared
// only by a real move.
void RoomManager::SetEnterRoomId(int roomId) {
  const Room* room = GetRoom(roomId);
  if (!room || room->IsToBeContinuedRoomLevel() || IsEventRoom(roomId) || roomId == HomeSave().currentRoom) return;
  HomeSave().currentRoom = roomId;
  HomeSave().awaitedRoom = 0;
}

int RoomManager::GetChapterIdByRoomId(int roomId) const {
  const TableRoom* room = DataVisiter::Instance().GetRoomCfg(roomId);
  const auto* map = room ? HotelConfigManager::Instance().GetMapConfig(room->mapId) : nullptr;
  return map ? map->WorldId : -1;
}

int RoomManager::GetCurrentChapterId() const {
  // Zero until a room has been entered. After an event's room this is the chapter of that room,
  // which may be -1.
  return LastEnterRoomId ? GetChapterIdByRoomId(LastEnterRoomId) : GetMaxUnlockChapterId();
}

int RoomManager::GetMaxUnlockChapterId() const { return HomeSave().currentChapter; }
void RoomManager::SetCurrentChapter(int worldId) {
  HomeSave().currentChapter = std::max(GetMaxUnlockChapterId(), worldId);
}

RoomNode* RoomManager::GetNode(int nodeId) {
  const TableRoom_Node* row = DataVisiter::Instance().GetNodeConfigById(nodeId);
  Room* room = row ? GetRoom(row->Nod_Room_ID) : nullptr;
  return room ? room->GetNode(nodeId) : nullptr;
}

bool RoomManager::IsNodeUnlock(int nodeId) {
  const RoomNode* node = GetNode(nodeId);
  return node && node->Status() != NodeStatus::Lock;
}

bool RoomManager::IsNodeBuyItem(int nodeId) {
  const RoomNode* node = GetNode(nodeId);
  // Leans on the order of NodeStatus: whatever comes after Own counts as decorated.
  return node && node->Status() > NodeStatus::Own;
}

void RoomManager::TaskOnLockRoomNode(int nodeId) {
  if (RoomNode* node = GetNode(nodeId)) Decorating::EarnNode(*node);
}

void RoomManager::OnRewardRoomItem(int furnitureId) {
  const TableRoom_Node* row = DataVisiter::Instance().GetNodeConfigByItem(furnitureId);
  const RoomNode* node = row ? GetNode(row->id) : nullptr;
  if (!node) return;
  node->GetRoom().Data().UnlockNode(node->Id());
  EventDispatcher::DispatchEvent(Events::OnShowBubbleEvent);
}

// Either half is enough: a cleaning that is needed and already earned, or at least one place that
// is earned but not yet decorated.
bool RoomManager::IsWorkWaiting() const {
  return CurrentInRoom() && ((current_->NeedClean() && Decorating::IsCleaningEarned(*current_)) ||
                             std::ranges::count(current_->Nodes(), NodeStatus::Own, &RoomNode::Status) > 0);
}

bool RoomManager::IsQuiet() const { return !IsWorkWaiting() && !WorldCheckModel::IsStopCheck(); }

bool RoomManager::HasItemAffordByWand() const {
  Room* room = CurrentInRoom();
  return room && std::any_of(room->Nodes().begin(), room->Nodes().end(),
                             [](const RoomNode& node) { return node.HaveItemCanDecorByWand(); });
}

int RoomManager::GetDecorLeastCost(int roomId) {
  Room* room = GetRoom(roomId);
  if (!room) return 0;
  const auto cost = [](const TableRoom_Node* place) { return ItemData::Parse(place->Unlock_Cost).count; };
  const auto waiting = room->Data().SuggestedNodes();
  // Compares the counts alone, whatever item they are in: costs of 3, 1 and 2 give 1. The test for
  // empty comes first because min_element would return the end, which must not be read.
  return waiting.empty() ? 0 : cost(*std::ranges::min_element(waiting, {}, cost));
}

void RoomManager::EnterNormalRoomFromHomeState(int roomId, bool showCutScene, bool needCheckChain, bool isShowDialog,
                                               Callback<> onEnd) {
  // Checked before anything is saved, so a player who puts off the download keeps the old room.
  // Once the files are there the same call is made again with the same arguments.
  if (const auto needed = LevelResVisiter::GetRoomNeedDownloadRes(roomId); needed && !needed->empty()) {
    const auto goOn = [=, this] {
      EnterNormalRoomFromHomeState(roomId, showCutScene, needCheckChain, isShowDialog, onEnd);
    };
    DialogueModel::Instance().ExitDialogue();  // the player may choose to fetch the room later
    return CkRestaurantDownloadController::FetchRoom(roomId, {this, goOn});
  }
  SetEnterRoomId(roomId);
  // The plain way has no use for onEnd or isShowDialog; callers that wait for onEnd need
  // showCutScene.
  if (!showCutScene) return SceneFsm::Instance().ChangeScene(SceneType::Home, {needCheckChain});
  // A dialogue that was kept open for the change of scene ends here, under cover.
  const auto onCover = [isShowDialog] {
    DialogueModel::Instance().ExitDialogue();
    if (const auto hud = UIMainGroupController::Instance(); hud && isShowDialog) hud->SetAllUIToOut();
  };
  SceneFsm::Instance().ChangeSceneWithEffect(SceneType::Home, onCover, onEnd);
}

void RoomManager::EnterRoom(int roomId, Callback<> onReady) {
  Room* room = GetRoom(roomId);
  if (!room || room->IsToBeContinuedRoomLevel()) return Log::Warning(Format("there is no room {0} to enter", roomId));
  // Comes before the check for files, so a room that is already shown neither restarts nor asks
  // for a download. onReady isn't called then.
  if (room == CurrentInRoom()) return;
  if (LevelResVisiter::TryShowHomeLackRes(roomId)) {
    return CkRestaurantDownloadController::FetchRoom(roomId, {this, [=, this] { EnterRoom(roomId, onReady); }});
  }

  // This clears current_ and destroys stage_, so it has to come before both are set for the new
  // room.
  ExitRoom();
  current_ = room;
  LastEnterRoomId = roomId;
  // Refuses rooms of events, so the player's own room stays in the save while one of those is
  // shown.
  SetEnterRoomId(roomId);
  room->Data().Open();
  stage_ = SceneObject::Create("Stage", HomeMain());
  room->InitGraphic(*stage_);
  // Let go only now: the atlas has to stay loaded until the graphic has been built from it.
  preloaded_ = nullptr;
  arriving_ = Start(Arrive(std::move(onReady)));
  const auto [bought, all] = room->Data().GetPurchasedItemCount();
  // The last argument is what is left to buy: 9 of 12 bought gives 3.
  LarkmoorBiManager::EnterRoom(roomId, room->Data().IsRoomComplete(), all - bought);
  EventDispatcher::DispatchEvent(Events::OnEnterRoom);
}

// Runs over several frames, in which the room may be left. ExitRoom stops it, and it also looks
// for the shown room again after onReady and after the long wait.
Routine RoomManager::Arrive(Callback<> onReady) {
  co_await Frames{3};  // the scene that was left has closed its windows
  Guarded("entering a room", [&] { onReady(); });
  if (!CurrentInRoom()) co_return;
  StateInHome::Instance().Enter();
  // Parked after Enter, so that the decoration screen is moved aside along with the room.
  Park(IsHomeCovered());
  if (!IsHomeCovered()) PlayRoomMusic();
  const int next = CurrentMaxUnlockRoom() + 1;
  // Fetches the next room ahead of time: with room 4 the newest open one, the files of room 5
  // start loading now if any are lacking.
  if (GetRoom(next) && LevelResVisiter::TryShowHomeLackRes(next)) RoomResDownloadUtil::Instance().StartDownload(next);

  // The game may have ended between the last place and the next room.
  co_await Until{[] { return !SceneFsm::Instance().IsChanging() && !IsHomeCovered(); }};
  if (!CurrentInRoom()) co_return;
  // A show that starts or is running deals with the next room at its own end. The check is for
  // rooms whose show is already behind them.
  if (!StartCompleteShow() && current_->IsComplete() && !IsEventRoom(current_->Id())) UnLockNewRoomCheck();
}

void RoomManager::ExitRoom() {
  // Stopped even if no room is shown, before anything it might touch is taken down.
  arriving_.Stop();
  // A show cut short can't tidy up after itself, so its window is closed and the music brought
  // back here. The exchange clears the flag, so a second call doesn't repeat this.
  if (std::exchange(celebrating_, false)) {
    UIManager::Instance().CloseWindowNew<UIHomeCompleteController>(true, false);
    AudioManager::Instance().ResumeAllMusic();
  }
  // Cleared before the rest is taken down, so CurrentInRoom already answers none while the visit
  // ends and the screen closes.
  if (!std::exchange(current_, nullptr)) return;
  RoomVisit::Instance().End();
  UIManager::Instance().CloseWindow(UINameConst::UIDecorationMain);
  SceneObject::Destroy(stage_);
  After(SecondsUntilTidy, [] { Assets::Unload(); });
}

// Sets a fixed position, so parking twice is the same as once. The stage or the screen may be
// absent; the one that is there still moves.
void RoomManager::Park(bool away) {
  const Vec2 place{away ? ParkedAt : 0, 0};
  if (stage_) stage_->SetPosition(place);
  if (const auto screen = UIManager::Instance().GetUIWindow(UINameConst::UIDecorationMain))
    screen->Object().SetPosition(place);
}

// A track that is playing already is left to run on, so coming back to the same room doesn't start
// it from the beginning.
void RoomManager::PlayRoomMusic() const {
  if (!CurrentInRoom()) return;
  AudioManager& audio = AudioManager::Instance();
  const std::string& music = current_->Config().Sound_Id;
  const auto playing = audio.Report();
  if (std::none_of(playing.begin(), playing.end(), [&](const auto& one) { return one.name == music; }))
    audio.PlayMusic(music, true);
}

}  // namespace larkmoor
