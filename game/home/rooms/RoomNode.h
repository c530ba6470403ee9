#pragma once
#include <deque>
#include <string_view>

#include "game/core/Manager.h"
#include "game/home/rooms/RoomItem.h"

namespace larkmoor {

class Place;
class Room;
class RoomItemGraphic;

// A place in a room, with the furniture that it offers.
class RoomNode {
 public:
  RoomNode(const TableRoom_Node& config, Room& room);
  RoomNode(const RoomNode&) = delete;

  const TableRoom_Node& Config() const { return config_; }
  Room& GetRoom() const { return room_; }
  int Id() const { return config_.id; }
  ItemData Price() const { return ItemData::Parse(config_.Unlock_Cost); }
  bool IsDissolution() const { return config_.changeType == 1; }  // a wall, a floor

  std::deque<RoomItem>& Items() { return items_; }  // in the order in which they are offered
  RoomItem* GetItem(std::string_view itemId);
  RoomItem* SelectedItem();  // in the save; none before the first

  NodeStatus Status() const;
  void RefreshNodeStatus();   // after its furniture has changed hands
  bool PreviewGreen() const;  // nothing is left to pay for
  bool HaveRedPointItem() const;
  bool HaveItemCanDecorByWand() const;
  int CurrentEarnedExp() const;
  void SetCurrentEarnedExp(int experience);

  // --- What is seen of it. All this does nothing while its room isn't shown, and never changes the save.
  RoomItem* CurrentItem() const { return current_; }  // maybe only on trial; none: the old furniture
  void SetItem(RoomItem* item, std::string_view move = {});
  void ResetDefault() { SetItem(SelectedItem()); }
  void Install(RoomItem* item, RoomItem* former, std::string_view move);  // with all the pomp
  void SwitchLight(bool on);
  void ApplyRelations();  // what depends on other places

  Ref<Place> GetPlace() const;
  Ref<RoomItemGraphic> Graphic() const;
  Vec2 WorldPos() const;  // of its bubble, when all of the room is seen

 private:
  void TogglePartsByNodes(const std::string& parts, bool shownWithThem);

  const TableRoom_Node& config_;
  Room& room_;
  std::deque<RoomItem> items_;
  RoomItem* current_ = nullptr;
};

}  // namespace larkmoor
