#pragma once
#include "game/core/Registry.h"
#include "game/rewards/Rewards.h"

// What giving and showing need of the features above. Each fills its own with FILL_HOOK.
namespace larkmoor::RewardHooks {

// The merge board: appends so many to the reward list of the origin's board, and reports each with its merge event.
// False if that board isn't open.
inline constinit Hook<bool(const ItemData& item, const RewardOrigin& origin)> GrantMergeItem;

// The hotel.
inline constinit Hook<int()> CurrentLevel;

// The store.
inline constinit Hook<bool()> HasDiscount;

// The guides. They find an open box's cards by RewardBoxWindow::GetRectByItemID.
inline constinit Hook<bool()> IsInForcedGuide;
inline constinit Hook<void()> OfferBoosterGuides;  // a box has laid out its cards

// The video that doubles a room's chest. `done` must be called exactly once.
inline constinit Hook<bool()> IsDoublingVideoReady;
inline constinit Hook<void(Callback<bool /*watched*/> done)> PlayDoublingVideo;

}  // namespace larkmoor::RewardHooks
