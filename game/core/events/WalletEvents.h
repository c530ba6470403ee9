#pragma once
#include "game/core/Event.h"
#include "game/core/NumberAnimationEvent.h"

// What the player owns has changed.
namespace larkmoor::Events {

inline constexpr Event<EnergyChangedEvent> ENERGY_CHANGED{"ENERGY_CHANGED"};
inline constexpr Event<int /*world*/, int /*now*/, int /*change*/> CHANGE_GOLD{"CHANGE_GOLD"};
inline constexpr Event<int /*now*/, int /*change*/> CHANGE_DIAMOND{"CHANGE_DIAMOND"};
inline constexpr Event<bool /*endless*/, int /*shown*/, int /*now*/> CHANGE_ENERGY{"CHANGE_ENERGY"};
inline constexpr Event<int /*itemId*/, int /*now*/, int /*change*/> CHANGE_ITEM{"CHANGE_ITEM"};
inline constexpr Event<int /*itemId*/> CHANGE_ITEM_USE{"CHANGE_ITEM_USE"};
inline constexpr Event<StarChangedEvent> STAR_CHANGED{"STAR_CHANGED"};
inline constexpr Event<MagicWandChangedEvent> MAGICWAND_CHANGED{"MAGICWAND_CHANGED"};
inline constexpr Event<int /*count*/> CostCoin{"CostCoin"};
inline constexpr Event<int /*count*/> CostDiamond{"CostDiamond"};
inline constexpr Event<int /*count*/> AddStar{"AddStar"};
inline constexpr Event<int /*furnitureId*/> OnRewardRoomItem{"HOME_ONREWARDROOMITEM"};
inline constexpr Event<int /*itemId*/> OnRewardDecoEffect{"HOME_ONREWARDDECOEFFECT"};
inline constexpr Event<> OnUpdateCurrency{"HOME_OnUpdateCurrency"};

}  // namespace larkmoor::Events
