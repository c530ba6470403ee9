#include "game/wallet/HotelEnergyModel.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

const HotelGlobalConfig& Table() { return HotelConfigManager::Instance().Global(); }
int64_t RefillTime() { return Table().EnergyRefillTime * int64_t(1000); }
int64_t TimeUntil(Moment moment) { return (moment - ServerNow()).count(); }

}  // namespace

int HotelEnergyModel::EnergyNumber() const { return HotelSave().energyData.GetValue(); }
int HotelEnergyModel::MaxEnergyConfig() const { return Table().MaxUserEnergy; }
int HotelEnergyModel::MaxEnergyNumber() const { return std::max(1, MaxEnergyConfig() + ExtraMaxEnergy()); }

int HotelEnergyModel::ExtraMaxEnergy() const {
  int sum = 0;
  for (const EnergyBonus& bonus : Registered<EnergyBonus>()) sum += bonus.now();
  return sum;
}

int64_t HotelEnergyModel::LeftAutoAddEnergyTime() const {
  return std::clamp<int64_t>(TimeUntil(HotelSave().lastAddEnergyTime.When()) + RefillTime(), 0, RefillTime());
}

int64_t HotelEnergyModel::MilisecondsBeforeEnergyFull() const {
  if (IsEnergyFull()) return 0;
  const int64_t amount = std::max(1, Table().EnergyRefillAmount);
  const int64_t steps = (MaxEnergyNumber() - EnergyNumber() + amount - 1) / amount;
  return LeftAutoAddEnergyTime() + (steps - 1) * RefillTime();
}

BalanceAnswer HotelEnergyModel::SetEnergy(int count) {
  if (count < 0) return BalanceAnswer::NoAmount;
  const int before = EnergyNumber();
  const bool wasFull = IsEnergyFull();
  HotelSave().energyData.SetValue(count);
  if (wasFull && !IsEnergyFull()) HotelSave().lastAddEnergyTime = ServerNow();
  if (!flying_.amount) {
    EventDispatcher::DispatchEvent(Events::ENERGY_CHANGED,
                                   EnergyChangedEvent{IsEnergyUnlimited(), DisplayEnergyNumber(), count - before});
  }
  TellCounters();
  return BalanceAnswer::Done;
}

void HotelEnergyModel::SetEnergyFull() {
  if (!IsEnergyFull()) SetEnergy(MaxEnergyNumber());
}

BalanceAnswer HotelEnergyModel::AddEnergy(int count, const ItemChangeReasonArgs& reason, float delayDisplay) {
  const BalanceAnswer answer = MayAdd(count);
  if (answer) {
    flying_.Send(count, delayDisplay);
    Change(count, reason);
  }
  return answer;
}

BalanceAnswer HotelEnergyModel::CostEnergy(int count, const ItemChangeReasonArgs& reason) {
  if (count > 0 && IsEnergyUnlimited()) return BalanceAnswer::Done;
  const BalanceAnswer answer = MayCost(count, EnergyNumber());
  if (answer) Change(-count, reason);
  return answer;
}

void HotelEnergyModel::Change(int change, const ItemChangeReasonArgs& reason) {
  SetEnergy(Changed(EnergyNumber(), change));
  LarkmoorBiManager::SendItemChangeEvent("Energy", change, EnergyNumber(), reason);
}

BalanceAnswer HotelEnergyModel::BuyEnergyWithDiamond() {
  using BiEventBellcrest::ItemChangeReason;
  const int missing = MaxEnergyNumber() - EnergyNumber();
  if (missing < 1) return BalanceAnswer::NoAmount;
  const BalanceAnswer paid =
      HotelDiamondModel::Instance().CostDiamond(Table().EnergyGemPrice, ItemChangeReason::BuyEnergy);
  return paid ? AddEnergy(missing, ItemChangeReason::BuyEnergy) : paid;
}

int64_t HotelEnergyModel::EnergyUnlimitedLeftTime() const {
  return std::max<int64_t>(0, TimeUntil(HotelSave().unlimitEnergyEndUTCTimeInSeconds.When()));
}

BalanceAnswer HotelEnergyModel::SetEnergyUnlimitedTime(int64_t more, const ItemChangeReasonArgs& reason,
                                                       float delayDisplay) {
  if (more < 1) return BalanceAnswer::NoAmount;
  flyingUnlimited_.Send(more, delayDisplay);
  SetEnergyUnlimitedTimeDirectly(EnergyUnlimitedLeftTime() + more);
  LarkmoorBiManager::SendItemChangeEvent("EnergyInfinite", more, EnergyUnlimitedLeftTime(), reason);
  return BalanceAnswer::Done;
}

void HotelEnergyModel::SetEnergyUnlimitedTimeDirectly(int64_t left) {
  if (left >= 0) HotelSave().unlimitEnergyEndUTCTimeInSeconds = ServerNow() + milliseconds(left);
}

int HotelEnergyModel::DisplayEnergyNumber() const { return int(std::max<int64_t>(0, EnergyNumber() - flying_.amount)); }
int64_t HotelEnergyModel::DisplayEnergyUnlimitedLeftTime() const {
  return std::max<int64_t>(0, EnergyUnlimitedLeftTime() - flyingUnlimited_.amount);
}

void HotelEnergyModel::ShowRefillEnergyUI() {
  if (IsEnergyNotFull()) ShowReChargeEnergyView();
}

void HotelEnergyModel::ShowReChargeEnergyView() { WalletHooks::OfferEnergy(); }

bool HotelEnergyModel::ShowEnergyEmptyUI() { return IsEnergyEmpty() && WalletHooks::OfferItem(ResourceId::EnergyItem); }

void HotelEnergyModel::OnUpdate() {
  if (const int extra = ExtraMaxEnergy(); std::exchange(toldExtra_, extra) != extra) TellCounters();
  AutoAddEnergy();
  const float passed = GameClock().Delta();
  const bool arrived = flying_.Arrives(passed), arrivedUnlimited = flyingUnlimited_.Arrives(passed);
  const bool unlimited = IsEnergyUnlimited();
  if (std::exchange(wasUnlimited_, unlimited) != unlimited || arrived || arrivedUnlimited) TellCounters();
}

void HotelEnergyModel::AutoAddEnergy() {
  auto& start = HotelSave().lastAddEnergyTime;
  if (IsEnergyFull() || start < 1 || RefillTime() < 1) return;
  const int64_t steps = -TimeUntil(start.When()) / RefillTime();
  if (steps < 1) return;
  const int64_t missing = MaxEnergyNumber() - EnergyNumber(), more = steps * Table().EnergyRefillAmount;
  start = more < missing ? start.When() + milliseconds(steps * RefillTime()) : ServerNow();
  if (!IsEnergyUnlimited()) AddEnergy(int(std::min(more, missing)), BiEventLarkmoor::ItemChangeReason::TimeEnergy);
}

void HotelEnergyModel::TellCounters() const {
  EventDispatcher::DispatchEvent(Events::CHANGE_ENERGY, IsEnergyUnlimited(), DisplayEnergyNumber(), EnergyNumber());
}

void HotelEnergyModel::Flying::Send(int64_t more, float delay) {
  if (delay <= 0) return;
  amount += more;
  seconds = delay;
}

bool HotelEnergyModel::Flying::Arrives(float passed) {
  if (!amount || (seconds -= passed) > 0) return false;
  amount = 0;
  return true;
}

FILL_HOOK(ReportFacts::Energy, [] { return HotelEnergyModel::Instance().EnergyNumber(); });

}  // namespace larkmoor
