#pragma once
#include <string_view>

namespace larkmoor::GameCommonConst {

inline constexpr int C_AddCustomerCountOnce = 3;
inline constexpr float C_ClickDeltaTimeDuration = 0.4f;      // seconds between two taps that count as one
inline constexpr std::string_view C_DoScaleTag = "DoScale";  // objects that pulse when pressed

}  // namespace larkmoor::GameCommonConst
