#pragma once
#include "game/core/Event.h"

// The store and its offers.
namespace larkmoor::Events {

inline constexpr Event<> HOTEL_SHOP_FREEITEM_CLAIM{"HOTEL_SHOP_FREEITEM_CLAIM"};
inline constexpr Event<> STORE_SALE_UPDATE{"STORE_SALE_UPDATE"};
inline constexpr Event<int /*shop id*/> HOTEL_PURCHASE_SUCCESS{"HOTEL_PURCHASE_SUCCESS"};
inline constexpr Event<int /*item, or the row of a kit*/> HOTEL_DAILYDEALS_PURCHASE_SUCCESS{
    "HOTEL_DAILYDEALS_PURCHASE_SUCCESS"};
inline constexpr Event<int /*offer type*/> HOTEL_SPECIALOFFER_BEGIN{"HOTEL_SPECIALOFFER_BEGIN"};
inline constexpr Event<int /*offer type*/> HOTEL_SPECIALOFFER_END{"HOTEL_SPECIALOFFER_END"};
inline constexpr Event<int /*shop id*/> HOTEL_CLAIM_FREE_SUCCESS{"HOTEL_CLAIM_FREE_SUCCESS"};
inline constexpr Event<> OnCloseShopController{"OnCloseShopController"};

}  // namespace larkmoor::Events
