#include "game/ui/UIInterface.h"

#include "game/ui/NoticeController.h"

namespace larkmoor {

void UIInterface::ShowMsgBox(PopupInfo info) {
  NoticeController::Ask({.DescString = std::move(info.content),
                         .OKCallback = std::move(info.onButtonOk),
                         .OKButtonText = std::move(info.txtOk),
                         .HasCancelButton = info.showCancel,
                         .CancelCallback = std::move(info.onButtonCancel),
                         .CancelButtonText = std::move(info.txtCancel),
                         .HasCloseButton = info.showClose,
                         .IsLockSystemBack = !info.showClose,
                         .IsHighSortingOrder = true},
                        UIWindowType::PopupTip);
}

}  // namespace larkmoor
