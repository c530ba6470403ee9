#pragma once
#include <string>

namespace larkmoor::GameTextUtils {

std::string GetRandomTip();  // for loading screens

}  // namespace larkmoor::GameTextUtils
