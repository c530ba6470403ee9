/*
 * Registers the gift box window together with three items and the red box.
 */
#include "game/rewards/boxes/GiftBagOpenController.h"

#include "game/ui/UINameConst.h"

namespace larkmoor {

REGISTER_WINDOW(GiftBagOpenController, UINameConst::GiftBagWindow, Rewards::Items{{101, 10}, {117, 1}, {601, 2}},
                GiftBoxType::Red);

}  // namespace larkmoor
