#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// The rooms of the home. Amounts are written "102,50", an item's id and how many; several stand apart by ";".

struct TableRoom {
  RECORD(TableRoom)
  FIELD(id, int) = 0;  // in the order in which they open; above 500 are those of events
  FIELD(mapId, int) = 0;
  FIELD(RoomRes_id, int) = 0;  // number of its pictures
  FIELD(NextRoom_id, int) = 0;
  FIELD(Room_Name, std::string);    // text key
  FIELD(UnlockNodeCount, int) = 0;  // decorated nodes of the room before that open this one
  FIELD(SumNodeCount, int) = 0;     // nodes that count
  FIELD(Start_Node, int) = 0;       // open from the beginning; 0: the room is still to come
  FIELD(Sound_Id, std::string);     // its music
  FIELD(icon, std::string);
  FIELD(NeedClean, bool) = false;
  FIELD(IsActivityRoom, bool) = false;
  FIELD(PosOffset, std::vector<int>);  // of the broom, from the room's middle
  FIELD(UnlockCost, std::string);      // of the cleaning
  FIELD(Item_Exp, int) = 0;            // reputation for it
  FIELD(IsExhibitionRoom, bool) = false;
};

// A place in a room that takes one piece of furniture, out of several.
struct TableRoom_Node {
  RECORD(TableRoom_Node)
  FIELD(id, int) = 0;
  FIELD(Node_Next, std::vector<int>);  // open once this one is decorated
  FIELD(Nod_Room_ID, int) = 0;
  FIELD(Nod_Type_ItemType, int) = 0;
  FIELD(Unlock_Cost, std::string);
  FIELD(changeType, int) = 0;          // 1: the old furniture dissolves into the new one
  FIELD(is_Specail, int) = 0;          // 1: the room is complete without it
  FIELD(Node_Count, bool) = false;     // true: it is not counted
  FIELD(Node_Hide, std::vector<int>);  // gone once this one is decorated
  FIELD(isExhibitionItem, bool) = false;
  FIELD(isExhibitionCup, bool) = false;
  FIELD(defaultRoomItem, std::string);

  // Parts of its picture: which its light switch turns on, which show with other nodes, and who moves along
  FIELD(hideOnSelect, std::string);
  FIELD(showAlongWithNodeItem, std::string);
  FIELD(partShowByOtherNode, std::string);
  FIELD(partHideByOtherNode, std::string);
  FIELD(animateOther, std::string);
  FIELD(addition_nodes, std::string);  // come with it for free
};

// A piece of furniture to choose.
struct TableRoom_Item {
  RECORD(TableRoom_Item)
  FIELD(id, int) = 0;
  FIELD(itemId, std::string);  // its node's id, "_" and a number: the name of its picture, and its key in the save
  FIELD(SortOrder, int) = 0;
  FIELD(RoomRes_id, int) = 0;
  FIELD(Watch_Vedio, bool) = false;  // an advert pays for it, too
  FIELD(Item_Price, std::string);    // one of these; empty: free
  FIELD(Item_Exp, int) = 0;
  FIELD(Item_Award, std::string);  // for the first time
  FIELD(exceptGallery, bool) = false;
  FIELD(Gallery_Award, std::vector<int>);  // item and count
  FIELD(Unlock_lv, int) = 0;
  FIELD(beijzhu6, std::string);  // another name of its icon
  FIELD(isShow, bool) = false;
  FIELD(unlockType, int) = 0;  // 2: once the player owns unlockItemID
  FIELD(unlockDesc, std::string);
  FIELD(unlockItemID, int) = 0;
};

struct TableRoom_ItemType {
  RECORD(TableRoom_ItemType)
  FIELD(id, int) = 0;
  FIELD(Item_RoomRes, std::string);  // icon on the bubble of such a node
};

// For completing a room.
struct TableRoom_Reward {
  RECORD(TableRoom_Reward)
  FIELD(ID, int) = 0;    // the room's
  FIELD(Type, int) = 0;  // of chest: blue, purple, golden
  FIELD(RewardID, std::vector<int>);
  FIELD(RewardCount, std::vector<int>);
};

struct TableRoom_Level {
  RECORD(TableRoom_Level)
  FIELD(id, int) = 0;
  FIELD(Room_id, int) = 0;
  FIELD(Level, int) = 0;
  FIELD(Xp, int) = 0;
  FIELD(Reward, std::string);
  FIELD(Tip_buff, int) = 0;
  FIELD(Patience_buff, float) = 0;
  FIELD(Produce_id, int) = 0;
  FIELD(Produce_buff, int) = 0;
  FIELD(Produce_time, int) = 0;
};

}  // namespace larkmoor
