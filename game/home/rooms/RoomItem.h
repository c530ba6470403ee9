#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/config/ItemData.h"
#include "game/config/RoomTables.h"
#include "game/home/rooms/RoomData.h"

namespace larkmoor {

class RoomNode;

// A piece of furniture that a place offers. Decorating.h says how players get it.
class RoomItem {
 public:
  RoomItem(const TableRoom_Item& config, RoomNode& node) : config_(config), node_(node) {}

  const TableRoom_Item& Config() const { return config_; }
  RoomNode& Node() const { return node_; }
  int Id() const { return config_.id; }
  const std::string& GraphicId() const { return config_.itemId; }
  std::string Look() const;  // its name within its place: "2"
  engine::SpritePtr Icon() const;

  std::vector<ItemData> Price() const;  // all of these
  bool IsFree() const { return Price().empty() && !WatchVideo(); }
  bool IsMagicWandItem() const;                            // it is still to be bought, and for wands
  bool WatchVideo() const { return config_.Watch_Vedio; }  // pays for it, too
  int Exp() const { return config_.Item_Exp; }
  std::vector<ItemData> ItemReward() const;  // things for the board, if it is the first in its place

  ItemStatus Status() const;
  bool IsPurchased() const { return Status() == ItemStatus::Received || Status() == ItemStatus::Pending; }
  void Receive();  // the player's from now on, without payment; also clears its red point
  void SaveSelection();

 private:
  const TableRoom_Item& config_;
  RoomNode& node_;
};

}  // namespace larkmoor
