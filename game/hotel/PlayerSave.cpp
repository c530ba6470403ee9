#include "game/hotel/PlayerSave.h"

#include <map>

#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/StarModel.h"

namespace larkmoor {

constexpr int OpeningScene = 2;  // its chapter

// The mark lies in the save itself: it is on the disk together with the balances, or neither is.
bool PlayerSave::IsNew() { return !HotelSave().isNewPirce; }

void PlayerSave::SetUpNewPlayer() {
  // Who has closed the game during the film still gets the scene after it.
  ClientMgr::Instance().FirstEnterGame = !DialogueModel::Instance().IsChapterTriggered(OpeningScene);
  if (!IsNew()) return;
  if (RavadIvodConfigManager::Instance().GlobalList.empty())
    return Log::Error("without the game's tables a new player can't be set up: that waits for the next start");
  using BiEventLarkmoor::ItemChangeReason;
  const auto give = [](const char* name, int count, auto&& set) {
    Guarded(name, [&] { set(count); });
    LarkmoorBiManager::SendItemChangeEvent(name, count, count, ItemChangeReason::CreateProfile);
  };
  const HotelGlobalConfig& table = HotelConfigManager::Instance().Global();
  give("Diamond", table.GemInitialAmount, [](int count) { HotelDiamondModel::Instance().SetDiamondNumber(count); });
  give("Coin", table.CoinInitialAmount, [](int count) { HotelCoinModel::Instance().SetCoin(count); });
  give("Energy", table.MaxUserEnergy, [](int count) { HotelEnergyModel::Instance().SetEnergy(count); });
  StarModel::Instance().SetStarNumber(0);
  HotelSave().lastAddEnergyTime = ServerNow();
  for (const HotelItemConfig& item : HotelConfigManager::Instance().HotelItemConfigs) {
    Guarded("a new player's items", [&] {
      HotelItemModel::Instance().AddItem(item.Id, item.InitAmount, BiEventBellcrest::ItemChangeReason::CreateProfile);
    });
  }
  ClientMgr::Instance().CurLevelId = HotelMapModel::Instance().GetLatestLevelId();
  HotelSave().isNewPirce = true;
}

void PlayerSave::RemoveDoubledMaps() {
  std::map<int, int> entries;
  for (const StorageMap& map : HotelSave().maps) ++entries[map.mapId];
  const auto isExtra = [&](const StorageMap& map) { return !map.unlock && entries[map.mapId] > 1; };
  if (HotelSave().maps.FindIndex(isExtra) < 0) return;
  Log::Error(Format("{0} doubled maps were taken out of the save", HotelSave().maps.RemoveAll(isExtra)));
}

// A map that was numbered anew keeps how far the player has come there.
void PlayerSave::RepairMapLevels() {
  for (StorageMap& map : HotelSave().maps) {
    const int sound = map.mapId * HotelConst::MapGrade + std::max(CommonUtils::GetLevelIndex(map.levelId), 1);
    if (map.levelId == sound || !HotelConfigManager::Instance().GetMapConfig(map.mapId)) continue;
    Log::Warning(Format("map {0} has no level {1}: it goes on with {2}", int(map.mapId), int(map.levelId), sound));
    map.levelId = sound;
  }
}

void PlayerSave::TryFixErrorMaxLevel() {
  RepairMapLevels();
  const auto isOwn = [](int mapId) {
    return HotelConfigManager::Instance().GetMapConfig(mapId) && !HotelMapModel::Instance().IsActivityMap(mapId);
  };
  auto& highest = HotelSave().maxLevel;
  if (highest == 0 || isOwn(highest / 1000)) return;
  const StorageMap* last = nullptr;
  for (const StorageMap& map : HotelSave().maps) {
    if (map.unlock && isOwn(map.mapId) && (!last || map.mapId >= last->mapId)) last = &map;
  }
  if (!last) return;
  Log::Warning(Format("the highest level can't be {0}: it is {1}", int(highest), int(last->levelId)));
  highest = last->levelId;
}

}  // namespace larkmoor
