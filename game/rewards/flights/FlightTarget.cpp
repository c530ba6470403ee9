/*
 * Decides where a reward lands and finds the object that stands for that place. Targets enter one
 * shared list when enabled and leave it when disabled. PlaceOf turns an item id into a place, and
 * Find searches the list for the foremost target of that place. PlaceOf asks Find too, so the same
 * id can give another place when other targets are shown.
 */
#include "game/rewards/flights/FlightTarget.h"

#include <vector>

#include "game/config/GameConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/rewards/Rewards.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

// Kept in the order of enabling, which settles ties in Find.
std::vector<Ref<FlightTarget>> shown;

int DepthOf(const FlightTarget& target) {
  const auto window = target.Object().GetAbove<UIWindow>();
  // A target outside of any window has depth 0.
  return window ? window->PanelDepth() : 0;
}

}  // namespace

REGISTER_COMPONENT(FlightTarget);

void FlightTarget::OnEnable() { shown.push_back(this); }

void FlightTarget::OnDisable() {
  // Also drops entries whose target no longer exists.
  std::erase_if(shown, [this](const Ref<FlightTarget>& target) { return !target || target.Get() == this; });
}

Ref<SceneObject> FlightTarget::Find(FlightPlace place) {
  Ref<FlightTarget> foremost;
  for (const Ref<FlightTarget>& target : shown) {
    // With equal depths the one enabled later wins: of depths 3, 5 and 5 it is the third.
    if (target && target->place == place && (!foremost || DepthOf(*target) >= DepthOf(*foremost))) foremost = target;
  }
  return foremost ? &foremost->Object() : nullptr;
}

FlightPlace FlightTarget::PlaceOf(int itemId, RewardBoard board) {
  const GameConfigManager& tables = GameConfigManager::Instance();
  const MergeItem* item = tables.MergeItemList.Find(itemId);
  const MergeLine* line = item ? tables.MergeLineList.Find(item->In_ine) : nullptr;
  // A board named by the item's line overrides the caller's. With 0, or without a row or line, the
  // caller's choice stands.
  if (line && line->Board != 0) board = RewardBoard(line->Board);
  if (IsMergeItem(itemId)) {
    const FlightPlace way = board == RewardBoard::Plumbing ? FlightPlace::PlumbingBoard
                            : board == RewardBoard::Easter ? FlightPlace::EasterBoard
                                                           : FlightPlace::RewardList;
    // RewardList is returned even if it isn't shown either, so callers must expect Find to give
    // nothing for it.
    return Find(way) ? way : FlightPlace::RewardList;
  }
  switch (HotelItemModel::Instance().GetItemTypeById(itemId)) {
    case eBoosterType::Diamond:
      return FlightPlace::Diamond;
    case eBoosterType::Coin:
    case eBoosterType::AutoConvertCoin:
      return FlightPlace::Coin;
    case eBoosterType::Energy:
    case eBoosterType::EnergyInfinite:
      return FlightPlace::Energy;
    case eBoosterType::Exp:
      // Two places share this type, so only the id tells them apart.
      return itemId == ResourceId::Experience ? FlightPlace::Experience : FlightPlace::Star;
    case eBoosterType::MoveSpeedAddition:
    case eBoosterType::InfinityFlyShoes:
      return FlightPlace::Booster601;
    case eBoosterType::WorkTimeAddition:
    case eBoosterType::InfinitySandglass:
      return FlightPlace::Booster602;
    case eBoosterType::CoinAddition:
    case eBoosterType::InfinityDoublecoins:
      return FlightPlace::Booster603;
    case eBoosterType::ResetPatient:
      return FlightPlace::Booster604;
    case eBoosterType::FinishNow:
      return FlightPlace::Booster605;
    case eBoosterType::Portrait:
      return FlightPlace::Portrait;
    case eBoosterType::MergeDouble:
      return FlightPlace::MergeDouble;
    case eBoosterType::ExhibitionCoin:
    case eBoosterType::ExhibitionItem:
      return FlightPlace::Showroom;
    case eBoosterType::ActivityToken:
      return Find(FlightPlace::SeasonToken) ? FlightPlace::SeasonToken : FlightPlace::PlayButton;
    case eBoosterType::BattlePassCoin:
      return Find(FlightPlace::SeasonPass) ? FlightPlace::SeasonPass : FlightPlace::PlayButton;
    case eBoosterType::EasterEgg:
      // The two event currencies fall back to the bag, while the season ones above fall back to
      // the play button.
      return Find(FlightPlace::EasterBoard) ? FlightPlace::EasterBoard : FlightPlace::Bag;
    case eBoosterType::PlumbingStar:
      return Find(FlightPlace::PlumbingBoard) ? FlightPlace::PlumbingBoard : FlightPlace::Bag;
    default:
      return FlightPlace::PlayButton;
  }
}

}  // namespace larkmoor
