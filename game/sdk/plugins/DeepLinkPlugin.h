#pragma once
#include <string_view>

// Links that open the game, such as "larkmoor://open?route=shop".
namespace larkmoor::DeepLinkPlugin {

inline constexpr char QueryKey[] = "DeepLinkRawQueryString";  // the preference that holds one until it has been used

void LinkActivated(std::string_view address);  // raises DeepLinkEvent, if it has a query

}  // namespace larkmoor::DeepLinkPlugin
