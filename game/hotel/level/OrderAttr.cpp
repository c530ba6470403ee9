#include "game/hotel/level/OrderAttr.h"

#include <algorithm>

#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/RoomServiceGenerator.h"

namespace larkmoor {
namespace {

constexpr struct {
  OrderAttrType type;
  int LevelState::*remain, LevelState::*finished;
  bool duringGuides;
} Kinds[] = {
    {OrderAttrType::WinStreak, &LevelState::RemainGoldOrder, &LevelState::FinishedGoldOrder, false},
    {OrderAttrType::LevelRush, &LevelState::RemainLevelRushOrder, &LevelState::FinishedLevelRushOrder, false},
    {OrderAttrType::MoreCoin, &LevelState::RemainMoreCoinOrder, &LevelState::MoreCoinOrderCount, true},
    {OrderAttrType::Easter, &LevelState::RemainEasterEggOrder, &LevelState::EasterEggCount, true},
    {OrderAttrType::Sakura, &LevelState::RemainSakuraOrder, &LevelState::SakuraCoinCount, true},
};

// Towards the end every order has one, so that none is left over.
bool Draw(const HotelLevelCollection& level, int remain) {
  const float chance = level.AllRoomOrderCount > 0 ? float(remain) / float(level.AllRoomOrderCount) : 0.5f;
  return GameRandom().Chance(chance) || level.RoomService().GetRemainRoomServicesCount() < remain;
}

}  // namespace

void OrderAttrs::OnOrderGenerate(HotelLevelCollection& level, std::initializer_list<OrderAttrType> excluded) {
  if (level.IsUseTimelineConfig) return;
  for (const auto& kind : Kinds) {
    int& remain = level.*kind.remain;
    if (remain < 1 || Has(kind.type) || (level.IsInGuide && !kind.duringGuides)) continue;
    if (std::count(excluded.begin(), excluded.end(), kind.type) || !Draw(level, remain)) continue;
    --remain;
    marks_ |= Bit(kind.type);
  }
}

void OrderAttrs::OnOrderFinished(HotelLevelCollection& level) {
  for (const auto& kind : Kinds) {
    if (!Has(kind.type)) continue;
    level.*kind.finished += kind.type == OrderAttrType::Sakura ? level.SakuraCoinsPerOrder : 1;
  }
  marks_ = 0;
}

void OrderAttrs::OnOrderTimeOut() { marks_ &= Bit(OrderAttrType::Easter) | Bit(OrderAttrType::Sakura); }

}  // namespace larkmoor
