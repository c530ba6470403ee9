/*
 * Gives the services' reports their vocabulary: what happened, which step was reached and why an
 * advert or purchase didn't go through. The records in BiEventCommon store these values, and their
 * zero defaults rely on each list having a value for 0. The advert and purchase lists are opened
 * into larkmoor by `using enum`, so their long names must differ from each other and from whatever
 * else the namespace holds. The other lists stay closed: CommonGameEventType and
 * CommonOpsEventAction both have a None, which would clash if both were opened.
 */
#pragma once
#include "engine/types/Record.h"

// What the reports of the services can be about: logins, downloads, live events, adverts and purchases. The statistics
// know the numbers.
namespace larkmoor {

// Each number is written out because order can't supply it. In the advert list ShouldNotDisplay is
// 3 and stands before Display, 2, for reward videos, and the interstitial's ShouldDisplay is 14
// while its Display is 5. IapStep goes from 3 to 5. So add a value with a number that its list
// doesn't have yet, here 50 and for advert types 22, and leave the existing ones as they are,
// wherever the new line is placed. None is 0, so a CommonGameEvent whose type was never set names
// no event.
ENUM(CommonGameEventType, None = 0, LoginStart = 1, LoginSuccess = 2, LoginFailure = 3, AccountLoginOtherDevice = 4,
     CheckUpdateStart = 5, CheckUpdateSuccess = 6, CheckUpdateFailure = 7, DeepLink = 8, HeadFileStart = 9,
     HeadFileSuccess = 10, HeadFileFailure = 11, HeadFileAbort = 12, HeadFileTimeout = 13, DownloadFileStart = 14,
     DownloadFileSuccess = 15, DownloadFileFailure = 16, DownloadFileAbort = 17, FirebaseIdUpdated = 18,
     AdjustIdUpdated = 19, IapInitialized = 20, IapInitializeFailure = 21, NativeVersionChanged = 22,
     ProfileConflict = 23, ProfileConflictResolved = 24, ProfileCreateStart = 25, ProfileCreateSuccess = 26,
     ProfileCreateFailure = 27, ProfileGetStart = 28, ProfileGetSucess = 29, ProfileGetFailure = 30,
     ProfileReplaced = 31, ReauthFacebookAccessTokenPop = 32, ReauthFacebookAccessTokenSuccess = 33,
     ReauthFacebookAccessTokenFailure = 34, ReauthFacebookAccessTokenComfirm = 35, ReauthFacebookDataAccessPop = 36,
     ReauthFacebookDataAccessSuccess = 37, ReauthFacebookDataAccessFailure = 38, SocketIoConnected = 39,
     SocketIoDisconnected = 40, SocketIoError = 41, UserGroupConfigFailure = 42, UserGroupConfigSuccess = 43,
     ApplicationFocus = 44, ApplicationPause = 45, CommonGameEventLaunchApp = 46,
     CommonGameEventCheckServerVersion = 47, CommonGameEventInitAddressableSuccess = 48,
     CommonGameEventDownloadCode = 49)

ENUM(CommonOpsEventAction, None = 0, ShowEntry = 1, Play = 2, Progress = 3, Finish = 4, Reward = 5, Purchase = 6)

ENUM(CommonMonetizationAdEventType, CommonMonetizationEventNone = 0,
     CommonMonetizationEventRewardVideoShouldDisplay = 1, CommonMonetizationEventRewardVideoShouldNotDisplay = 3,
     CommonMonetizationEventRewardVideoDisplay = 2, CommonMonetizationEventRewardVideoDisplaySuccess = 4,
     CommonMonetizationEventInterstitialAdShouldDisplay = 14, CommonMonetizationEventInterstitialAdShouldNotDisplay = 6,
     CommonMonetizationEventInterstitialAdDisplay = 5, CommonMonetizationEventInterstitialAdDisplaySuccess = 11,
     CommonMonetizationEventBannerAdShouldDisplay = 15, CommonMonetizationEventBannerAdShouldNotDisplay = 8,
     CommonMonetizationEventBannerAdDisplay = 7, CommonMonetizationEventBannerAdDisplaySuccess = 12,
     CommonMonetizationEventMrecAdShouldDisplay = 16, CommonMonetizationEventMrecAdShouldNotDisplay = 10,
     CommonMonetizationEventMrecAdDisplay = 9, CommonMonetizationEventMrecAdDisplaySuccess = 13,
     CommonMonetizationEventOfferwallAdShouldDisplay = 17, CommonMonetizationEventOfferwallAdShouldNotDisplay = 18,
     CommonMonetizationEventOfferwallAdDisplay = 19, CommonMonetizationEventOfferwallAdDisplaySuccess = 20,
     CommonMonetizationEventRewardVideoUserCanceled = 21)

ENUM(CommonMonetizationAdEventFailedReason, CommonMonetizationEventReasonAdNone = 0,
     CommonMonetizationEventReasonAdConfigDisable = 1, CommonMonetizationEventReasonAdPaid = 2,
     CommonMonetizationEventReasonAdNewuserlevel = 3, CommonMonetizationEventReasonAdOverdisplay = 4,
     CommonMonetizationEventReasonAdCommonCooldown = 5, CommonMonetizationEventReasonAdSeperateCooldown = 6,
     CommonMonetizationEventReasonAdNofill = 7, CommonMonetizationEventReasonAdMysteryPower = 8,
     CommonMonetizationEventReasonAdRvTaskReward = 9, CommonMonetizationEventReasonAdShopCloseTimesUnderLimit = 10,
     CommonMonetizationEventReasonAdDailyStartCooldown = 11, CommonMonetizationEventReasonAdCustom = 12)

ENUM(CommonMonetizationIAPEventType, CommonMonetizationEventIapNone = 0, CommonMonetizationEventIapPurchaseClick = 1,
     CommonMonetizationEventIapPurchaseSuccess = 2, CommonMonetizationEventIapPurchaseNotSuccess = 3,
     CommonMonetizationEventIapPurchaseDisplay = 4)

ENUM(CommonMonetizationIAPEventFailedReason, CommonMonetizationEventReasonIapNone = 0,
     CommonMonetizationEventReasonIapCancel = 1)

ENUM(IapStep, Start = 0, Prepare = 1, Initiate = 2, Callback = 3, Fulfill = 5, Failure = 6, Debug = 7, Initialize = 8,
     InitializeSuccess = 9, InitializeFailure = 10)

// Their names say what they are, so they stand alone.
using enum CommonMonetizationAdEventType;
using enum CommonMonetizationAdEventFailedReason;
using enum CommonMonetizationIAPEventType;
using enum CommonMonetizationIAPEventFailedReason;

}  // namespace larkmoor
