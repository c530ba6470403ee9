#pragma once

namespace larkmoor::SettingsWindows {

inline constexpr char Settings[] = "VexloUI/Setting/Setting", ChooseLanguage[] = "VexloUI/Setting/ChooseLanguage";

}  // namespace larkmoor::SettingsWindows
