#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/core/TextParse.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Asks for the name under which the player stands in the cooks' ranking. The field's limit cuts at whole characters.
class MergeClaimEnterNameController : public UIWindow {
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }

  void PrivateAwake() override {
    GetItem<Button>("Root/BGGroup/CloseButton")->onClick.Set(this, &UIWindow::Leave);
    field_->allows = [](char32_t letter) { return letter >= 0x20 && (letter < 0x7f || letter > 0x9f); };
    field_->onChange.Set(this, [this](const std::string&) { continue_->SetInteractable(!Name().empty()); });
    continue_->SetInteractable(false);
    continue_->onClick.Set(this, &MergeClaimEnterNameController::OnContinueBtn);
  }

  std::string Name() const { return std::string(CommonUtils::Trimmed(field_->GetText())); }

  void OnContinueBtn() {
    constexpr char Cooking[] = "EventMarchCooking2022/UIMain";
    HotelSave().rankListShareData.name = Name();
    CloseWindowWithinUIMgr();
    if (WindowClass::Find(Cooking)) UIManager::Instance().OpenWindow(Cooking, UIWindowType::Normal);
  }

  TransformBind<InputField> field_{this, "Root/InputField"};
  TransformBind<Button> continue_{this, "Root/ContinueButton"};
};
REGISTER_WINDOW(MergeClaimEnterNameController, "EventMarchCooking2022/MergeClaimEnterName");

}  // namespace larkmoor
