#pragma once
#include <string>

#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// Items and rewards as players see them.
namespace larkmoor::CommonUtils {

std::string GetItemText(int itemId, int count);  // "x5"; how long they work, for items that last

// Shows a reward of `min`, or up to `max`, pieces: its picture, and "x3" or "x3-x5". Either may be missing. An id below
// 0 means any reward of the battle pass.
void SetRewardIconAndCountAuto(const Ref<engine::Image>& icon, int rewardId, int min, const Ref<engine::Text>& count,
                               bool useNativeSize = false, int max = -1, std::string_view prefix = "x");

// What a row of the shop costs: in the purchase service's words where it knows the product, else in dollars. Empty if
// there is no such row.
std::string GetLocalizedPriceString(int shopId);
inline constinit Hook<std::string(int shopId)> ServicePrice;  // empty if the service doesn't know it

}  // namespace larkmoor::CommonUtils
