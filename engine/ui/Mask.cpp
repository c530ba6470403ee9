#include "engine/ui/Mask.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(Mask);

}  // namespace engine
