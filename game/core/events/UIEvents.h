/*
 * Declares the events of windows and touches as constants, where touches carry the whole
 * PointerEvent.
 */
#pragma once
#include <string>

#include "engine/ui/PointerEvent.h"
#include "game/core/Event.h"

namespace larkmoor {
class UIWindow;
}

// Windows, and touches on them.
namespace larkmoor::Events {

inline constexpr Event<std::string /*key*/> REDPOINT{"REDPOINT"};
inline constexpr Event<PointerEvent> UIPointerUpEvent{"UI_POINTER_UP_EVENT"};
// UIWindow is only declared ahead, so a listener that uses the window must include its definition.
inline constexpr Event<Ref<UIWindow>> OnOpenWindow{"UI_ONOPENWINDOW"};
inline constexpr Event<> OnResetUI{"UI_OnResetUI"};

inline constexpr Event<PointerEvent> UIClickEvent{"UI_CLICK_EVENT"};
inline constexpr Event<PointerEvent> UIEndDragEvent{"UI_END_DRAG_EVENT"};

}  // namespace larkmoor::Events
