#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Asks for the name under which the player stands on every board. Its template is made of the piece Rivals/EnterName.
class EnterNameWindow : public UIWindow {
 protected:
  virtual void OnNamed() = 0;  // the name is in the save: what comes next?

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void PrivateAwake() override;
  std::string Name() const;
  void OnContinueBtn();

  TransformBind<InputField> field_{this, "Root/InputField"};
  TransformBind<Button> continue_{this, "Root/ContinueButton"};
};

bool HasBoardName();  // it needn't be asked again

}  // namespace larkmoor
