/*
 * Declares the social events as constants with their texts and argument types. Portraits go by int
 * ids, while mails, gifts and friends go by strings. The UnsentEvent constants have no list of
 * types.
 */
#pragma once
#include <string>
#include <vector>

#include "game/core/Event.h"

// Friends, mail and the player's profile.
namespace larkmoor::Events {

inline constexpr Event<int /*portraitId*/> UnlockPortrait{"UnlockPortrait"};

inline constexpr UnsentEvent POP_ANNOUNCEMENT{"POP_ANNOUNCEMENT"};
// System mail and friend mail have separate signals, so a listener that shows both has to take
// both.
inline constexpr Event<> REFRESH_SYSTEM_MAIL{"REFRESH_SYSTEM_MAIL"};
inline constexpr Event<> REFRESH_FRIEND_MAIL{"REFRESH_FRIEND_MAIL"};
inline constexpr Event<std::string /*mailId*/> CLAIMED_SYSTEM_MAIL_REWARD{"CLAIMED_SYSTEM_MAIL_REWARD"};
inline constexpr Event<std::string /*giftId*/> CLAIMED_FRIEND_GIFT{"CLAIMED_FRIEND_GIFT"};
inline constexpr Event<std::string /*giftId*/> REPLIED_FRIEND_GIFT{"REPLIED_FRIEND_GIFT"};
inline constexpr Event<> REFRESH_MAILBOX_VISIBLE{"REFRESH_MAILBOX_VISIBLE"};
inline constexpr Event<> REFRESH_FACEBOOK_FRIENDS{"REFRESH_FACEBOOK_FRIENDS"};
// One event covers a whole list of friends, so a listener has to go through the vector and not
// expect one event per friend.
inline constexpr Event<std::vector<std::string> /*friends*/> SENTTO_FRIEND_GIFT{"SENTTO_FRIEND_GIFT"};
inline constexpr Event<std::vector<std::string> /*friends*/> ASKEDFOR_FRIEND_GIFT{"ASKEDFOR_FRIEND_GIFT"};
inline constexpr Event<int /*portraitId*/> ChangePortrait{"ChangePortrait"};
inline constexpr Event<std::string /*name*/> ChangeNickName{"ChangeNickName"};
inline constexpr UnsentEvent ClickOnHeadItem{"ClickOnHeadItem"};
inline constexpr UnsentEvent ChoosePortrait{"ChoosePortrait"};

}  // namespace larkmoor::Events
