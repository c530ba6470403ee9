/*
 * Gives the hotel's level reports their vocabulary: game events, items, and the types and actions
 * of live events. The lists sit in a namespace of their own because the game's reports have a
 * GameEventType and an Item too, with other values. Outside it the event list goes by the alias
 * HotelEventType, since plain GameEventType in larkmoor already means the game's. HotelBI turns
 * the values into their names for the trace, so renaming one changes the text that is shown there.
 */
#pragma once
#include "engine/types/Record.h"

// What the reports of the hotel's levels can be about. See HotelBI.
namespace larkmoor {
namespace BiEventBellcrest {

// Don't carry numbers between this list and the game's own. The first four agree, but
// GameEventShopOpen is 122 here and 67 there, and GameEventUpgrade 130 here and 159 there. Item
// differs as well: 2 is Boost here and Exp there. As the game's list is opened into larkmoor and
// shares names with this one, this one can't be opened beside it: write
// HotelEventType::GameEventShopOpen, because the bare name gives the game's value. The live event
// lists have gaps, with no type 18 and no action 28 or 29, so don't loop over them by counting.
ENUM(GameEventType, GameEventFteLaunchApp = 0, GameEventFtePrivacyPop = 1, GameEventFtePrivacyAccept = 2,
     GameEventFteEnterLoginScreen = 3, GameEventFteEnterLoginPlay = 4, GameEventFteLoginTapFacebook = 5,
     GameEventLoginFacebookFailed = 6, GameEventFteEnterGameLoadingStart = 7, GameEventFteConnectSeverSuccess = 8,
     GameEventConnectSeverFail = 9, GameEventFteCreateProfileSuccess = 10, GameEventCheckUpdateStart = 11,
     GameEventCheckUpdateFinish = 12, GameEventCheckUpdateFailure = 13, GameEventCheckUpdateOpenStore = 14,
     GameEventLoadingStart = 15, GameEventLoadingProgress = 16, GameEventLoadingFinish = 17,
     GameEventDownloadStart = 18, GameEventDownloadFinish = 19, GameEventDownloadFailure = 20,
     GameEventGetProfileFinish = 21, GameEventChooseProfilePop = 22, GameEventChooseProfileSelect = 23,
     GameEventChooseProfileForce = 24, GameEventResolveProfile = 25, GameEventFteStoryDialogue = 26,
     GameEventFteHighlightEntry11 = 27, GameEventFteStoryeTarget = 28, GameEventFteStoryeGuest = 29,
     GameEventFteStoryReception = 30, GameEventFteActCheckIn = 31, GameEventFteActCheckOut = 32,
     GameEventFteActWaiter1 = 33, GameEventFteActCleaningTool = 34, GameEventFteActClean = 35,
     GameEventFteStoryWaiter2 = 36, GameEventFteFirstTreatGuest = 37, GameEventFtePass11 = 38,
     GameEventFteEnterBackroom1 = 39, GameEventFteStoryRoom2 = 40, GameEventFteStoryRoom3 = 41,
     GameEventFteStoryUpgrade = 42, GameEventFteStoryUpgradeSoap = 43, GameEventFteStoryCloseUpgrade = 44,
     GameEventFteHighlightEntry12 = 45, GameEventFteStoryGold = 46, GameEventFteActCheckIn2 = 47,
     GameEventFteGoldNumberGold = 48, GameEventFtePass12 = 49, GameEventFteStoryRoom4 = 50,
     GameEventFteHighlightEntry13 = 51, GameEventFteStoryBeverage = 52, GameEventFteStoryThrow = 53,
     GameEventFteActThrow = 54, GameEventFteActHit = 55, GameEventFteStoryDrinkMachinedrinkMachine = 56,
     GameEventActGetCoffee = 57, GameEventActCoffeeGuest = 58, GameEventFteActHit2 = 59, GameEventFtePass13 = 60,
     GameEventFteLevelReward1 = 61, GameEventFteGetLevelReward1 = 62, GameEventFteHighlightEntry14 = 63,
     GameEventFtePass14 = 64, GameEventFteHighlightEntry15 = 65, GameEventFtePass15 = 66,
     GameEventFteHighlightEntry16 = 67, GameEventFteStoryLikes = 68, GameEventFteGetFirstLike = 69,
     GameEventFtePass16 = 70, GameEventFteLevelReward2 = 71, GameEventFteGetLevelReward2 = 72,
     GameEventFteHighlightEntry17 = 73, GameEventFteStorySpeedUp = 74, GameEventFteUseSpeedUp = 75,
     GameEventFtePass17 = 76, GameEventFteGetDailyRewar = 77, GameEventFteStoryShop = 78,
     GameEventFteHighlightEntry18 = 79, GameEventFteFalilLevel = 80, GameEventFteUpgrade = 81,
     GameEventFteUpgradeFail = 82, GameEventFteUpgradeUseDiamond = 83, GameEventFteUpgradeUseDiamondFail = 84,
     GameEventFtePass18 = 85, GameEventFteStoryKitchen = 86, GameEventFteUpgrade2 = 87,
     GameEventFteUpgradeBuyKitchen = 88, GameEventFteUpgradeSpeedUp = 89, GameEventFteUpgradeGetKitchen = 90,
     GameEventFteHighlightEntry19 = 91, GameEventFteStoryFood = 92, GameEventFteActGetFood = 93,
     GameEventFtePass19 = 94, GameEventFteLevelReward3 = 95, GameEventFteStoryPhonograp = 96,
     GameEventFteHighlightEntry110 = 97, GameEventFtePass110 = 98, GameEventFteStoryNoThrow = 99,
     GameEventFteHighlightEntry111 = 100, GameEventFtePass111 = 101, GameEventFteMapStory = 102,
     GameEventFteActGetMap1Gold = 103, GameEventFteBackMainUi = 104, GameEventLevelEntryPlay = 105,
     GameEventThrowGood = 106, GameEventCustomerLeave = 107, GameEventLoseOeder = 108,
     GameEventFteFailCustomerLeave = 109, GameEventFteFailThrowGood = 110, GameEventFirstThrow = 111,
     GameEventRateUsClose = 112, GameEventBindFacebookPop = 113, GameEventBindFacebookBind = 114,
     GameEventBindFacebookLater = 115, GameEventBindFacebookFail = 116, GameEventLikeUsPop = 117,
     GameEventLikeUsLike = 118, GameEventLikeUsLater = 119, GameEventRewardVideoShow = 120,
     GameEventRewardVideoTap = 121, GameEventShopOpen = 122, GameEventStarterPackPop = 123,
     GameEventStarterPackPurchase = 124, GameEventStarterPackPurchaseFail = 125, GameEventStarterPackSuccess = 126,
     GameEventSettingsOpen = 127, GameEventStarterPackClose = 128, GameEventContactUs = 129, GameEventUpgrade = 130,
     GameEventPrestigeUpgrade = 131, GameEventFteHighlightEntry113 = 132, GameEventFteHighlightStart113 = 133,
     GameEventFtePass113 = 134, GameEventFteStoryChallenge = 135, GameEventFteHighlightEntry115 = 136,
     GameEventFtePass115 = 137, GameEventFteHighlightEntry116 = 138, GameEventFteHighlightStart116 = 139,
     GameEventFtePass116 = 140, GameEventFteHighlightEntry118 = 141, GameEventFteStoryNoLoseGuests = 142,
     GameEventFtePass118 = 143, GameEventFteLevelReward4 = 144, GameEventFteStoryMagic = 145,
     GameEventWinnerPackPop = 146, GameEventWinnerPackPurchase = 147, GameEventWinnerPackPurchaseFail = 148,
     GameEventWinnerPackSuccess = 149, GameEventWinnerPackClose = 150, GameEventFteHighlightEntry122 = 151,
     GameEventFteHighlightStart122 = 152, GameEventFteGetFirstFace = 153, GameEventFtePass121 = 154,
     GameEventFtePass123 = 155, AmeEventFteHighlightEntry124 = 156, GameEventFteHighlightStart124 = 157,
     GameEventFteStoryPhonograph = 158, GameEventFtePass124 = 159, GameEventFteStoryNoLoseOrder = 160,
     GameEventFteHighlightEntry128 = 161, GameEventFtePass128 = 162, GameEventLoginAppleFailed = 163,
     GameEventLoginTapFacebook = 164, GameEventFirstRecharge = 165, GameEventFailBundleRevive = 166,
     GameEventFailBundlePurchaseFail = 167, GameEventFteChooseNewchapter = 168, GameEventGoNewchapter = 169,
     GameEventFteMapProduction = 170, GameEventFailExit = 171, GameEventFtePass140 = 172, GameEventFteStoryMap2 = 173,
     GameEventFteLevelButtonGuide2 = 174, GameEventFteHighlightEntry21 = 175, GameEventFteStoryRoomTypeMap2 = 176,
     GameEventFteActRoomType = 177, GameEventFtePass21 = 178, GameEventFteStoryDoubleGold = 179,
     GameEventFteUseDoubleGold = 180, GameEventFteHighlightEntry221 = 181, GameEventFteStoryNewspaper = 182,
     GameEventFteActNewspaper = 183, GameEventFtePass221 = 184, GameEventFtePass280 = 185,
     GameEventFteStoryFinishMap2 = 186, GameEventFteStoryMap3 = 187, GameEventFteHighlightEntry31 = 188,
     GameEventFteStoryRoomTypeMap3 = 189, GameEventFteStoryCantaloupe = 190, GameEventFteStoryWatermelon = 191,
     GameEventFteStoryRice = 192, GameEventFteStoryFinishMap3 = 193, GameEventFailBundlePurchaseSuccess = 194,
     GameEventSpecialPackSuccess = 195, GameEventPiggyBankSuccess = 196, GameEventChristmasPackSuccess = 197,
     GameEventChangeDress = 198, GameEventViberationChange = 199, GameEventAdtaskIconShow = 200,
     GameEventAdtaskIconTap = 201, GameEventAdtaskWatch = 202, GameEventEasterdayEntrance = 203,
     GameEventEasterdayNoticepop = 204, GameEventBattlepassEntranceIneaster = 205, GameEventBattlepassEntrance = 206,
     GameEventBattlepassGet = 207, GameEventBattlepassGoldenticket = 208, GameEventBattlepassSuccess = 209,
     GameEventBattlepassLevleup = 210, GameEventDailylimitpackPayClick = 211, GameEventFteStorySkip = 212,
     GameEventRoomPostcardShareFirst = 213, GameEventRoomPostcardShare = 214, GameEventSaleEventPop = 215,
     GameEventSaleGotoshopClick = 216, GameEventSpeedrunPop = 217, GameEventSpeedrunStart = 218,
     GameEventSpeedrunEntry = 219, GameEventSpeedrunFinish = 220, GameEventSpeedrunReward = 221,
     GameEventProfileUnlock = 222, GameEventProfileEntrance = 223, GameEventProfileNameChange = 224,
     GameEventPortraitChoose = 225)

ENUM(Item, Diamond = 0, Coin = 1, Boost = 2, Energy = 3, EnergyInfinite = 4, Star = 5, Coin2 = 6, Portrait = 7)

ENUM(OpsEventType, GameFeature = 0, Collection = 1, Challenge = 2, Install = 3, Retention = 4, Sale = 5, Poll = 6,
     Recall = 7, Endless = 8, Announcement = 9, WinStreak = 10, OneTimePass = 11, PiggyBank = 12, CollectionRank = 13,
     ComboMaster = 14, CollectionThx = 15, Xmas20191 = 16, Xmas20192 = 17, StoreSale = 19, SpecialSale = 20)

ENUM(OpsEventAction, ShowIcon = 0, PopMain = 1, Play = 2, ViewReward = 3, PopReward = 4, ClaimReward = 5, PopHelp = 6,
     PopRank = 7, QuitPopup = 8, QuitNo = 9, QuitYes = 10, Purchase = 11, PopPurchaseSuccess = 12, RefreshReward = 13,
     RefreshConfirm = 14, PopEventPromotion = 15, PopLevelEntry = 16, PopLevelPlay = 17, PopAttemptBuy = 18,
     PopEventEnd = 19, PopFinalReward = 20, UseEnergyPopup = 21, UseEnergyYes = 22, UseEnergyClose = 23,
     RewardShare = 24, RedeemPop = 25, RedeemShortage = 26, NewPhase = 27, PopCoupon = 30, ClaimCoupon = 31)

}  // namespace BiEventBellcrest

using HotelEventType = BiEventBellcrest::GameEventType;

}  // namespace larkmoor
