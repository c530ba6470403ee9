#pragma once
#include <string>

#include "engine/animation/Tween.h"
#include "engine/ui/Text.h"
#include "game/core/Manager.h"

namespace larkmoor::UITweenNumber {

// Counts the number that a label shows up or down to another one; of "12/30" that is the 12. A label counts to one
// number at a time. The tween can be stopped, or waited for.
Tween Create(const Ref<Text>& label, int to, float seconds = 0.3f, Callback<> onComplete = {},
             std::string format = "{0}");

}  // namespace larkmoor::UITweenNumber
