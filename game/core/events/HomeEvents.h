/*
 * Declares the events of the home as constants that sender and listener share. The types in angle
 * brackets are what an event carries, and the comments beside them give the order. The text in
 * braces is separate from the constant's name and often differs from it in prefix or case, so
 * neither can be derived from the other.
 */
#pragma once
#include "game/core/Event.h"

// The home: its rooms, its screen and its story.
namespace larkmoor::Events {

inline constexpr Event<> OnEnterRoom{"HOME_ONENTERROOM"};
inline constexpr Event<> OnShowBubbleEvent{"UI_OnShowBubbleEvent"};
// Three ints of one type: room, node, furniture. A changed order would still compile, so senders
// and listeners have to keep to it.
inline constexpr Event<int /*roomId*/, int /*nodeId*/, int /*furnitureId*/> ONNodeFirstPurchased{
    "HOME_ONNodeFirstPurchased"};
inline constexpr Event<> OnRoomNodeComplete{"HOME_ONCOMPLETEROOMNODE"};
// Carries no furniture, unlike ONNodeFirstPurchased above.
inline constexpr Event<int /*roomId*/, int /*nodeId*/> ONBuyNodeSuccess{"HOME_ONBUYNODESUCCESS"};
inline constexpr Event<> ONOpenSelectPanel{"HOME_ONOPENSELECTPANEL"};
inline constexpr Event<bool /*wall*/> OnSelectComfirm{"HOME_OnSelectComfirm"};
inline constexpr Event<> OnDecoSelectChange{"HOME_OnDecoSelectChange"};
inline constexpr Event<> OnRoomClean{"HOME_OnRoomClean"};
inline constexpr Event<> OnRoomCompleteShow{"HOME_OnRoomCompleteShow"};
inline constexpr Event<> OnBubbleShow{"HOME_OnBubbleShow"};
inline constexpr Event<bool /*wall*/> OnRoomCompleteItemDrop{"HOME_OnRoomCompleteItemDrop"};
inline constexpr Event<> OnRoomCompleteFlashLight{"HOME_OnRoomCompleteFlashLight"};
inline constexpr Event<int /*roomId*/> OnCompleteRoom{"HOME_ONCOMPLETEROOM"};
inline constexpr Event<int /*roomId*/, int /*nodeId*/, int /*furnitureId*/> OnDecoItemChange{"HOME_ONDECOITEMCHANGE"};
// This text has no HOME_ or UI_ prefix, unlike its neighbours.
inline constexpr Event<> OnHomeUIInitOver{"ON_ROOM_UI_INIT_OVER"};
// The space at the end is part of the text.
inline constexpr Event<int /*nodeId*/> BuyDecoItemSuccess{"BUY_DECO_ITEM_Success "};
inline constexpr Event<> OnBluePrintShow{"HOME_OnBluePrintShow"};
inline constexpr Event<> OnBluePrintShowOver{"HOME_OnBluePrintShowOver"};
inline constexpr Event<> OnStartRoomCapture{"HOME_ONSTARTROOMCAPTURE"};
inline constexpr Event<> OnOverRoomCapture{"HOME_ONOVERROOMCAPTURE"};
inline constexpr Event<bool /*first*/> IsFirstDecoItem{"HOME_DECO_ITEM_First"};
inline constexpr Event<> OnDecorBackToMainUIState{"HOME_OnDecorBackToMainUIState"};
inline constexpr Event<> OnDecorShowSelectPanel{"HOME_OnDecorShowSelectPanel"};
inline constexpr Event<> OnDialogueEnter{"DIALOGUE_ONDIALOGUEENTER"};
// The chapter comes first, then the line; the events for entering and leaving a dialogue carry
// neither.
inline constexpr Event<int /*chapter*/, int /*line*/> OnDialogueContext{"DIALOGUE_ONDIALOGUECONTEXT"};
inline constexpr Event<> OnDialogueExit{"DIALOGUE_ONDIALOGUEEXIT"};
inline constexpr Event<> OnMainUIHide{"UI_ONMAINUIHIDE"};
inline constexpr Event<> OnMainUIShow{"UI_ONMAINUISHOW"};
inline constexpr Event<> OnMainUIOpen{"UI_OnMainUIOpen"};

}  // namespace larkmoor::Events
