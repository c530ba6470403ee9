#pragma once
#include "game/core/Event.h"

// The store and its offers.
namespace larkmoor::Events {

inline constexpr Event<> HOTEL_SHOP_FREEITEM_CLAIM{"HOTEL_SHOP_FREEITEM_CLAIM"};
inline constexpr UnsentEvent REFRESH_BOOST_STORE{"REFRESH_BOOST_STORE"};
inline constexpr UnsentEvent REFRESH_PURCHASE_STORE{"REFRESH_PURCHASE_STORE"};
inline constexpr UnsentEvent REFRESH_TOKEN_BUNDLE{"REFRESH_TOKEN_BUNDLE"};
inline constexpr UnsentEvent SALE_UPDATE{"SALE_UPDATE"};
inline constexpr UnsentEvent SALE_WINDOW_DESTROY{"SALE_WINDOW_DESTROY"};
inline constexpr Event<> STORE_SALE_UPDATE{"STORE_SALE_UPDATE"};
inline constexpr UnsentEvent BI_IAP_START_EXTRA{"BI_IAP_START_EXTRA"};
inline constexpr Event<int /*shop id*/> HOTEL_PURCHASE_SUCCESS{"HOTEL_PURCHASE_SUCCESS"};
inline constexpr Event<int /*item, or the row of a kit*/> HOTEL_DAILYDEALS_PURCHASE_SUCCESS{
    "HOTEL_DAILYDEALS_PURCHASE_SUCCESS"};
inline constexpr Event<int /*offer type*/> HOTEL_SPECIALOFFER_BEGIN{"HOTEL_SPECIALOFFER_BEGIN"};
inline constexpr Event<int /*offer type*/> HOTEL_SPECIALOFFER_END{"HOTEL_SPECIALOFFER_END"};
inline constexpr Event<int /*shop id*/> HOTEL_CLAIM_FREE_SUCCESS{"HOTEL_CLAIM_FREE_SUCCESS"};
inline constexpr Event<> OnCloseShopController{"OnCloseShopController"};

}  // namespace larkmoor::Events
