/*
 * Builds the message for an item that the player lacks. Either button leads to onClose. An unknown
 * itemId still gets the box, only without the path of a picture.
 */
#include "game/ui/UIInterface.h"

#include "game/config/ItemTables.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {

void UIInterface::ShowLackResMsgBox(int itemId, const Callback<>& onClose) {
  const HotelItemConfig* item = HotelItemModel::Instance().GetItemConfigByID(itemId);
  ShowMsgBoxWithTexture({.title = "UI_HOME_LACKCOINS_Title",
                         .content = "UI_HOME_LACKCOINS_Content",
                         .txtOk = "UI_HOME_LACKCOINS_BUTTON_StartColoring",
                         .onButtonOk = onClose,
                         .onButtonCancel = onClose,
                         .imgPath = item ? item->Image : ""});
}

}  // namespace larkmoor
