#include "game/app/SceneStates.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char HomeMusic[] = "bgm_home";

// The player's highest level may only be one of the hotel's own maps, not of an event that is over by now.
void TryFixErrorMaxLevel() {
  auto& hotel = StorageManager::Instance().GetStorage<StorageHotel>();
  const auto isOwn = [](int mapId) {
    const auto* map = HotelConfigManager::Instance().GetMapConfig(mapId);
    return map && !map->IsActivityMap;
  };
  if (hotel.maxLevel == 0 || isOwn(hotel.maxLevel / 1000)) return;
  const StorageMap* highest = nullptr;
  for (const StorageMap& map : hotel.maps) {
    if (map.unlock && isOwn(map.mapId) && (!highest || map.mapId >= highest->mapId)) highest = &map;
  }
  if (!highest) return;
  Log::Warning(Format("the highest level was {0}, now it is {1}", int(hotel.maxLevel), int(highest->levelId)));
  hotel.maxLevel = highest->levelId;
}

}  // namespace

void SceneFsmLogin::Enter(const OpenArgs&) { UIManager::Instance().OpenWindow("RovudED/Login", UIWindowType::Fixed); }

void SceneFsmLogin::Exit() { UIManager::Instance().ClearAllWindows(); }

void SceneFsmLoading::Enter(const OpenArgs&) {
  hiding_.Stop();
  UIManager::Instance().ShowLoading();
  AudioManager::Instance().PlayBGM(HomeMusic, true);
  World::Current().scenes.Load("LoadingScene");
}

namespace {

Routine HideLoading() {
  co_await Seconds{0.2};  // the next scene shows itself first
  UIManager::Instance().HideLoading();
}

}  // namespace

void SceneFsmLoading::Exit() { hiding_ = World::Current().Start(HideLoading()); }

void SceneFsmHome::Enter(const OpenArgs&) {
  TryFixErrorMaxLevel();
  AudioManager::Instance().PlayBGM(HomeMusic, true);
}

}  // namespace larkmoor
