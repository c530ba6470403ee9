/*
 * Registers the EventTrigger component; its handlers are in the header.
 */
#include "engine/ui/EventTrigger.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(EventTrigger);

}  // namespace engine
