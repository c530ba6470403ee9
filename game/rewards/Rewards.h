#pragma once
#include <optional>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/render/Sprite.h"
#include "game/config/ItemData.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

namespace larkmoor {

enum class RewardBoard { Current = -1, Main, Plumbing, Easter };
enum class ChestType { Blue, Purple, Golden };
enum class GiftBoxType { Green, Blue, Red, Purple };

// Why a reward is given, for the reports, and whose list takes its merge items.
struct RewardOrigin {
  ItemChangeReasonArgs reason;
  std::optional<MergeEventArgs> mergeEvent = {};  // reported for each merge item, which becomes its `a`
  RewardBoard board = RewardBoard::Main;
};

// The one way to give a reward: any mix of currencies, boosters, portraits and merge items. All of it is the player's
// before the call returns, so note in the same breath that it was given:
//
//   if (day.claimed) return;
//   day.claimed = true;
//   Rewards::Give(ItemData::Zip(row.Ids, row.Counts), {ItemChangeReason::DailyBonus}, button->WorldPosition());
//
// What follows is only a show: the counters keep their old numbers until the icons land, and a game that ends meanwhile
// has lost nothing. `then` is called exactly once and never inside the call, also if there was nothing to show.
namespace Rewards {

using Items = std::vector<ItemData>;

void Give(const Items& items, const RewardOrigin& origin, Vec2 from, Callback<> then = {});
// Chests and boxes wait for each other; `then` follows when this one has closed.
void GiveInChest(const Items& items, const RewardOrigin& origin, ChestType chest, Callback<> then = {});
void GiveInBox(const Items& items, const RewardOrigin& origin, GiftBoxType box, Callback<> then = {});

// The two halves, for models that grant and windows that show. Call both in the same frame.
Items Grant(const Items& items, const RewardOrigin& origin);  // what the player has got; the rest is in the log
void Fly(const Items& granted, Vec2 from, Callback<> then = {}, RewardBoard board = RewardBoard::Main);
void ShowChest(const Items& granted, ChestType chest, Callback<> then = {});
void ShowBox(const Items& granted, GiftBoxType box, Callback<> then = {});

// What comes in place of an item: diamonds, if the player has it and can't use another. Grant sees to that by itself;
// who shows a prize beforehand asks here.
ItemData Useful(const ItemData& item);

// Of several prizes for the showroom, adds the first that the player lacks.
Items WithShowroomPrize(Items items, const Items& prizes);

// For cells that show a reward of any kind.
SpritePtr Icon(int id);
std::string AmountText(const ItemData& item);  // "x5"; "30m" for what lasts

}  // namespace Rewards
}  // namespace larkmoor
