#include "game/config/RoomTables.h"

#include <map>
#include <set>

#include "engine/assets/ContentFiles.h"
#include "engine/assets/Template.h"
#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ItemData.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/config/TableCheck.h"
#include "game/config/TaskConfigManager.h"
#include "game/core/Format.h"

namespace larkmoor {
namespace {

bool HasPlace(const std::vector<engine::TemplateText::Node>& lines, const std::string& name) {
  using Component = engine::TemplateText::Component;
  return std::ranges::any_of(lines, [&](const auto& line) {
    return (line.name == name && std::ranges::count(line.components, "Place", &Component::name) > 0) ||
           HasPlace(line.children, name);
  });
}

}  // namespace

// What a room needs so that it can be entered, seen and finished.
CHECK_TABLES(WholeRooms) {
  const HomeTable<TableRoom> rooms;
  const HomeTable<TableRoom_Node> nodes;
  const HomeTable<TableRoom_Item> items;
  std::map<int, std::string> templates;  // by room, of those that aren't still to be downloaded
  std::set<int> opened;
  Each(rooms, [&](const TableRoom& room) {
    if (!room.Start_Node) return;
    opened.insert(room.Start_Node);
    const std::string path = Format("Room/Room{0}", room.RoomRes_id);
    Window(path);
    if (engine::ContentFiles::Shared().Exists("ui/" + path + ".ui")) templates[room.id] = path;
    const auto counted = std::ranges::count_if(
        nodes, [&](const TableRoom_Node& node) { return node.Nod_Room_ID == room.id && !node.Node_Count; });
    Need(room.SumNodeCount == counted, Format("SumNodeCount must be {0}, the number of its places", counted));
    if (room.IsActivityRoom || room.IsExhibitionRoom) return;
    Text(Format("UI_home_name_{0:D2}", room.id));
    Text(Format("UI_home_Introduction_{0:D2}", room.id));
    const TableRoom* before = rooms.Find(room.id - 1);
    Need(before || room.id == 1, "no room leads to it: ids follow each other");
    if (!before) return;
    Need(before->NextRoom_id == room.id, "the room before must name it as NextRoom_id");
    Need(room.UnlockNodeCount <= before->SumNodeCount, "UnlockNodeCount is more than the room before has places");
  });
  for (const TableRoom_Node& node : nodes) opened.insert(node.Node_Next.begin(), node.Node_Next.end());
  Each(nodes, [&](const TableRoom_Node& node) {
    const std::string name = std::to_string(node.id);
    Need(opened.contains(node.id) || node.isExhibitionItem,
         "it never opens: it is neither a Start_Node nor in a Node_Next, nor a place of the showroom");
    Need(std::ranges::any_of(items, [&](const TableRoom_Item& item) { return item.itemId.starts_with(name + "_"); }),
         "room_item has no choice for it");
    if (!templates.contains(node.Nod_Room_ID)) return;
    const auto room = engine::Assets::Get<engine::Template>(templates[node.Nod_Room_ID]);
    Need(room && HasPlace(room->Text().nodes, name),
         Format("ui/{0}.ui has no line '{1} | Place'", templates[node.Nod_Room_ID], name));
  });
  Each(items, [&](const TableRoom_Item& item) {
    const TableRoom_Node* node = nodes.Find(std::atoi(item.itemId.c_str()));
    if (!node || !templates.contains(node->Nod_Room_ID)) return;
    const int pictures = rooms.Find(node->Nod_Room_ID)->RoomRes_id;
    Need(item.RoomRes_id == pictures, Format("RoomRes_id must be {0}, like its room's", pictures));
    Picture(Format("room{0}/{1}", pictures, item.itemId));
  });
}

CHECK_TABLES(Rooms) {
  constexpr int MostLevels = 3;  // a level pays one star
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
    const ItemData price = ItemData::Parse(node.Unlock_Cost);
    Need(price.id != ResourceId::Star || price.count <= MostLevels, "it takes too many levels in a row");
  });
  Each(kinds, [&](const TableRoom_ItemType& kind) { Picture(kind.Item_RoomRes); });
  Each(HomeTable<TableRoom_Item>(), [&](const TableRoom_Item& item) {
    Id(nodes, std::atoi(item.itemId.c_str()));
    if (!item.beijzhu6.empty()) Picture(item.beijzhu6);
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
    if (task.Design_point < 1) return;
    Id(nodes, task.Design_point);
    const TableRoom_Node* node = nodes.Find(task.Design_point);
    Need(!node || !node->Unlock_Cost.empty(), "its place is free without it: give that an Unlock_Cost");
  });
  Each(EpicTaskConfigManager::Instance().EpicTaskItemList,
       [&](const EpicTaskItem& task) { Need(task.Task_id <= int(nodes.size()), "the home hasn't so many places"); });
}

}  // namespace larkmoor
