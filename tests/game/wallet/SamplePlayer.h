/*
 * Sets up a game world, a simulated clock, an emptied save and small configuration tables, and
 * records what the game tells. Reports and the events a test has asked for with Hear are gathered
 * in one text through Note. Heard runs a frame, then hands that text out and empties it. Since the
 * tables and the save belong to shared singletons, the constructor sets them anew for each test.
 */
#pragma once
#include <string>
#include <utility>

#include "engine/app/Trace.h"
#include "engine/assets/GameContent.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/WorldConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/BalanceRules.h"

namespace larkmoor {

// A player who owns nothing yet, in a game with a few maps and one item of each kind.
struct SamplePlayer {
  // In milliseconds, like the clock.
  static constexpr int64_t Now = 1'800'000'000'000;
  static constexpr int Gem = 101, Coin = 102, Energy = 111, Endless = 117, Ticket = 120, Coin2 = 130, Star = 150,
                       Wand = 151, Shoes = 601, EndlessShoes = 611, Outfit = 700, Chair = 801, Snow = 802, Face = 803,
                       Double = 804, Unlisted = 9999;

  // Declared before the screen and the pointer, which are built on it and have to be destroyed
  // first.
  World world;
  Screen screen{world};  // some rules open windows
  Pointer pointer{world};
  std::string heard;  // events and reports since this was last asked
  // All listeners are registered in its name. As the last member it is released first, before the
  // text and the world that they use.
  Ref<SceneObject> ear = SceneObject::Create("ear");

  SamplePlayer() {
    OpenGameContent();
    world.clock.Simulate(Now);
    StorageManager::Instance().Init();
    // Init may bring back what was saved before, so the save is cleared after it.
    StorageManager::Instance().Clear();
    auto& tables = RavadIvodConfigManager::Instance();
    // Time is in seconds here: one energy per 100 seconds up to 30.
    tables.GlobalList.Replace(
        {{.MaxUserEnergy = 30, .EnergyRefillTime = 100, .EnergyRefillAmount = 1, .EnergyGemPrice = 10}});
    // Unlisted has no row on purpose. Star and Experience share a Type, so their ids have to tell
    // them apart.
    tables.ItemsList.Replace({{.Id = Gem, .Type = 1},
                              {.Id = Coin, .Type = 2},
                              {.Id = Coin2, .Type = 2},
                              {.Id = Energy, .Type = 3},
                              {.Id = Endless, .Type = 4, .Duration = 600},
                              {.Id = Star, .Type = 5},
                              {.Id = ResourceId::Experience, .Type = 5},
                              {.Id = Ticket, .Type = 16},
                              {.Id = Shoes, .Type = 10, .UnlockLevel = 2},
                              {.Id = EndlessShoes, .Type = 15, .Duration = 600},
                              {.Id = Outfit, .Type = 301, .Duration = 600},
                              {.Id = Chair, .Type = 102, .SubId = 7},
                              {.Id = Snow, .Type = 103},
                              {.Id = Face, .Type = 104, .SubId = 8},
                              {.Id = Double, .Type = 200}});
    auto& worlds = WorldConfigManager::Instance();
    // World 9 is one of events and names no coin.
    worlds.WorldsList.Replace(
        {{.WorldId = 1, .CoinId = Coin}, {.WorldId = 2, .CoinId = Coin2}, {.WorldId = 9, .IsActivityWorld = true}});
    // OpenMap links the maps in a row, 11, 12, 13, 21; map 91 stands outside it.
    worlds.MapsList.Replace({{.MapId = 11, .LevelCount = 3, .LevelLimit = 40, .OpenMap = 12},
                             {.MapId = 12, .LevelCount = 3, .OpenMap = 13},
                             {.MapId = 13, .LevelCount = 3, .OpenMap = 21},
                             {.MapId = 21},
                             {.MapId = 91, .IsActivityMap = true, .ActivityMapType = 1}});
    Trace::Told().Add(ear.Get(), [this](std::string_view kind, std::string_view what) {
      if (kind == "report") Note("[" + std::string(what) + "]");
    });
  }

  void Note(const std::string& what) { heard += (heard.empty() ? "" : ", ") + what; }
  template <class... T>
  void Hear(Event<T...> event) {
    // Writes the name and the values with spaces between, such as "CHANGE_ITEM 101 5 5". The
    // values must be numbers, as std::to_string takes nothing else.
    EventDispatcher::Instance().AddEventListener(event, ear.Get(), [this, event](T... values) {
      std::string line(event.name);
      ((line += " " + std::to_string(values)), ...);
      Note(line);
    });
  }
  std::string Heard() {
    // The frame comes first, so that events sent during it are part of the answer. Each call
    // therefore also moves the game on.
    world.RunFrame();
    return std::exchange(heard, {});
  }
};

}  // namespace larkmoor
