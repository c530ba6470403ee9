#include "game/config/GalleryTables.h"

#include "game/config/HotelConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Galleries) {
  const auto award = [&](const Ids& pair) {
    Pair("an award", pair);
    if (pair.size() == 2) Goods(pair[0]);
  };
  const HomeTable<TableRoom> rooms;
  const auto chapters = HotelConfigManager::Instance().DialogueChapterMap();
  Each(GalleryConfigManager::Instance().DialogueInfoList, [&](const DialogueInfo& scene) {
    Need(chapters.contains(scene.ChapterId), "the story has no such chapter");
    Id(rooms, scene.RoomID);
    Text(scene.RoomName);
    Text(scene.DialogueName);
    award(scene.GalleryAward);
  });
  Each(GalleryConfigManager::Instance().CharactorInfoList, [&](const CharactorInfo& person) {
    Id(rooms, person.RoomId);
    Text(person.Name);
    Text(person.Des);
    Figure(person.Model);
    Picture(person.Image);
    award(person.Awards);
  });
  Each(HomeTable<TableRoom_Item>(), [&](const TableRoom_Item& furniture) { award(furniture.Gallery_Award); });
}

}  // namespace larkmoor
