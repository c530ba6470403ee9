/*
 * Registers the Button component; its click handling is in the header.
 */
#include "engine/ui/Button.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(Button);

}  // namespace engine
