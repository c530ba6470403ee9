#pragma once
#include <string>
#include <string_view>

// What the guests of a group look and sound like.
namespace larkmoor::GuestManager {

// Empty, with a line in the log, if the group has none. `avoidDuplicates`: one that isn't in the hotel yet, if
// possible.
std::string GetGuestAvatar(int groupId, bool avoidDuplicates);
std::string GetViechleAvtar(int groupId);

void PlaySighSound(std::string_view avatar);
void PlayHappyLeaveSound(std::string_view avatar);

}  // namespace larkmoor::GuestManager
