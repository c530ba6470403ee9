/*
 * Declares the function that builds a Ware from one row of the shop's table.
 */
#pragma once
#include "game/shop/store/Ware.h"

namespace larkmoor {

struct HotelShopConfig;

namespace Wares {
Ware DailyDeal(const HotelShopConfig& row);
}

}  // namespace larkmoor
