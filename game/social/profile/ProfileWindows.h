/*
 * Gives the profile windows' paths names, so that registering and opening them use the same
 * strings.
 */
#pragma once

namespace larkmoor::ProfileWindows {

inline constexpr char Main[] = "VexloUI/PersonalInformation/PersonalInformationMain",
                      ChangeName[] = "VexloUI/PersonalInformation/PersonalInformationChangeName",
                      Unlock[] = "VexloUI/PersonalInformation/PersonalInformationUnlockAnim";

}  // namespace larkmoor::ProfileWindows
