#pragma once
#include <string>

#include "engine/types/Record.h"

namespace larkmoor {

// Where a rewarded video is offered. Reports and the network know a placement by its name, saves by its number.
ENUM(eAdReward, E_DailyDeals = 1, E_FlashSale_Buy, E_FlashSale_Reresh, E_RecoverLife, E_SpeedUpBubble, E_SpeedUpProduct,
     E_ActiveItem, RoomItemGet, E_UpgradeItem, E_SplitItem, E_RvTask, E_EasterBubble, E_EasterSpeedUpProduct,
     E_UnlockBag, E_AdTaskNew, E_AdRoomReward, E_AdBubble, E_mysteryBox, E_AdStorePos1, E_AdStorePos2, E_AdStorePos3,
     E_AdStorePos4, E_AdStorePos5, E_DoubelCharge, AdTask = 100, Free, LevelResult, SpeedUp, Revive)

// Where an advert may come between two things.
ENUM(eAdInterstitial, E_FinshTask = 1, E_DecoFinsh, E_Levelup, E_FinshRoom, E_Merge, E_ChangeScene, E_Background = 100,
     E_ReturnChooseScene, E_EnterGame, E_DailyTaskReward, E_PopupClose)

inline constexpr eAdInterstitial AllInterstitials[] = {
    eAdInterstitial::E_FinshTask,  eAdInterstitial::E_DecoFinsh,
    eAdInterstitial::E_Levelup,    eAdInterstitial::E_FinshRoom,
    eAdInterstitial::E_Merge,      eAdInterstitial::E_ChangeScene,
    eAdInterstitial::E_Background, eAdInterstitial::E_ReturnChooseScene,
    eAdInterstitial::E_EnterGame,  eAdInterstitial::E_DailyTaskReward,
    eAdInterstitial::E_PopupClose};

}  // namespace larkmoor
