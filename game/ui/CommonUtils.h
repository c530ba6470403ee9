#pragma once
// All of CommonUtils, by subject.
#include "game/core/HotelConst.h"
#include "game/core/TextParse.h"
#include "game/core/TimeText.h"
#include "game/ui/Dialogs.h"
#include "game/ui/ItemText.h"
#include "game/ui/PopupTweens.h"

namespace larkmoor::CommonUtils {

// Moves a child below a parent and to its middle, upright and in its own size.
void AddChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& child);

}  // namespace larkmoor::CommonUtils
