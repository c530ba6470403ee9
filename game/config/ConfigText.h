#pragma once
#include <string>
#include <string_view>

namespace larkmoor {

// The file behind a path of the tables: "Configs/MergeConfigs/merge" is content/tables/MergeConfigs/merge.json. Empty,
// and a line in the log, if there is none.
std::string ReadConfigText(std::string_view path);

std::string ConfigFileOf(std::string_view path);

}  // namespace larkmoor
