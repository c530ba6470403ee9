#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "game/core/Registry.h"

namespace engine {
class SceneObject;
}

namespace larkmoor {

enum class HudSide {
  Left,    // live events, and what they bring. It scrolls, and begins with what waits for the player
  Right,   // the shop, offers and gifts for videos; likewise
  Bottom,  // what is always there, and no more than eight
  Menu,    // friends, and whatever is seldom needed: folds out of the upper right corner
  Corner   // the upper left one
};

// Events and offers, by the numbers under which the table "mainbtnconfig" orders them.
enum class ButtonType {
  None,
  AdTask,
  Bundle,
  PiggyBank,
  WinStreak2020,
  EasterBattlePass,
  Sakura,
  LevelRush,
  RecallTask,
  RecallBundle,
  SpeedRace,
  RankList,
  Plumbing,
  MarchCooking2022,
  easter
};

// A button of the home's HUD. A feature adds one from its own folder, and leaves out what it doesn't need:
//
//   REGISTER(HudEntry, .name = "PiggyBank", .side = HudSide::Left, .type = ButtonType::PiggyBank, .icon =
//   "icons/piggy",
//            .shown = [] { return Bank().IsActivityOpened(); }, .secondsLeft = [] { return Bank().SecondsLeft(); },
//            .window = "PiggyBank/PiggyBankMainUI");
//
// The HUD asks all this once a second and whenever it comes in, so nobody has to tell it of a change.
struct HudEntry {
  std::string_view name;  // of its object, for guides and scripts; no two are alike
  HudSide side = HudSide::Left;
  ButtonType type = ButtonType::None;
  int order = 0;           // smaller ones first, where table and type leave it open; below 0 comes before all
  std::string_view icon;   // a sprite
  std::string_view label;  // a key
  bool homeOnly = false;   // not on the world map

  bool (*shown)() = nullptr;           // none: always
  int64_t (*secondsLeft)() = nullptr;  // no countdown while it is 0 or less
  int (*badge)() = nullptr;            // how many things wait; 1 is shown as "!"
  std::string_view redPoint;           // or a key of RedPointCenter that counts them

  std::string_view window;  // what a tap opens; the entry stays away while there is no such window
  void (*tap)() = nullptr;  // in place of that

  std::string_view look = "VexloUI/MainUI/Hud/Entry";      // or a piece made of this one
  void (*refresh)(engine::SceneObject& button) = nullptr;  // for what such a piece adds, or an icon that changes
};

// Those of one side in their order: first what "mainbtnconfig" names, highest first, then by type, then by `order`.
std::vector<const HudEntry*> HudEntriesOf(HudSide side);

// What a feature does each time the HUD opens, such as asking the server for news.
struct OnHudOpen {
  void (*run)();
};

// Fills the place over the board's button, 240 by 90, where an event shows how far the player's merges have brought it.
// Asked as often as the entries.
inline constinit Hook<void(const engine::Ref<engine::SceneObject>& place)> ShowHudProgress;

// Shows what play on the board has earned in an event, when the player is back home. They take turns by `order`. One
// that answers true has begun something, and sends Events::NextCall at its end.
struct AfterMergeStep {
  int order;
  bool (*begin)();
};

}  // namespace larkmoor
