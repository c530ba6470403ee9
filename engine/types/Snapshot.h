#pragma once
#include <string>
#include <string_view>

#include "engine/types/Type.h"

namespace engine {

// What a value holds at this moment, as bytes that mean something to the running program only. Taking one costs a small
// part of writing JSON, so that a frame can take it and leave the rest to another thread. References to scene objects
// are left out.
void TakeSnapshot(ConstValueRef value, std::string& bytes);

// Makes `value`, which is of the same type, what the other one was.
void ApplySnapshot(ValueRef value, std::string_view bytes);

}  // namespace engine
