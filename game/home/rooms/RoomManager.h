#pragma once
#include <map>
#include <memory>
#include <string_view>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

class Room;
class RoomNode;

// The rooms of the home: which one is shown, which are open, and what follows when one is finished. What players do
// within a room is in Decorating.h.
//
//   if (const Room* room = RoomManager::Instance().CurrentInRoom()) TaskManager::Instance().Init(room->Id());
//
// The room stays the shown one, out of sight, while the board, a level or the world map lies over the home.
class RoomManager : public Manager<RoomManager> {
 public:
  RoomManager();
  ~RoomManager() override;
  void Init();         // behind each loading screen: the save may be another
  void PreloadRoom();  // the drawings of the player's room are read meanwhile

  // --- Which room
  Room* GetRoom(int roomId);    // none without a row
  Room* CurrentInRoom() const;  // the shown one, or none
  Room* CurrentStorageRoom();   // the player's own, which the home shows; never that of an event
  Room* CurrentInOrStrorageRoom();
  int GetCurrentStorageRoomId();
  void SetEnterRoomId(int roomId);  // makes it the player's own
  static bool IsEventRoom(int roomId) { return roomId > 500; }
  int LastEnterRoomId = 0;  // also of events

  // Chapters are the worlds.
  int GetChapterIdByRoomId(int roomId) const;  // -1 if it lies in none
  int GetCurrentChapterId() const;
  int GetMaxUnlockChapterId() const;
  void SetCurrentChapter(int worldId);  // never lowers

  // --- Places
  RoomNode* GetNode(int nodeId);  // in whichever room; none without a row
  bool IsNodeUnlock(int nodeId);
  bool IsNodeBuyItem(int nodeId);       // it is decorated
  void TaskOnLockRoomNode(int nodeId);  // its order is done, in whichever room; once is as good as twice
  int GetDecorLeastCost(int roomId);    // of the places that wait for the player; 0 if there are none
  // In the shown room:
  bool IsWorkWaiting() const;  // its cleaning has been earned, or a place that is still empty
  bool IsQuiet() const;        // nor is anything else going on: something may open by itself
  bool HasItemAffordByWand() const;

  // --- Coming and going
  // The usual way into another room, through the home scene.
  void EnterNormalRoomFromHomeState(int roomId, bool showCutScene = true, bool needCheckChain = true,
                                    bool isShowDialog = false, Callback<> onEnd = {});
  // At once, as the rooms of events do. `onReady` is called just before the decoration screen opens, unless the room
  // can't be entered, is shown already or is left before.
  void EnterRoom(int roomId, Callback<> onReady = {});
  void EnterSpecialRoomFromHomeState(int roomId, Callback<> onReady = {}) { EnterRoom(roomId, std::move(onReady)); }
  void ExitRoom();
  void Park(bool away);  // the room and its screen; what they are doing goes on
  void PlayRoomMusic() const;

  // --- Shows in the shown room; they end with it
  bool ExecuteClean(Callback<> then);  // the broom and the blueprint; false, and no call, if there is nothing to clean
  void OnNodeFirstPurchasedDialog(int nodeId, Callback<> then);  // the place's story, `then`, RoomCompleteTest
  void RoomCompleteTest();                                       // a finished room gets its show, chest and photo
  bool IsCelebrating() const { return celebrating_; }
  // Opens a window with the arguments: the room's picture (std::shared_ptr<Bitmap>), a Callback<bool> for its end, and
  // `destPos`.
  void CaptureRoom(Callback<bool /*shared*/> onShareOver = {}, std::string_view window = {}, Vec2 destPos = {});

  // --- One room opens the next
  int CurrentMaxUnlockRoom() const;
  bool IsRoomUnlock(int roomId) const { return roomId <= CurrentMaxUnlockRoom(); }
  void UnLockRoom(int roomId);
  bool UnlockNextNewRoomOrMap(int finishedRoomId);  // true: the player is led on, into the room or to its map
  bool UnLockNewRoomCheck();                        // makes up for that if it was missed; true: something has begun

  void OnWake() override;

 private:
  void InitStorage();
  Routine Arrive(Callback<> onReady);
  void OnRewardRoomItem(int furnitureId);

  bool StartCompleteShow();
  Routine CompleteShow(Room* room);
  void OnRoomCompleteShowOver(Room& room);
  bool TryUnlockNewRoom(int roomId);

  std::map<int, std::unique_ptr<Room>> rooms_;
  Room* current_ = nullptr;
  Ref<SceneObject> stage_;  // what the shown room stands on
  std::shared_ptr<const SpriteAtlas> preloaded_;
  RoutineHandle arriving_;
  bool celebrating_ = false;
};

}  // namespace larkmoor
