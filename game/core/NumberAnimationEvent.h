#pragma once
#include "game/core/BaseEvent.h"
#include "game/core/Events.h"

namespace larkmoor {

// For numbers on the screen that count up or down to their new value.
class NumberAnimationEvent : public BaseEvent {
 public:
  using BaseEvent::BaseEvent;
  float NumberAnimationDuration = 0;  // seconds
};

class EnergyChangedEvent : public NumberAnimationEvent {
 public:
  EnergyChangedEvent(bool isUnlimited, int currentNumber, int changedNumber)
      : NumberAnimationEvent(Events::ENERGY_CHANGED),
        CurrentNumber(currentNumber),
        ChangedNumber(changedNumber),
        IsEnergyUnlimited(isUnlimited) {}
  int CurrentNumber, ChangedNumber;  // no change: only the display is refreshed
  bool IsEnergyUnlimited;
};

class StarChangedEvent : public BaseEvent {
 public:
  StarChangedEvent(int currentNumber, int changedNumber)
      : BaseEvent(Events::STAR_CHANGED), CurrentNumber(currentNumber), ChangedNumber(changedNumber) {}
  int CurrentNumber, ChangedNumber;
};

class MagicWandChangedEvent : public BaseEvent {
 public:
  MagicWandChangedEvent(int currentNumber, int changedNumber)
      : BaseEvent(Events::MAGICWAND_CHANGED), CurrentNumber(currentNumber), ChangedNumber(changedNumber) {}
  int CurrentNumber, ChangedNumber;
};

}  // namespace larkmoor
