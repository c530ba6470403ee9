#pragma once
#include <deque>
#include <string>

#include "engine/render/Bitmap.h"
#include "game/home/rooms/RoomNode.h"

namespace larkmoor {

class RoomGraphic;

// A room of the home with its places, whether it is shown or not. RoomManager has one for each row, and keeps it, its
// nodes and their items for as long as the game runs: pointers to them may be kept.
class Room {
 public:
  explicit Room(const TableRoom& config);
  Room(const Room&) = delete;

  const TableRoom& Config() const { return data_.RoomConfig(); }
  int Id() const { return Config().id; }
  int ResId() const { return Config().RoomRes_id; }
  int MapId() const { return Config().mapId; }
  bool IsExhibitionRoom() const { return Config().IsExhibitionRoom; }
  bool IsToBeContinuedRoomLevel() const { return Config().Start_Node <= 0; }  // it can't be entered

  RoomData& Data() { return data_; }
  std::deque<RoomNode>& Nodes() { return nodes_; }  // in the order of their table
  RoomNode* GetNode(int nodeId);

  bool IsUnlock() const;
  void Unlock();
  bool NeedClean() const;
  bool IsComplete() const;  // and that has been celebrated
  int NodeCount() const { return Config().SumNodeCount; }
  int OwnNodeCount() const { return data_.CurrentOwnNodeCount(); }
  int DecoNodeCount() const { return data_.CurrentDecoNodeCount(); }
  bool HaveRedPoint() const;
  void Reset();  // as a new player finds it

  // --- On the screen
  void InitGraphic(SceneObject& parent);                        // as the save has it; it goes with its parent
  const Ref<RoomGraphic>& Graphic() const { return graphic_; }  // none while it isn't shown
  void CheckTriggeredSubPart();                                 // what places make of each other
  void RefreshLife();                                           // people come once there is something to come for
  RoomNode* TapTest(Vec2 worldPoint);                           // the foremost with furniture that the player chose
  void FocusOn(const RoomNode& node);
  void FocusOff();

  // For the finished room: first all as it was, then one piece after the other in the order in which they were earned.
  void ToOriginDisplayState();
  Routine ExecuteRoomCompleteShow();

  // --- Pictures
  SpritePtr Picture();   // small, of how it looks now; it needn't be shown
  Bitmap Photo() const;  // of the shown room with its life, as large as the screen; empty if it isn't shown

 private:
  RoomData data_;
  std::deque<RoomNode> nodes_;
  Ref<RoomGraphic> graphic_;
  SpritePtr picture_;
  std::string pictured_;  // the looks in that
};

}  // namespace larkmoor
