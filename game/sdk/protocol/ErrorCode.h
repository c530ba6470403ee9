#pragma once
#include <string>

#include "engine/types/Record.h"

namespace larkmoor {

// How a request has ended. The numbers are the wire's, and a newer server may send others.
// clang-format off
ENUM(ErrorCode,
     Success = 0, UnknownError = 1, ParameterError = 2, ChecksumError = 3, ApiNotExistsError = 4, NetworkError = 5,
       HttpError = 6, HttpTimeoutError = 7, DatabaseDuplicateKeyError = 8,
     TokenExpireError = 16, RefreshTokenExpireError = 17, ServerMaintainingError = 18, FacebookAlreadyBindedError = 19,
       AppleIdAlreadyBindedError = 20,
     FacebookAuthExpireError = 32, AppleIdAuthExpireError = 33,
     ProfileExistsError = 48, ProfileNotExistsError = 49, ProfileVersionConflictionError = 50,
     GmUserNotExistError = 80, GmPasswordMismatchError = 81,
     CouponNotExistsError = 96, CouponAlreadyClaimedError = 97, CouponExpireError = 98, CouponNoMoreError = 99,
     LeaderboardReadError = 126, LeaderboardNoConfigError = 127, LeaderboardWrongTimeError = 128,
     HomeRoomNotCompleteError = 130, HomeRoomItemWrongError = 131, HomeBagItemsNotEnoughError = 132,
       HomeNoRoomError = 133, HomeNoNodesError = 134, HomeNoItemsError = 135, HomeNoRecordError = 136,
       HomeRoomCompletedError = 137, HomeBagPropsNotEnoughError = 138, HomeNoMailError = 139, HomeNoBagError = 140,
       HomeNoBindFbError = 141, HomeNoDailyBonusRecordError = 142, HomeDailyBonusClaimedError = 143,
       HomeShopNoProductError = 144, HomeExpNotEnoughError = 145, HomeNoScoreRecordError = 146,
       HomeAlreadyClaimedError = 147, HomeCantExtraError = 148,
     HomeMasterAlreadyClaimedError = 180, HomeMasterNoBagError = 181, HomeMasterNotEnoughError = 182,
       HomeMasterNoJobError = 183, HomeMasterNoSpinError = 184, HomeMasterNoVisitChanceError = 185,
       HomeMasterMaxLevelError = 186, HomeMasterNoValidPlayerError = 187, HomeMasterNoStealChanceError = 188,
       HomeMasterSpinError = 189,
     GuildSystemError = 200, GuildNoLeagueAwardError = 201, GuildTargetGuildNotExistError = 202,
       GuildAlreadyInGuildError = 203, GuildTargetFullError = 204, GuildCommitTaskTooOftenError = 205,
       GuildInvalidTaskValueError = 206, GuildInvalidTaskTypeError = 207, GuildNoGuildError = 208,
       GuildNoPrivilegeError = 209, GuildHelpRepeatError = 210, GuildHelpFullError = 211, GuildNoLeagueOpenError = 212,
       GuildTargetAlreadyHasGuildError = 213, GuildNotSameGuildError = 214, GuildJoinPrivateGuildError = 220,
       GuildTargetHasNoGuildError = 221, GuildSmileNotEnoughError = 222, GuildManagerCountReachMaxError = 223,
     SignInAlreadyDoneError = 250, SignInNoSupportError = 251, SignInDaysNoEnoughError = 252,
       SignInOpenGiftAlreadyError = 253,
     MissionNoReceiveError = 260, MissionStatusNotNeedCompleteError = 261, MissionStatusCanNotOpenGiftError = 262,
     CommonErrorCodeMax = 999)
// clang-format on

std::string ToString(ErrorCode code);  // "NetworkError"; its digits if it has no name

}  // namespace larkmoor
