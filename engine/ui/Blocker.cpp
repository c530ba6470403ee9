/*
 * Registers the Blocker component; its members are defined in the header.
 */
#include "engine/ui/Blocker.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(Blocker);

}  // namespace engine
