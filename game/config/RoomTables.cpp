#include "game/config/RoomTables.h"

#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/config/TaskConfigManager.h"

namespace larkmoor {

CHECK_TABLES(Rooms) {
  HotelConfigManager& hotel = HotelConfigManager::Instance();
  const auto& game = RavadIvodConfigManager::Instance();
  const auto& merge = GameConfigManager::Instance();
  const HomeTable<TableRoom> rooms;
  const HomeTable<TableRoom_Node> nodes;
  const HomeTable<TableRoom_ItemType> kinds;
  Each(rooms, [&](const TableRoom& room) {
    Id(hotel.HotelWorldMapConfigs, room.mapId);
    if (room.NextRoom_id) Id(rooms, room.NextRoom_id);
    if (room.Start_Node) Id(nodes, room.Start_Node);
    Text(room.Room_Name);
    Sound(room.Sound_Id);
    Picture(room.icon);
    Rewards(room.UnlockCost);
  });
  Each(nodes, [&](const TableRoom_Node& node) {
    Id(rooms, node.Nod_Room_ID);
    Id(kinds, node.Nod_Type_ItemType);
    EachId(nodes, node.Node_Next);
    EachId(nodes, node.Node_Hide);
    Rewards(node.Unlock_Cost);
  });
  Each(kinds, [&](const TableRoom_ItemType& kind) { Picture(kind.Item_RoomRes); });
  Each(HomeTable<TableRoom_Item>(), [&](const TableRoom_Item& item) {
    Id(nodes, std::atoi(item.itemId.c_str()));
    Picture(item.beijzhu6);
    Rewards(item.Item_Price);
    Rewards(item.Item_Award);
  });
  Each(HomeTable<TableRoom_Reward>(), [&](const TableRoom_Reward& reward) {
    Id(rooms, reward.ID);
    Need(reward.Type >= 0 && reward.Type <= 2, "its Type is none of 0 (blue), 1 (purple) and 2 (golden)");
    Rewards(reward.RewardID, reward.RewardCount);
  });
  Each(merge.DecoRewardList, [&](const DecoReward& reward) { Id(rooms, reward.Room_id); });
  Each(game.UserPortraitList, [&](const UserPortaitConfig& portrait) {
    if (portrait.UnlockType == 2) Id(nodes, portrait.UnlockParam);
  });
  Each(TaskConfigManager::Instance().TaskList, [&](const Task& task) {
    Id(rooms, task.Group);
    Id(nodes, task.Taskgroup_id);
    if (task.Design_point > 0) Id(nodes, task.Design_point);
  });
  Each(EpicTaskConfigManager::Instance().EpicTaskItemList,
       [&](const EpicTaskItem& task) { Need(task.Task_id <= int(nodes.size()), "the home hasn't so many places"); });
}

}  // namespace larkmoor
