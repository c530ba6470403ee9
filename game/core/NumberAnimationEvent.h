#pragma once

// For numbers on the screen that count up or down to their new value.
namespace larkmoor {

struct EnergyChangedEvent {
  bool IsEnergyUnlimited;
  int CurrentNumber, ChangedNumber;   // no change: only the display is refreshed
  float NumberAnimationDuration = 0;  // seconds
};

struct StarChangedEvent {
  int CurrentNumber, ChangedNumber;
};

struct MagicWandChangedEvent {
  int CurrentNumber, ChangedNumber;
};

}  // namespace larkmoor
