#pragma once
#include <cstdint>

#include "game/core/Manager.h"
#include "game/sdk/analytics/ItemChangeReason.h"
#include "game/wallet/BalanceAnswer.h"

namespace larkmoor {

// The player's energy. It fills up to a maximum by itself, also while the game is closed; gifts may lift it above that.
// For some time it can be unlimited: then spending costs nothing. Times are in milliseconds.
class HotelEnergyModel : public Manager<HotelEnergyModel> {
 public:
  int EnergyNumber() const;
  int MaxEnergyNumber() const;  // at least 1
  int MaxEnergyConfig() const;  // without extras
  int ExtraMaxEnergy() const;   // all EnergyBonuses together
  bool IsEnergyFull() const { return EnergyNumber() >= MaxEnergyNumber(); }
  bool IsEnergyNotFull() const { return !IsEnergyFull() && !IsEnergyUnlimited(); }
  bool IsEnergyEmpty() const { return EnergyNumber() < 1 && !IsEnergyUnlimited(); }
  int64_t LeftAutoAddEnergyTime() const;  // until some more comes
  int64_t MilisecondsBeforeEnergyFull() const;

  // With `delayDisplay`, the counter shows the new energy only that many seconds later, when it has flown there.
  BalanceAnswer SetEnergy(int count);
  void SetEnergyFull();
  BalanceAnswer AddEnergy(int count, const ItemChangeReasonArgs& reason, float delayDisplay = 0);
  [[nodiscard]] BalanceAnswer CostEnergy(int count, const ItemChangeReasonArgs& reason);
  [[nodiscard]] BalanceAnswer BuyEnergyWithDiamond();  // up to the maximum

  bool IsEnergyUnlimited() const { return EnergyUnlimitedLeftTime() > 0; }
  int64_t EnergyUnlimitedLeftTime() const;
  BalanceAnswer SetEnergyUnlimitedTime(int64_t more, const ItemChangeReasonArgs& reason, float delayDisplay = 0);
  void SetEnergyUnlimitedTimeDirectly(int64_t left);

  // What the counter shows.
  int DisplayEnergyNumber() const;
  int64_t DisplayEnergyUnlimitedLeftTime() const;

  void ShowRefillEnergyUI();      // offers more, unless it is full or unlimited
  void ShowReChargeEnergyView();  // offers more
  bool ShowEnergyEmptyUI();       // sells some, if there is none left; whether it does

  void OnUpdate() override;

 private:
  // What the counter doesn't show yet, and for how many seconds.
  struct Flying {
    int64_t amount = 0;
    float seconds = 0;
    void Send(int64_t more, float delay);
    bool Arrives(float passed);
  };
  void AutoAddEnergy();
  void Change(int change, const ItemChangeReasonArgs& reason);
  void TellCounters() const;

  int toldExtra_ = 0;
  bool wasUnlimited_ = false;
  Flying flying_, flyingUnlimited_;
};

}  // namespace larkmoor
