#include "game/events/rivals/EnterNameWindow.h"

#include "game/core/TextParse.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

void EnterNameWindow::PrivateAwake() {
  GetItem<Button>("Root/BGGroup/CloseButton")->onClick.Set(this, &UIWindow::Leave);
  field_->allows = Utils::IsVisible;
  field_->onChange.Set(this, [this](const std::string&) { continue_->SetInteractable(!Name().empty()); });
  continue_->SetInteractable(false);
  continue_->onClick.Set(this, &EnterNameWindow::OnContinueBtn);
}

// The field's limit cuts at whole characters.
std::string EnterNameWindow::Name() const { return std::string(CommonUtils::Trimmed(field_->GetText())); }

void EnterNameWindow::OnContinueBtn() {
  HotelSave().rankListShareData.name = Name();
  OnNamed();
  CloseWindowWithinUIMgr();
}

bool HasBoardName() { return !HotelSave().rankListShareData.name->empty(); }

}  // namespace larkmoor
