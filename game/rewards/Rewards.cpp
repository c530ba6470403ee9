#include "game/rewards/Rewards.h"

#include <algorithm>

#include "engine/app/Trace.h"
#include "game/config/ConfigSprite.h"
#include "game/config/GameConfigManager.h"
#include "game/core/Format.h"
#include "game/rewards/RewardHooks.h"
#include "game/rewards/boxes/RewardBoxQueue.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/ui/ItemText.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/ItemFragmentSubSystem.h"
#include "game/wallet/UserData.h"

namespace larkmoor::Rewards {
namespace {

const MergeItem* MergeRowOf(int id) { return GameConfigManager::Instance().MergeItemList.Find(id); }

bool GrantOne(const ItemData& item, RewardOrigin origin) {
  if (IsMergeItem(item.id)) {
    const MergeItem* row = MergeRowOf(item.id);
    if (!row || !RewardHooks::GrantMergeItem) return false;
    if (origin.mergeEvent) origin.mergeEvent->a = {row->In_ine, row->Level};
    return RewardHooks::GrantMergeItem(item, origin);
  }
  HotelItemModel& items = HotelItemModel::Instance();
  if (!items.GetItemConfigByID(item.id)) return false;
  return bool(item.id == ResourceId::RemoveAd ? UserData::Instance().AddRes(item.id, item.count, origin.reason)
                                              : items.AddItem(UserData::LocalId(item.id), item.count, origin.reason));
}

}  // namespace

ItemData Useful(const ItemData& item) {
  constexpr int DiamondsInstead = 25;
  return HotelItemModel::Instance().HasForGood(item.id) ? ItemData{ResourceId::Diamond, DiamondsInstead} : item;
}

Items Grant(const Items& items, const RewardOrigin& origin) {
  Items granted;
  std::string told(origin.reason.name);
  for (ItemData item : items) {
    item = Useful(item);
    // Opened here, so that what is shown is what was in it.
    if (ItemFragmentSubSystem::WillRandomFragment(item)) item = ItemFragmentSubSystem::Instance().Random(item);
    if (item.count < 1) continue;
    // Things for a board wait there one by one, so a slip in a server's table must not bring millions.
    constexpr int MostThings = 1000;
    if (IsMergeItem(item.id)) item.count = std::min(item.count, MostThings);
    if (GrantOne(item, origin)) {
      granted.push_back(item);
      told += Format(" {0},{1}", item.id, item.count);
    } else {
      Log::Warning(Format("the reward of {0} x item {1} could not be given", item.count, item.id));
    }
  }
  Trace::Tell("reward", told);
  return granted;
}

void Fly(const Items& granted, Vec2 from, Callback<> then, RewardBoard board) {
  constexpr float Spacing = 0.9f, Pause = 0.08f;  // they begin side by side, one after the other
  EffectManager& effects = EffectManager::Instance();
  if (granted.empty()) return effects.SetEndCallback(0, std::move(then));
  const auto landed = AfterAll(int(granted.size()), std::move(then));
  float place = 0;
  for (const auto [id, count] : granted) {
    const Vec2 aside{(place - float(granted.size() - 1) / 2) * Spacing, 0};
    effects.FlyRewards(id, count, {.srcPos = from + aside, .action = landed, .delay = place * Pause, .board = board});
    ++place;
  }
}

void Give(const Items& items, const RewardOrigin& origin, Vec2 from, Callback<> then) {
  Fly(Grant(items, origin), from, std::move(then), origin.board);
}

void GiveInChest(const Items& items, const RewardOrigin& origin, ChestType chest, Callback<> then) {
  RewardBoxQueue::Instance().AddChest(Grant(items, origin), chest, std::move(then), origin.board);
}

void GiveInBox(const Items& items, const RewardOrigin& origin, GiftBoxType box, Callback<> then) {
  RewardBoxQueue::Instance().AddBox(Grant(items, origin), box, std::move(then), origin.board);
}

void ShowChest(const Items& granted, ChestType chest, Callback<> then) {
  RewardBoxQueue::Instance().AddChest(granted, chest, std::move(then));
}

void ShowBox(const Items& granted, GiftBoxType box, Callback<> then) {
  RewardBoxQueue::Instance().AddBox(granted, box, std::move(then));
}

Items WithShowroomPrize(Items items, const Items& prizes) {
  const auto prize = std::ranges::find_if(
      prizes, [](const ItemData& each) { return !HotelItemModel::Instance().HasForGood(each.id); });
  if (prize != prizes.end()) items.push_back(*prize);
  return items;
}

SpritePtr Icon(int id) {
  if (!IsMergeItem(id)) return HotelItemModel::Instance().GetItemSprite(UserData::LocalId(id));
  const MergeItem* item = MergeRowOf(id);
  if (!item) Log::Warning(Format("there is no merge item {0}", id));
  return item ? ConfigSprite(item->Image) : nullptr;
}

std::string AmountText(const ItemData& item) { return CommonUtils::GetItemText(item.id, item.count); }

}  // namespace larkmoor::Rewards
