#pragma once
#include <string>

#include "game/core/Manager.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// Items and rewards as players see them.
namespace larkmoor::CommonUtils {

std::string GetItemText(int itemId, int count);     // "x5"; how long they work, for items that last
std::string GetItemNumText(int itemId, int count);  // "5"; how long, for endless energy

// Shows a reward of `min`, or up to `max`, pieces: its picture, and "x3" or "x3-x5". Either may be missing. An id below
// 0 means any reward of the battle pass.
void SetRewardIconAndCountAuto(const Ref<engine::Image>& icon, int rewardId, int min, const Ref<engine::Text>& count,
                               bool useNativeSize = false, int max = -1, std::string_view prefix = "x");

}  // namespace larkmoor::CommonUtils
