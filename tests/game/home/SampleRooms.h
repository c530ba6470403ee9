#pragma once
#include "game/config/GameConfigManager.h"
#include "game/config/TaskConfigManager.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/UserData.h"
#include "tests/game/config/SampleContent.h"
#include "tests/game/wallet/SamplePlayer.h"

namespace larkmoor {

// A new player in a home without pictures. In room 1 an order earns the desk, which opens the rug for two stars and a
// free lamp; a vase comes with the rug. Room 2 lies on the same map, room 3 on the next, and room 4 is still to come.
struct SampleRooms {
  static constexpr int Desk = 11, Rug = 12, Lamp = 13, Vase = 14;

  SampleContent content{{"tables/home/room.json", R"([
        {"id": 1, "mapId": 11, "RoomRes_id": 1, "Start_Node": 11, "SumNodeCount": 3, "NeedClean": true, "UnlockCost": "102,5"},
        {"id": 2, "mapId": 11, "RoomRes_id": 2, "Start_Node": 21, "SumNodeCount": 1, "UnlockNodeCount": 3},
        {"id": 3, "mapId": 12, "RoomRes_id": 3, "Start_Node": 31, "SumNodeCount": 1, "UnlockNodeCount": 1},
        {"id": 4, "mapId": 12, "RoomRes_id": 4, "UnlockNodeCount": 1}])"},
                        {"tables/home/room_node.json", R"([
        {"id": 11, "Nod_Room_ID": 1, "Unlock_Cost": "150,1", "Node_Next": [12, 13]},
        {"id": 12, "Nod_Room_ID": 1, "Unlock_Cost": "150,2", "addition_nodes": "14"},
        {"id": 13, "Nod_Room_ID": 1, "Node_Hide": [12], "partShowByOtherNode": "Cord#12", "hideOnSelect": "Light",
         "showAlongWithNodeItem": "14_1,Shade/Red|14_2,Shade/Blue"},
        {"id": 14, "Nod_Room_ID": 1, "Unlock_Cost": "150,9", "Node_Count": true},
        {"id": 21, "Nod_Room_ID": 2},
        {"id": 31, "Nod_Room_ID": 3}])"},
                        {"tables/home/room_item.json", R"([
        {"id": 1, "itemId": "11_free", "Item_Award": "101,2"},
        {"id": 2, "itemId": "11_coins", "Item_Price": "102,40", "Item_Award": "101,3"},
        {"id": 3, "itemId": "11_gems", "Item_Price": "101,4"},
        {"id": 4, "itemId": "11_stars", "Item_Price": "150,1"},
        {"id": 5, "itemId": "11_wand", "Item_Price": "151,1"},
        {"id": 6, "itemId": "11_video", "Watch_Vedio": true},
        {"id": 7, "itemId": "11_both", "Item_Price": "102,40;101,4"},
        {"id": 8, "itemId": "11_present", "Item_Price": "101,99", "unlockType": 2, "unlockItemID": 120, "isShow": true},
        {"id": 9, "itemId": "12_1"},
        {"id": 10, "itemId": "13_1"},
        {"id": 11, "itemId": "14_1"},
        {"id": 12, "itemId": "14_2", "Item_Price": "101,50"},
        {"id": 13, "itemId": "21_1"},
        {"id": 14, "itemId": "31_1"}])"}};
  SamplePlayer player;
  RoomManager& rooms = RoomManager::Instance();
  UserData& wallet = UserData::Instance();

  SampleRooms() {
    TaskConfigManager::Instance().TaskList.Replace(
        {{.Task_id = 1, .Group = 1, .Taskgroup_id = Desk, .Design_point = Desk}});
    rooms.Init();
  }
  ~SampleRooms() { MethodInjector::I().Reset(); }

  RoomNode& Node(int id) { return *rooms.GetNode(id); }
  Decorating::Taken Take(const std::string& itemId, Decorating::Payment payment = Decorating::Payment::Price) {
    return Decorating::TakeItem(*Node(std::stoi(itemId)).GetItem(itemId), payment);
  }
  void Furnish(int roomId) {
    for (RoomNode& node : rooms.GetRoom(roomId)->Nodes()) {
      Decorating::EarnNode(node);
      Decorating::TakeItem(node.Items().front(), Decorating::Payment::Nothing);
    }
  }
};

}  // namespace larkmoor
