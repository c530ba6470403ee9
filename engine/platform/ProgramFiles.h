#pragma once
#include <filesystem>
#include <string_view>

namespace engine {

// What came with the program and is never written: ../share/larkmoor/NAME, seen from the program's own folder. An
// installed game has it there; in build/ there are links to where it is made.
std::filesystem::path ProgramFiles(std::string_view name);

}  // namespace engine
