#pragma once
#include "engine/types/Record.h"

// What the game's own reports can be about. The statistics know the numbers and tables the names, misspelt ones too:
// neither may change.
namespace larkmoor {
namespace BiEventLarkmoor {

// "Fte" is the first-time experience: those are reported once for each player.
ENUM(GameEventType, GameEventFteLaunchApp = 0, GameEventFtePrivacyPop = 1, GameEventFtePrivacyAccept = 2,
     GameEventFteEnterLoginScreen = 3, GameEventFteLobby = 4, GameEventFteGuide01 = 5, GameEventFteGuide02 = 6,
     GameEventFteGuide03 = 7, GameEventFteGuide04 = 8, GameEventFteGuide05 = 9, GameEventFteGuide06 = 10,
     GameEventFteGuide07 = 11, GameEventFteGuide08 = 12, GameEventFteGuide09 = 13, GameEventFteGuide10 = 14,
     GameEventFteGuide11 = 15, GameEventFteGuide12 = 16, GameEventFteGuide13 = 17, GameEventFteGuide14 = 18,
     GameEventFteGuide15 = 19, GameEventFteGuide16 = 20, GameEventFteGuide17 = 21, GameEventFteGuide18 = 22,
     GameEventFteGuide19 = 23, GameEventFteGuide20 = 24, GameEventFteGuide21 = 25, GameEventFteGuide22 = 26,
     GameEventFteGuide23 = 27, GameEventFteGuide24 = 28, GameEventFteGuide25 = 29, GameEventFteGuide26 = 30,
     GameEventFteGuide27 = 31, GameEventFteGuide29 = 32, GameEventFteGuide30 = 33, GameEventFteGuide31 = 34,
     GameEventFteGuide32 = 35, GameEventFteGuide33 = 36, GameEventFteGuide34 = 37, GameEventFteGuideSkip = 38,
     GameEventRateUsPop = 39, GameEventRateUs5 = 40, GameEventRateUs4 = 41, GameEventRateUsClose = 42,
     GameEventBindFacebookPop = 43, GameEventBindFacebookLogin = 44, GameEventBindFacebookLater = 45,
     GameEventBindFacebookFail = 46, GameEventLikeUsPop = 47, GameEventLikeUsLike = 48, GameEventLikeUsLater = 49,
     GameEventLackEnergyPop = 50, GameEventLackEnergyGem = 51, GameEventLackEnergyRv = 52,
     GameEventLackEnergyClose = 53, GameEventBubblePop = 54, GameEventBubbleView = 55, GameEventBubbleClickGem = 56,
     GameEventBubbleClickRv = 57, GameEventBuildingsCdPopGem = 58, GameEventBuildingsCdPopRv = 59,
     GameEventBuildingsCdView = 60, GameEventBuildingsCdClickGem = 61, GameEventBuildingsCdClickRv = 62,
     GameEventChestPop = 63, GameEventChestView = 64, GameEventChestClickGem = 65, GameEventChestClickRv = 66,
     GameEventShopOpen = 67, GameEventShopPiggyClick = 68, GameEventShopPiggyGet = 69,
     GameEventShopEnenrgyboxClick = 70, GameEventShopEnenrgyboxGet = 71, GameEventShopFlashsaleBuy = 72,
     GameEventShopFlashsaleGet = 73, GameEventShopFlashsaleFleshClick = 74, GameEventShopFlashsaleFleshWork = 75,
     GameEventLoading = 76, GameEventEnterMainUi = 77, GameEventFinishTask = 78, GameEventTriggeredGuideChest1 = 79,
     GameEventTriggeredGuideChest2 = 80, GameEventTriggeredGuideChest3 = 81, GameEventTriggeredGuideChest4 = 82,
     GameEventTriggeredGuideSkipCd = 83, GameEventTriggeredGuideGoldenPig0 = 84, GameEventTriggeredGuideGoldenPig1 = 85,
     GameEventTriggeredGuideTempStorage = 86, GameEventTriggeredGuideLevelUp0 = 87,
     GameEventTriggeredGuideLevelUp1 = 88, GameEventTriggeredGuideBubble0 = 89, GameEventTriggeredGuideBubble1 = 90,
     GameEventAdsBlockerShow = 91, GameEventAdsBlockerBuy = 92, GameEventStartPackActive = 93,
     GameEventStartPackShow = 94, GameEventStartPackBuy = 95, GameEventTriggeredGuideDailytask = 96,
     GameEventPayBackPop = 97, GameEventPayBackClose = 98, GameEventWeekVipShow = 99, GameEventWeekVipBuy = 100,
     GameEventSpecialPackActive = 101, GameEventSpecialPackShow = 102, GameEventSpecialPackBuy = 103,
     GameEventOnlineRewardShow = 104, GameEventOnlineRewardGet = 105, GameEventBuildingBundleActive = 106,
     GameEventBuildingBundlePop = 107, GameEventBuildingBundleBuy = 108, GameEventBuildingBundleClickBuy = 109,
     GameEventShopBuyNormalItem = 110, GameEventTriggeredGuideFlashSale1 = 111, GameEventTriggeredGuideFlashSale2 = 112,
     GameEventTriggeredGuideFlashSale3 = 113, GameEventPushGuideWindowShow = 114, GameEventPushEnableBtnPress = 115,
     GameEventLoginAfterPush = 116, GameEventEpictaskGuide1 = 117, GameEventEpictaskGuide2 = 118,
     GameEventEpictaskGuide3 = 119, GameEventEpictaskGuide4 = 120, GameEventEpictaskGuide5 = 121,
     GameEventEpictaskGuide6 = 122, GameEventEpictaskGuide7 = 123, GameEventEpictaskTaskNew = 124,
     GameEventEpictaskTaskFinish = 125, GameEventEpictaskUiOpen = 126, GameEventGalleryOpen = 127,
     GameEventGalleryTapShow = 128, GameEventGalleryUnlockFurnitureBtnClick = 129,
     GameEventGalleryCharacterInfoShow = 130, GameEventGalleryGuide1 = 131, GameEventGalleryGuide2 = 132,
     GameEventGalleryGuide3 = 133, GameEventGalleryGuide4 = 134, GameEventGalleryGuide5 = 135,
     GameEventGalleryGuide6 = 136, GameEventGalleryGuide7 = 137, GameEventGalleryGuide8 = 138,
     GameEventGalleryGuide9 = 139, GameEventGalleryGuide10 = 140, GameEventGalleryGuide11 = 141,
     GameEventGalleryGuide12 = 142, GameEventGalleryGuide13 = 143, GameEventGalleryGuide14 = 144,
     GameEventPiggyBankAnimationShow = 145, GameEventPiggyBankIconShow = 146, GameEventPiggyBankIconClick = 147,
     GameEventPiggyBankPop = 148, GameEventPiggyBankBuy = 149, GameEventRankLiskOpen = 150, GameEventRankLiskEnd = 151,
     GameEventRankLiskPageOpen = 152, GameEventRankLiskTaskCount = 153, GameEventBuildingsCdSuccessGem = 154,
     GameEventBuildingsCdSuccessRv = 155, GameEventSynthesisOpen = 156, GameEventSynthesisCount = 157,
     GameEventSynthesisStepFinish = 158, GameEventUpgrade = 159, GameEventCookingRaceFood = 160,
     GameEventRoomPostcardShareFirst = 161, GameEventIapShopId = 162, GameEventBuyShowRoomNode = 163,
     GameEventCookingRaceEnd = 164, GameEventPlumbingEnd = 165, GameEventAdtaskWatch = 167,
     GameEventAdtaskIconShow = 168, GameEventAdtaskIconTap = 169, GameEventRvLevelupShow = 170,
     GameEventRvLevelupTap = 171, GameEventRvUnlockBag = 172, GameEventAdtaskGet = 173, GameEventRvUnlockBagShow = 174,
     GameEventRvBubbleShow = 175, GameEventRvBubbleTap = 176, GameEventRvMysteryShow = 177, GameEventRvMysteryTap = 178,
     GameEventPopShow = 179, GameEventBtnClick = 180, GameEventFteTurnonPush = 181, GameEventShowMain = 182,
     GameEventRvDoubleRechargeShow = 183, GameEventRvDoubleRechargeTap = 184, GameEventFloatingShow = 185,
     GameEventFloatingClick = 186, GameEventShopFleshSuccess = 187, GameEventShopClick = 188,
     GameEventRvrewardCount = 189, GameEventRvrewardRvCount = 190, GameEventRvrewardIconCount = 191,
     GameEventRvrewardHomeIconCount = 192, GameEventBuildingsCleanGuide1 = 193, GameEventBuildingsCleanGuide2 = 194,
     GameEventBuildingsCleanGuide3 = 195, GameEventBuildingsCleanGuide4 = 196, GameEventBuildingsCleanGuide5 = 197,
     GameEventBuildingsCleanGuide6 = 198, GameEventBuildingsCleanGuide7 = 199, GameEventBuildingsClothGuide1 = 200,
     GameEventBuildingsClothGuide2 = 201, GameEventBuildingsClothGuide3 = 202, GameEventBuildingsClothGuide4 = 203,
     GameEventBuildingsClothGuide5 = 204, GameEventBuildingsClothGuide6 = 205, GameEventBuildingsClothGuide7 = 206)

ENUM(MergeEventType, MergeEventMerge = 0, MergeEventSplit = 1, MergeItemChangeBoosterCreate = 2,
     MergeItemChangeIapBundle = 3, MergeItemChangeBubble = 4, MergeItemChangeBubbleBreak = 5,
     MergeItemChangeBubbleCreate = 6, MergeItemChangeMainTaskGain = 7, MergeItemChangeDailyTaskGain = 8,
     MergeItemChangeFavorChest = 9, MergeItemChangeSaleItem = 10, MergeItemChangeHarvest = 11,
     MergeItemChangeDailyBonus = 12, MergeItemChangeLevelUp = 13, MergeItemChangeShopFlashSale = 14,
     MergeItemChangeShopDailyDeals = 15, MergeItemChangeBuildingEnergyCreate = 16, MergeItemMoveBagToGame = 17,
     MergeItemMoveGameToBag = 18, MergeItemMoveStorageToGame = 19, MergeItemChangeMainTaskUse = 20,
     MergeItemChangeDailyTaskUse = 21, MergeItemChangeUdosaleItem = 22, MergeItemChangePayBack = 23,
     MergeItemChangeEpictaskGain = 24, MergeItemChangeEpictaskUse = 25, MergeItemChangeEpictaskGivepad = 26,
     MergeItemChangeUseTimeskipbooster = 27, MergeItemChangeUseWildcard = 28, MergeItemChangeShopSales = 29,
     MergeItemChangeRankList = 30, MergeItemChangeCookingRace = 31, MergeItemChangePlumbing = 32,
     MergeItemChangeSynthesis = 33, MergeItemChangeAdsTask = 34, MergeItemChangeRvLevelupGain = 35,
     MergeItemChangeCompleteRoomReward = 36, MergeItemChangeCompleteRoomAdsReward = 37, MergeItemChangeRvBubble = 38,
     MergeItemChangeMysteryBox = 39, MergeItemChangeAdStoreBuy = 40)

ENUM(Item, Diamond = 0, Coin = 1, Exp = 2, Energy = 3, Exhibition = 4, Double = 5)

}  // namespace BiEventLarkmoor

// Their names say what they are, so they stand alone.
using BiEventLarkmoor::GameEventType;
using BiEventLarkmoor::MergeEventType;
using enum GameEventType;
using enum MergeEventType;

}  // namespace larkmoor
