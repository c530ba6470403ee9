#pragma once
#include <cstddef>
#include <string>

namespace engine {

// From the system's source for secrets: never the same twice, never set by a seed. Draws of the game don't belong here.
std::string RandomBytes(size_t count);
std::string RandomId();  // 32 hexadecimal digits

}  // namespace engine
