#include "game/merge/view/MergeFlyItemManager.h"

#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/rewards/flights/EffectManager.h"

namespace larkmoor::MergeFlyItemManager {

void FlyAwardsItem(const std::vector<Passenger>& items, Vec2 to, Callback<> then, float seconds) {
  constexpr float Pause = 0.1f, SizeAtStart = 0.8f, Shrinks = 0.75f;
  constexpr Vec2 Hop{0, 0.2f};
  EffectManager& effects = EffectManager::Instance();
  if (items.empty()) return effects.SetEndCallback(0, std::move(then));
  const Callback<> arrived = AfterAll(int(items.size()), std::move(then));
  float delay = 0;
  for (const auto& [id, from] : items) {
    effects.FlySprite({.sprite = MergeConfigManager::GetItemSprite(id),
                       .srcPos = from,
                       .destPos = to,
                       .time = seconds,
                       .action = arrived,
                       .scale = SizeAtStart,
                       .delay = delay += Pause,
                       .hop = Hop,
                       .scaleTo = Shrinks});
  }
}

std::vector<Passenger> FromBoard(const ItemCounts& demands) {
  std::vector<Passenger> items;
  const Ref<MergeBoard> board = MergeBoard::Instance();
  if (!board || !board->IsLive()) return items;
  MergeManager& merge = MergeManager::Instance();
  for (int index : merge.CellsFor(demands)) items.push_back({merge.Cell(index).Id(), board->WorldPosition(index)});
  return items;
}

}  // namespace larkmoor::MergeFlyItemManager
