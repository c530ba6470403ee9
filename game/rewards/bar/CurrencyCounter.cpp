#include "game/rewards/bar/CurrencyCounter.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/TipEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/rewards/RewardHooks.h"
#include "game/rewards/Underway.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/core/Utils.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {

REGISTER_COMPONENT(CurrencyCounter);
REGISTER_COMPONENT(EnergyCounter);
REGISTER_COMPONENT(DiscountBadge);

void CurrencyCounter::OnWake() {
  EventDispatcher& events = EventDispatcher::Instance();
  if (resource == ResourceId::Coin) events.AddEventListener(Events::CHANGE_GOLD, this, &CurrencyCounter::OnChange);
  if (resource == ResourceId::Diamond)
    events.AddEventListener(Events::CHANGE_DIAMOND, this, &CurrencyCounter::OnChange);
  if (resource == ResourceId::Energy) events.AddEventListener(Events::CHANGE_ENERGY, this, &CurrencyCounter::OnChange);
  if (resource == ResourceId::Star) events.AddEventListener(Events::STAR_CHANGED, this, &CurrencyCounter::OnChange);
  if (resource == ResourceId::MagicWand)
    events.AddEventListener(Events::MAGICWAND_CHANGED, this, &CurrencyCounter::OnChange);
}

void CurrencyCounter::OnEnable() {
  SetWorld(world_);
  underway_ = Underway::To(ItemId());  // what was underway when it was hidden says nothing
  Refresh(0);
}

void CurrencyCounter::OnUpdate() {
  const int before = std::exchange(underway_, Underway::To(ItemId()));
  if (underway_ > before) return Refresh(0);  // held back, not spent: so it doesn't count down
  if (underway_ != before) OnChange();
}

void CurrencyCounter::OnChange() {
  if (Balance() != goal_) Refresh(Active() ? 0.5f : 0);
}

int CurrencyCounter::CoinWorld() const {
  return HotelCoinModel::Instance().ConvertWorldId(world_ > 0 ? world_ : WalletHooks::CurrentWorld());
}

int CurrencyCounter::ItemId() const {
  if (resource != ResourceId::Coin) return resource;
  const HotelWorldConfig* world = HotelConfigManager::Instance().HotelWorldConfigs.Find(CoinWorld());
  return world ? world->CoinId : resource;
}

int CurrencyCounter::Balance() const {
  constexpr int MostStars = 9999;
  if (resource == ResourceId::Star) return std::min(Underway::Shown(resource), MostStars);
  if (resource != ResourceId::Coin) return Underway::Shown(resource);
  return std::max(0, HotelCoinModel::Instance().CoinNumberByWorldId(CoinWorld()) - Underway::To(ItemId()));
}

void CurrencyCounter::Refresh(float seconds) {
  SetWorld(world_);  // the player may have travelled
  goal_ = Balance();
  if (seconds <= 0) number_.SetCurrent(goal_);
  number_.AnimateTo(goal_, seconds);
}

void CurrencyCounter::SetWorld(int worldId) {
  world_ = worldId;
  if (resource == ResourceId::Coin) icon_->sprite = HotelItemModel::Instance().GetItemSprite(ItemId());
}

void CurrencyCounter::PlayEffect() {
  if (Active()) EffectManager::Instance().PlayEffectAt("vfx_Feedback_001", icon_->Object().WorldPosition());
}

void EnergyCounter::OnWake() {
  CurrencyCounter::OnWake();
  Repeat("times", 0.1, 0.1, [this] {
    if (Active()) ShowTimes();
  });
}

void EnergyCounter::OnUpdate() {
  CurrencyCounter::OnUpdate();
  if (GameInput().PointerDown()) bubble_->Object().SetActive(false);
}

void EnergyCounter::OnEnable() {
  CurrencyCounter::OnEnable();
  ShowTimes();
}

int EnergyCounter::Balance() const {
  return std::max(0, HotelEnergyModel::Instance().DisplayEnergyNumber() - Underway::To(resource));
}

void EnergyCounter::ShowTimes() {
  constexpr int Hour = 3600;
  const HotelEnergyModel& energy = HotelEnergyModel::Instance();
  if (const int most = energy.MaxEnergyNumber(); std::exchange(most_, most) != most) {
    number_.UpdateFormat("{0}/" + std::to_string(most));
  }
  if (Underway::To(ResourceId::infinity_energy) > 0) return;  // the surprise isn't given away

  const int endless = int(energy.DisplayEnergyUnlimitedLeftTime() / 1000);
  const bool filling = endless < 1 && Number() < most_;
  endless_->SetActive(endless > 0);
  Label()->Object().SetActive(endless < 1);
  plus_->SetActive(filling);
  refill_->SetActive(filling && !energy.IsEnergyFull());
  if (endless > 0) {
    const std::string pattern = Localized(endless > Hour ? "time_endless_hours" : "time_endless_minutes");
    endlessTime_->SetText(Utils::GetTimeString(pattern, endless));
  }
  if (filling) refillTime_->SetText(Utils::GetTimeString("%mm:%ss", int(energy.LeftAutoAddEnergyTime() / 1000)));
}

bool EnergyCounter::OfferMore() {
  HotelEnergyModel& energy = HotelEnergyModel::Instance();
  if (energy.IsEnergyNotFull()) {
    energy.ShowRefillEnergyUI();
    return true;
  }
  const char* term = energy.IsEnergyUnlimited() ? "UI_common_life_infinite" : "UI_common_life_full";
  bubble_->SetTerm(term);
  EventDispatcher::DispatchEvent(Events::HOTEL_SHOW_TIP, Object().WorldPosition(), Localized(term));
  bubble_->Object().SetActive(true);
  return false;
}

void DiscountBadge::OnWake() {
  Repeat("sale", 1, 1, [this] { Refresh(); });
}

void DiscountBadge::OnStart() { Refresh(); }

void DiscountBadge::Refresh() {
  const auto window = Object().GetAbove<UIWindow>();
  const bool inStore = window && window->WindowName() == UINameConst::ShopUI;
  const bool storeIsOpen = UnlockManager::IsOpen(UnlockManager::MergeUnlockType::shop);
  Object().Need("Badge")->SetActive(storeIsOpen && !inStore && RewardHooks::HasDiscount());
}

}  // namespace larkmoor
