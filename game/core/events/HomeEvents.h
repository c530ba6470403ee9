#pragma once
#include "game/core/Event.h"

// The home: its rooms, its screen and its story.
namespace larkmoor::Events {

inline constexpr UnsentEvent GALLERY_GET_REWARDS{"GALLERY_GET_REWARDS"};
inline constexpr UnsentEvent GALLERY_AUTO_GET_REWARDS{"GALLERY_AUTO_GET_REWARDS"};
inline constexpr UnsentEvent OnRoomDecoationRewardComplete{"OnRoomDecoationRewardComplete"};
inline constexpr UnsentEvent OnPreviewRoomItem{"OnPreviewRoomItem"};
inline constexpr UnsentEvent ClickOutSideIntegrationBtn{"ClickOutSideIntegrationBtn"};
inline constexpr UnsentEvent OnEnterRoom{"HOME_ONENTERROOM"};
inline constexpr UnsentEvent OnEnterPostCardRoom{"HOME_ONENTERPOSTCARDROOM"};
inline constexpr UnsentEvent OnChangePostCardRoom{"HOME_ONCHANGEPOSTCARDROOM"};
inline constexpr UnsentEvent OnHomeFsmEnterRoom{"HOME_OnHomeFsmEnterRoom"};
inline constexpr UnsentEvent OnShowBubbleEvent{"UI_OnShowBubbleEvent"};
inline constexpr UnsentEvent ONNodeFirstPurchased{"HOME_ONNodeFirstPurchased"};
inline constexpr UnsentEvent OnRoomNodeComplete{"HOME_ONCOMPLETEROOMNODE"};
inline constexpr UnsentEvent ONNodeFirstPurchasedDialogue{"HOME_ONNODEFIRSTITEMPURCHASEDDIALOGUE"};
inline constexpr UnsentEvent ONBuyNodeSuccess{"HOME_ONBUYNODESUCCESS"};
inline constexpr UnsentEvent ONOpenSelectPanel{"HOME_ONOPENSELECTPANEL"};
inline constexpr UnsentEvent OnSelectComfirm{"HOME_OnSelectComfirm"};
inline constexpr UnsentEvent OnDecoSelectChange{"HOME_OnDecoSelectChange"};
inline constexpr UnsentEvent OnRoomClean{"HOME_OnRoomClean"};
inline constexpr UnsentEvent OnRoomCompleteShow{"HOME_OnRoomCompleteShow"};
inline constexpr UnsentEvent OnBubbleShow{"HOME_OnBubbleShow"};
inline constexpr UnsentEvent OnUpdateSuggestNode{"HOME_OnUpdateSuggestNode"};
inline constexpr UnsentEvent OnRoomCompleteItemDrop{"HOME_OnRoomCompleteItemDrop"};
inline constexpr UnsentEvent OnRoomCompleteFlashLight{"HOME_OnRoomCompleteFlashLight"};
inline constexpr UnsentEvent OnCompleteRoom{"HOME_ONCOMPLETEROOM"};
inline constexpr UnsentEvent OnDecoItemChange{"HOME_ONDECOITEMCHANGE"};
inline constexpr UnsentEvent OnHomeUIInitOver{"ON_ROOM_UI_INIT_OVER"};
inline constexpr UnsentEvent BuyDecoItemSuccess{"BUY_DECO_ITEM_Success "};
inline constexpr UnsentEvent OnBluePrintShow{"HOME_OnBluePrintShow"};
inline constexpr UnsentEvent OnBluePrintShowOver{"HOME_OnBluePrintShowOver"};
inline constexpr UnsentEvent OnStartRoomCapture{"HOME_ONSTARTROOMCAPTURE"};
inline constexpr UnsentEvent OnOverRoomCapture{"HOME_ONOVERROOMCAPTURE"};
inline constexpr UnsentEvent IsFirstDecoItem{"HOME_DECO_ITEM_First"};
inline constexpr UnsentEvent OnDecorBackToMainUIState{"HOME_OnDecorBackToMainUIState"};
inline constexpr UnsentEvent OnDecorShowSelectPanel{"HOME_OnDecorShowSelectPanel"};
inline constexpr UnsentEvent HideBubbleStarBoard{"Home_HIDESTARBOARD"};
inline constexpr UnsentEvent OnDialogueEnter{"DIALOGUE_ONDIALOGUEENTER"};
inline constexpr UnsentEvent OnDialogueContext{"DIALOGUE_ONDIALOGUECONTEXT"};
inline constexpr UnsentEvent OnDialogueExit{"DIALOGUE_ONDIALOGUEEXIT"};
inline constexpr UnsentEvent OnMainUIHide{"UI_ONMAINUIHIDE"};
inline constexpr UnsentEvent OnMainUIShow{"UI_ONMAINUISHOW"};
inline constexpr UnsentEvent OnMainUIOpen{"UI_OnMainUIOpen"};
inline constexpr UnsentEvent BUY_DECO_ITEM{"BUY_DECO_ITEM "};

}  // namespace larkmoor::Events
