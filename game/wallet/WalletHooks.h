#pragma once
#include "game/core/Registry.h"
#include "game/wallet/HotelItemModel.h"

// What the wallet needs of the features above it.
namespace larkmoor {

// How items of one kind are given, where counting them isn't all:
//
//   REGISTER(ItemKind, eBoosterType::Fashion, [](const HotelItemConfig& item, int count, const ItemChangeReasonArgs&) {
//     ...
//     return true;  // false: it can't be had now
//   });
struct ItemKind {
  eBoosterType kind;
  bool (*grant)(const HotelItemConfig& item, int count, const ItemChangeReasonArgs& reason);
};

// More room for energy, for as long as its feature answers so. Those of several features add up.
struct EnergyBonus {
  int (*now)();
};

namespace WalletHooks {

inline constinit Hook<int()> CurrentWorld;  // where the player is now
inline constinit Hook<int()> LatestWorld;   // the last one that the player has reached
inline constinit Hook<void()> OfferEnergy;
inline constinit Hook<bool(int itemId)> OfferItem;  // false if nothing was shown

}  // namespace WalletHooks
}  // namespace larkmoor
