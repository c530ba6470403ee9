#pragma once
#include <string_view>

namespace larkmoor::GameCommonConst {

inline constexpr int C_AddCustomerCountOnce = 3;
inline constexpr std::string_view C_DoScaleTag = "DoScale";  // objects that pulse when pressed

}  // namespace larkmoor::GameCommonConst
