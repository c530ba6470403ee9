#include "game/rewards/bar/UICurrencyController.h"

#include "engine/ui/Button.h"
#include "game/rewards/bar/CurrencyCounter.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

namespace larkmoor {
namespace {

using enum TopCurrencyType;

constexpr float CountTime = 0.3f;
constexpr std::pair<TopCurrencyType, const char*> Buttons[] = {{Energy, "Root/EnergyButton"},
                                                               {Coin, "Root/CoinButton"},
                                                               {Diamond, "Root/DiamondButton"},
                                                               {Star, "Root/StarButton"}};

void CountUp(CurrencyCounter& counter, int more, Callback<> then) {
  counter.CountTo(counter.followsWallet ? counter.Balance() : counter.Number() + more, CountTime, std::move(then));
}

}  // namespace

REGISTER_COMPONENT(UICurrencyController);

void UICurrencyController::OnWake() {
  Counter(Energy)->Get<Button>()->onClick.Set(this, &UICurrencyController::OnClickLife);
  Counter(Diamond)->Get<Button>()->onClick.Set(this, [] { CurrencyUtils::OpenStore(); });
}

Ref<CurrencyCounter> UICurrencyController::Counter(TopCurrencyType one) const {
  for (const auto& [type, path] : Buttons) {
    if (type == one) return PartOf<CurrencyCounter>(Object(), path);
  }
  return {};
}

void UICurrencyController::DisableAutoSet() {
  for (const TopCurrencyType type : {Coin, Diamond, Star}) Counter(type)->followsWallet = false;
}

void UICurrencyController::SetGoldNum(int number) { Counter(Coin)->CountTo(number, 0); }
void UICurrencyController::AddGoldNumAni(int more, Callback<> then) { CountUp(*Counter(Coin), more, std::move(then)); }
void UICurrencyController::AddDiamondNumAni(int more, Callback<> then) {
  CountUp(*Counter(Diamond), more, std::move(then));
}

void UICurrencyController::UpdateCoin() { Counter(Coin)->Refresh(0); }
void UICurrencyController::UpdateDiamond() { Counter(Diamond)->Refresh(0); }

void UICurrencyController::HideShopButton() {
  Counter(Diamond)->Get<Button>()->SetEnabled(false);
  Counter(Diamond)->Find("Root/Plus")->SetActive(false);
}

void UICurrencyController::ShowFeedbackEffect(TopCurrencyType set) {
  for (const auto& [type, path] : Buttons) {
    if (Includes(set, type)) Counter(type)->PlayEffect();
  }
}

void UICurrencyController::OnClickLife() {
  if (!Counter(Energy).As<EnergyCounter>()->OfferMore()) return;
  LarkmoorBiManager::SendGameEvent(GameEventLackEnergyPop, {{"type", "handle"}});
}

}  // namespace larkmoor
