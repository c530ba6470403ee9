/*
 * Registers the Canvas component, which consists of settings alone.
 */
#include "engine/ui/Canvas.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(Canvas);

}  // namespace engine
