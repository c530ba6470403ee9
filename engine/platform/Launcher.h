#pragma once
#include <string>
#include <vector>

namespace engine {

// Starts another program and goes on without it. Each argument arrives as it is: no shell reads them. Returns whether
// the program could be started.
bool Launch(std::vector<std::string> command);

bool IsInstalled(const std::string& program);  // so that Launch finds it by its name

}  // namespace engine
