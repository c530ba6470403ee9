// RoomManager's shows, and the way from a finished room to the next.
#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/HotelEvents.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/decorating/BlueprintWindows.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/boxes/ADSRewardUIController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr float SecondsForHud = 0.5f;
const RewardOrigin ChestOrigin{BiEventLarkmoor::ItemChangeReason::CompleteRoomReward,
                               MergeEventArgs{.type = MergeItemChangeCompleteRoomReward}};

void HideHud() {
  if (const auto hud = UIMainGroupController::Instance())
    hud->PlayMainUIAnimation(UIMainGroupController::AnimateType::hide);
  CurrencyUtils::Show(TopCurrencyType::None);
}

void BringHudBack() {
  if (const auto hud = UIMainGroupController::Instance()) hud->PlayInAnims(SecondsForHud);
}

// Whether somebody speaks. `then` is called only if so, at the end.
bool Tell(DialogueTriggerType trigger, int about, Callback<> then, DialogueModel::How how = {}) {
  return DialogueModel::Instance().TryShowDialogue(trigger, std::to_string(about), std::move(then), how);
}

// Does nothing if the map has no row, if the one it opens has none, or if that one is open
// already. The event therefore goes out only when a map has really been opened here.
void UnlockMapAfter(int mapId) {
  const HotelConfigManager& tables = HotelConfigManager::Instance();
  HotelMapModel& maps = HotelMapModel::Instance();
  const auto* map = tables.GetMapConfig(mapId);
  if (!map || !tables.GetMapConfig(map->OpenMap) || maps.IsUnlock(map->OpenMap)) return;
  maps.UnlockMap(map->OpenMap);
  EventDispatcher::DispatchEvent(Events::OnUnlockMap, map->OpenMap);
}

// The blueprint waits until the sweeping is over. Its callback is tied to the room's graphic, and
// refreshes the room before it hands on to the caller.
Routine ShowCleaning(Room* room, Callback<> then) {
  co_await room->Graphic()->Sweep();
  BlueprintController::ShowBluePrint(*room, {room->Graphic().Get(), [room, then] {
                                               room->RefreshLife();
                                               then();
                                             }});
}

// A chest may have been opened before it held this furniture.
bool GiveMissedFurniture() {
  const HotelItemModel& goods = HotelItemModel::Instance();
  Rewards::Items missed;
  for (const auto [roomId, room] : HomeSave().rooms) {
    const TableRoom_Reward* chest = DataVisiter::Instance().GetRoomRewardCfg(roomId);
    if (!chest || !room.alreadyComplete) continue;
    for (const int id : chest->RewardID) {
      // Only furniture is looked at, since other rewards may have been used up in the meantime. A
      // piece counts as missed if none is owned, and one is given whatever the chest's row says: a
      // chest with an unowned lamp and 50 coins makes up for the lamp alone.
      if (goods.GetItemTypeById(id) == eBoosterType::Furniture && goods.ItemNumber(id) < 1) missed.push_back({id, 1});
    }
  }
  if (!missed.empty()) Rewards::GiveInChest(missed, ChestOrigin, ChestType::Golden);
  return !missed.empty();
}

// The second question is asked only after whatever the first one opened is done, so the chest
// can't come up over a new room or map.
Routine MakeUpForMissed() {
  co_await WorldCheckModel::ShownIf(RoomManager::Instance().UnLockNewRoomCheck());
  co_await WorldCheckModel::ShownIf(GiveMissedFurniture());
}

Routine FurnitureFirst() {
  co_await Until{[] { return RoomManager::Instance().IsQuiet(); }};
}

}  // namespace

REGISTER(HomeCheckPause, [] { return RoomManager::Instance().IsCelebrating(); });
REGISTER(HomeCheck, "WorldCheckModel.FurnitureFirst", FurnitureFirst);
REGISTER(HomeCheck, "WorldCheckModel.NewMapUnlock", MakeUpForMissed);

bool RoomManager::ExecuteClean(Callback<> then) {
  Room* room = CurrentInRoom();
  // Clean is asked only for a shown room, and its refusal ends the matter before `then` is handed
  // to anyone.
  if (!room || !Decorating::Clean(*room)) return false;
  // Runs on the room's graphic, so that it ends with the room. The event below goes out as the
  // sweeping starts, not when it is over.
  room->Graphic()->Start(ShowCleaning(room, std::move(then)));
  EventDispatcher::DispatchEvent(Events::OnRoomClean);
  return true;
}

void RoomManager::OnNodeFirstPurchasedDialog(int nodeId, Callback<> then) {
  const Callback<> goOn{this, [this, then] {
                          then();
                          RoomCompleteTest();
                          ClientMgr::Instance().IsInTheGame = false;
                        }};
  // Tell keeps the callback only if somebody speaks; otherwise it has to be called here, or the
  // finished room would go unnoticed.
  if (!Tell(DialogueTriggerType::OnRoomNodeUnlock, nodeId, goOn)) goOn();
}

// Without a show the world check starts again at once. With one it has to wait, and the last step
// of OnRoomCompleteShowOver sees to it.
void RoomManager::RoomCompleteTest() {
  if (StartCompleteShow()) return;
  EventDispatcher::DispatchEvent(Events::OnRoomNodeComplete);
  WorldCheckModel::Instance().RestartCheck();
}

// True also while it is going on.
bool RoomManager::StartCompleteShow() {
  Room* room = CurrentInRoom();
  // Every refusal returns the flag: true while a show is running, false if there is no room, its
  // places aren't all done, or its show has been noted before.
  if (celebrating_ || !room || room->IsComplete() || !room->Data().IsRoomComplete()) return celebrating_;
  // Set before the routine starts, so that another call in the meantime can't begin a second show,
  // and ExitRoom knows that there is one to clean up.
  celebrating_ = true;
  room->Graphic()->Start(CompleteShow(room));
  return true;
}

// Nothing is noted before its end: who leaves in the middle sees it again, and gets the chest then.
Routine RoomManager::CompleteShow(Room* room) {
  const MethodInjector& steps = MethodInjector::I();
  steps.ExHideUIForCompleteShow(HideHud);
  EventDispatcher::DispatchEvent(Events::OnRoomCompleteShow);
  const auto window = UIManager::Instance().OpenWindowNew<UIHomeCompleteController>(UIWindowType::Normal, false);
  if (window) co_await window->CoverRoom(*room);
  steps.ExHideUIForCompleteShow(HideHud);  // the last purchase has called it back meanwhile
  // Done between covering and uncovering, so that the player doesn't see the room jump back to its
  // first state. If the window didn't open the show goes on without a cover.
  room->ToOriginDisplayState();
  if (window) co_await window->Uncover();
  co_await room->ExecuteRoomCompleteShow();
  if (window) window->CloseWindowWithinUIMgr();

  room->Data().GetStorageRoom().alreadyComplete = true;
  LarkmoorBiManager::CompleteRoom(room->Id());
  EventDispatcher::DispatchEvent(Events::OnCompleteRoom, room->Id());
  // If another ending is injected, leadOn won't run to clear the flag, so it is cleared here.
  // Otherwise it stays set until leadOn. It has to be written before the call below, which may get
  // as far as leadOn at once and would then be overruled.
  celebrating_ = !steps.ExOnRoomCompleteShowOver.IsInjected();
  steps.ExOnRoomCompleteShowOver([this, room] { OnRoomCompleteShowOver(*room); });
}

// Its chest, its photo, the hotel's reputation, the next room: each waits for the one before.
void RoomManager::OnRoomCompleteShowOver(Room& room) {
  RoomGraphic* whileShown = room.Graphic().Get();
  const Callback<> leadOn{whileShown, [this, id = room.Id()] {
                            // Cleared first, since the home checks pause while it is set, and
                            // entering the next room goes through ExitRoom, which would take the
                            // show for one cut short.
                            celebrating_ = false;
                            if (UnlockNextNewRoomOrMap(id))
                              AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_FinshRoom);
                            else  // the player stays, so no homecoming brings the ticket
                              WorldCheckModel::Instance().RestartCheck();
                            UIMainGroupController::TryAnimShow();
                          }};
  const Callback<> reputation{whileShown, [leadOn] {
                                const int mapId = ClientMgr::Instance().CurMapId();
                                HotelReputationModel::Instance().RefreshReputationUIAndReward(mapId, leadOn);
                              }};
  const Callback<> photo{whileShown, [reputation] {
                           AudioManager::Instance().ResumeAllMusic();
                           // A window that doesn't open can't call back, so the chain is carried
                           // on by hand.
                           if (!UIManager::Instance().OpenWindow(UINameConst::UIFinishedRoomSaveShare, {reputation}))
                             reputation();
                         }};
  const TableRoom_Reward* chest = DataVisiter::Instance().GetRoomRewardCfg(room.Id());
  if (!chest) return photo();
  // Pairs ids and counts by position: ids 3 and 8 with counts 1 and 50 give one of item 3 and
  // fifty of item 8.
  ADSRewardUIController::Open(ItemData::Zip(chest->RewardID, chest->RewardCount), ChestOrigin, ChestType(chest->Type),
                              photo);
}

void RoomManager::CaptureRoom(Callback<bool> onShareOver, std::string_view window, Vec2 destPos) {
  // Wraps the caller's callback so that the end of the capture is announced first. It also runs,
  // with false, if the window doesn't open, so listeners to the start event aren't left waiting.
  const Callback<bool> over{[onShareOver](bool shared) {
    EventDispatcher::DispatchEvent(Events::OnOverRoomCapture);
    onShareOver(shared);
  }};
  EventDispatcher::DispatchEvent(Events::OnStartRoomCapture);
  // An empty bitmap if no room is shown. It is shared because the window needs it after this
  // method has returned.
  const auto photo = std::make_shared<Bitmap>(CurrentInRoom() ? current_->Photo() : Bitmap());
  if (window.empty()) window = UINameConst::UIRoomCaptureController;
  if (!UIManager::Instance().OpenWindow(window, UIWindowType::Normal, {photo, over, destPos})) over(false);
}

int RoomManager::CurrentMaxUnlockRoom() const { return HomeSave().currentMaxUnlockRoom; }

void RoomManager::UnLockRoom(int roomId) {
  Room* room = GetRoom(roomId);
  if (!room || room->IsToBeContinuedRoomLevel()) return;
  room->Unlock();
  // The newest room only climbs: with 4 open, unlocking 3 leaves 4 and unlocking 5 makes it 5.
  // Events are kept out because their ids lie above 500, and noting one would open all normal
  // rooms below it.
  if (!IsRoomUnlock(roomId) && !IsEventRoom(roomId)) HomeSave().currentMaxUnlockRoom = roomId;
}

// The next room is the one with the following id. Without one the player gets just the closing
// words and stays. Otherwise the room is unlocked, and then its map is opened, or the player is
// taken there, or nothing follows because it was open before.
bool RoomManager::UnlockNextNewRoomOrMap(int finishedRoomId) {
  const Room *finished = GetRoom(finishedRoomId), *next = GetRoom(finishedRoomId + 1);
  if (!finished || !next || next->IsToBeContinuedRoomLevel()) {
    Tell(DialogueTriggerType::OnRoomComplete, finishedRoomId, {});
    return false;
  }
  const int nextId = next->Id(), mapId = finished->MapId();
  // Read before UnLockRoom, which would make the answer true in any case.
  const bool wasOpen = IsRoomUnlock(nextId);
  UnLockRoom(nextId);
  // Comes before the test of wasOpen, so that a room which is open on a locked map still gets its
  // map.
  if (next->MapId() != mapId && !HotelMapModel::Instance().IsUnlock(next->MapId())) {
    const auto openMap = [mapId] { UnlockMapAfter(mapId); };
    if (!Tell(DialogueTriggerType::OnRoomComplete, finishedRoomId, openMap)) openMap();
    return true;
  }
  if (wasOpen) return false;
  const Callback<> enter{this, [this, nextId] { EnterNormalRoomFromHomeState(nextId, true, true, true); }};
  // The dialogue stays up until the scene change covers it and closes it, and the HUD is put away
  // with it. If nobody speaks there is nothing to close, and the HUD is brought back at the end
  // instead.
  if (!Tell(DialogueTriggerType::OnRoomComplete, finishedRoomId, enter, {.autoClose = false}))
    EnterNormalRoomFromHomeState(nextId, true, true, false, BringHudBack);
  return true;
}

bool RoomManager::TryUnlockNewRoom(int roomId) {
  const Room *room = GetRoom(roomId), *next = GetRoom(roomId + 1);
  // The next room sets the price: if its UnlockNodeCount is 8, it stays shut at 7 decorated places
  // and opens at 8, even if this room has more. The unlocking itself is the last operand, so it
  // happens only if all before it holds.
  return room && next && room->DecoNodeCount() >= next->Config().UnlockNodeCount && UnlockNextNewRoomOrMap(roomId);
}

bool RoomManager::UnLockNewRoomCheck() {
  const int newest = CurrentMaxUnlockRoom();
  // A show that is due goes first, as it leads on to the next room by itself.
  if (StartCompleteShow() || TryUnlockNewRoom(newest)) return true;
  // The newest room may be open, and its map not yet.
  const Room *room = GetRoom(newest), *before = GetRoom(newest - 1);
  // Say room 13 is the newest and the first on its map. Starting from room 12 again finds 13 open
  // and, if its map is still locked, opens that; if not, the answer is false and nothing happens.
  return room && before && room->MapId() != before->MapId() && TryUnlockNewRoom(newest - 1);
}

}  // namespace larkmoor
