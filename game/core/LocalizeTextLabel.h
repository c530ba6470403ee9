#pragma once
#include "engine/ui/Text.h"

namespace larkmoor {

// Every label follows the language: SetTerm(key) shows what the text tables hold, SetText(words) the words themselves.
using LocalizeTextLabel = engine::Text;

}  // namespace larkmoor
