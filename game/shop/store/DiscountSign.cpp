/*
 * Answers the rewards' HasDiscount hook: true while StoreModel has a sale.
 */
#include "game/rewards/RewardHooks.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor {

FILL_HOOK(RewardHooks::HasDiscount, [] { return bool(StoreModel::Instance().GetDiscountOne()); });

}  // namespace larkmoor
