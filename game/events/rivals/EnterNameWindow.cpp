#include "game/events/rivals/EnterNameWindow.h"

#include "game/core/TextParse.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/social/profile/UserProfileModel.h"

namespace larkmoor {

void EnterNameWindow::PrivateAwake() {
  field_->allows = Utils::IsVisible;
  field_->onChange.Set(this, [this](const std::string&) { continue_->SetInteractable(!Name().empty()); });
  continue_->SetInteractable(false);
  continue_->onClick.Set(this, &EnterNameWindow::OnContinueBtn);
  field_->onEnter.Set(this, &EnterNameWindow::OnContinueBtn);
}

// The field's limit cuts at whole characters.
std::string EnterNameWindow::Name() const { return std::string(CommonUtils::Trimmed(field_->GetText())); }

void EnterNameWindow::OnContinueBtn() {
  if (Name().empty() || IsClosing()) return;
  HotelSave().rankListShareData.name = Name();
  OnNamed();
  CloseWindowWithinUIMgr();
}

bool HasBoardName() { return !UserProfileModel::OwnName().empty(); }

}  // namespace larkmoor
