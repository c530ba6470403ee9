/*
 * Adds reports and a closing event to the common reward box. RewardBoxWindow calls OnReady when
 * the cards lie there and OnCollect at the tap that is accepted; both report only on certain
 * levels of the first world.
 */
#include "game/rewards/boxes/UIChest.h"

#include "game/core/EventDispatcher.h"
#include "game/core/HotelConst.h"
#include "game/core/events/RewardEvents.h"
#include "game/rewards/RewardHooks.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

// The chests of a beginner's first levels are reported.
bool IsAtFirstWorldsLevel(int number) {
  const int level = RewardHooks::CurrentLevel();
  return CommonUtils::GetWorldIdByLevelId(level) == HotelConst::InitWorldId &&
         CommonUtils::GetLevelIndex(level) == number;
}

}  // namespace

REGISTER_WINDOW(UIChest, UINameConst::GiftBagWindow, Rewards::Items{{102, 250}, {101, 10}, {110, 30}, {10103, 1}},
                ChestType::Golden);

// ADSRewardUIController replaces this without calling it, so its chests send neither report, while
// OnCollect still applies to them.
void UIChest::OnReady() {
  if (IsAtFirstWorldsLevel(7)) HotelBI::SendGameEvent(HotelEventType::GameEventFteLevelReward2);
  if (IsAtFirstWorldsLevel(10)) HotelBI::SendGameEvent(HotelEventType::GameEventFteLevelReward3);
}

void UIChest::OnCollect() {
  if (IsAtFirstWorldsLevel(7)) HotelBI::SendGameEvent(HotelEventType::GameEventFteGetLevelReward2);
}

// Sent whenever a chest closes, whatever it held.
void UIChest::OnCloseWindow(bool) { EventDispatcher::DispatchEvent(Events::CLAIM_DAILY_BONUS); }

}  // namespace larkmoor
