#pragma once
#include "engine/core/Component.h"
#include "engine/types/Record.h"

namespace engine {

// What is below its object shows, and can be touched, only inside the object's rectangle. Masks may be nested.
class Mask : public Component {
 public:
  RECORD(Mask)
};

}  // namespace engine
