#include "game/hotel/windows/HotelClaimRewardController.h"

#include "game/config/MapTables.h"
#include "game/hotel/level/HotelLevelRewardModel.h"
#include "game/rewards/boxes/RewardBoxQueue.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

REGISTER_WINDOW(HotelClaimRewardController, UINameConst::GiftBagWindow, Rewards::Items{{101, 5}, {601, 1}},
                GiftBoxType::Purple);

void HotelClaimRewardController::PopUI() {
  HotelLevelRewardModel model;
  const auto ready = model.GetAllCanGet();
  if (ready.empty()) return;
  const GiftBoxType box = model.IsLastReward(ready.front()->LevelId) ? GiftBoxType::Purple : GiftBoxType::Blue;
  RewardBoxQueue::Instance().Add(model.GetReward(), OpenerOf<HotelClaimRewardController>(box), {});
}

}  // namespace larkmoor
