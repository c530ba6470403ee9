#include "engine/app/Script.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Does in the running game what scripts can: "item 601 3", "clock 3600", "go Merge blur".
class DebugUiController : public UIWindow {
 public:
  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &DebugUiController::Leave});
    BindClick("Root/Do", {this, &DebugUiController::Do});
  }
  void OnAndroidBackDown() override { Leave(); }

 private:
  void Do() {
    std::string answer = "Done";
    try {
      Script::Do(command_->GetText());
      command_->SetText("");
    } catch (const std::exception& failure) {
      answer = failure.what();
    }
    answer_->SetText(answer);
  }

  TransformBind<InputField> command_{this, "Root/Command"};
  TransformBind<Text> answer_{this, "Root/Answer"};
};
REGISTER_WINDOW(DebugUiController, "RovudED/DebugUi");

}  // namespace larkmoor
