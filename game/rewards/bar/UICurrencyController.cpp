/*
 * Finds a window's own counters by their type and gives two of them a click: energy offers more
 * energy, diamonds open the store. Both OnWake and HideShopButton go through Counter, so the paths
 * are kept in one table.
 */
#include "game/rewards/bar/UICurrencyController.h"

#include "engine/ui/Button.h"
#include "game/rewards/bar/CurrencyCounter.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

namespace larkmoor {
namespace {

using enum TopCurrencyType;

constexpr std::pair<TopCurrencyType, const char*> Buttons[] = {{Energy, "Root/EnergyButton"},
                                                               {Coin, "Root/CoinButton"},
                                                               {Diamond, "Root/DiamondButton"},
                                                               {Star, "Root/StarButton"}};

}  // namespace

REGISTER_COMPONENT(UICurrencyController);

void UICurrencyController::OnWake() {
  Counter(Energy)->Get<Button>()->onClick.Set(this, &UICurrencyController::OnClickLife);
  Counter(Diamond)->Get<Button>()->onClick.Set(this, [] { CurrencyUtils::OpenStore(); });
}

// Compares for equality, not by bit, so a combined set such as Energy | Coin (3) finds nothing.
// The same goes for MagicWand and Item, which have no row; callers must then expect an empty Ref.
Ref<CurrencyCounter> UICurrencyController::Counter(TopCurrencyType one) const {
  for (const auto& [type, path] : Buttons) {
    if (type == one) return PartOf<CurrencyCounter>(Object(), path);
  }
  return {};
}

void UICurrencyController::HideShopButton() {
  Counter(Diamond)->Get<Button>()->SetEnabled(false);
  Counter(Diamond)->Find("Root/Plus")->SetActive(false);
}

void UICurrencyController::OnClickLife() {
  // The event is sent only if OfferMore reports success, so a tap that leads to no offer is not
  // counted.
  if (!Counter(Energy).As<EnergyCounter>()->OfferMore()) return;
  LarkmoorBiManager::SendGameEvent(GameEventLackEnergyPop, {{"type", "handle"}});
}

}  // namespace larkmoor
