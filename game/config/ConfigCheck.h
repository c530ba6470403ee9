#pragma once
#include <string>
#include <vector>

namespace larkmoor {

// What is wrong in the tables, a line each: file, table and row, then the fault. Finds ids, texts and sprites that
// don't exist, lists of the wrong length and columns that nobody knows.
std::vector<std::string> CheckConfigs();

}  // namespace larkmoor
