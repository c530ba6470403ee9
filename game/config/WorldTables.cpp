#include "game/config/WorldTables.h"

#include <map>

#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"
#include "game/sdk/core/TableManager.h"

namespace larkmoor {

const std::vector<TableRoom>& HotelWorldMapConfig::HomeRoomList() const {
  static const auto roomsOfMaps = [] {
    std::map<int, std::vector<TableRoom>> maps;
    for (TableRoom& room : TableManager::GetTable<TableRoom>()) {
      if (!room.IsActivityRoom && !room.IsExhibitionRoom) maps[room.mapId].push_back(std::move(room));
    }
    return maps;
  }();
  static const std::vector<TableRoom> none;
  const auto found = roomsOfMaps.find(MapId);
  return found == roomsOfMaps.end() ? none : found->second;
}

CHECK_TABLES(Worlds) {
  HotelConfigManager& hotel = HotelConfigManager::Instance();
  const auto& game = RavadIvodConfigManager::Instance();
  Each(hotel.HotelWorldConfigs, [&](const HotelWorldConfig& world) {
    Id(hotel.HotelItemConfigs, world.CoinId);
    Need(world.CurrencyRatio > 0, "CurrencyRatio must be above 0");
    Text(world.LockTip);
    Sound(world.worldBGM);
    for (const std::string& image :
         {world.checkoutCoin, world.gameCoin, world.gameCoinDouble, world.levelVectoryCoin,
          world.levelVectoryCoinDouble, world.dailyBonusCoin, world.UpgradeCoinIconImage, world.upgradeCoinIconImage1,
          world.upgradeCoinIconImage2, world.upgradePatienceImage, world.upgradeTimeCostImage,
          world.upgradeTimeCleanImage, world.upgradeSlotImage, world.upgradeCountImage, world.upgradeLoveImage}) {
      Picture(image);
    }
  });
  Each(hotel.HotelWorldMapConfigs, [&](const HotelWorldMapConfig& map) {
    Id(hotel.HotelWorldConfigs, map.WorldId);
    Text(map.MapName);
    if (!map.IsActivityMap) {  // nobody travels on from there
      for (const std::string& text : {map.FinishDesc, map.NextDestination, map.NextSeat}) Text(text);
    }
    Window(map.MapFilePath);
    Sound(map.MapMusic);
    if (map.OpenMap) Id(hotel.HotelWorldMapConfigs, map.OpenMap);
    if (map.MapReward) Goods(map.MapReward);
    if (map.idleItem) Goods(map.idleItem);
    EachId(game.HotelCommentList, map.CommentIdList);
  });
}

}  // namespace larkmoor
