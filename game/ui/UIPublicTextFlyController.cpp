/*
 * Shows short hints as a stack of lines in one window. Global::ShowHint opens the window and hands
 * the text to Popup, which moves the earlier lines up and builds a new one. Each line has its own
 * timer.
 */
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Text.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "Common/TextFly";

// Hints. Each pushes those before it up, and the window goes with the last.
class UIPublicTextFlyController : public UIWindow {
 public:
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  void OnInitWindowProperty(UIWindowProperty& property) override {
    // Hints come and go by themselves, so they don't take the back key.
    property.allowBecomeTopWindow = false;
    property.layer = UIWindowLayer::HighDialog;
  }

  void Popup(std::string_view text) {
    constexpr int MostAtOnce = 4;
    constexpr float Step = 74, Life = 2.6f;
    // The first child is the oldest, as new lines are added behind it.
    if (lines_->ChildCount() == MostAtOnce) lines_->Child(0)->Destroy();
    float height = Step * float(lines_->ChildCount());
    // With two lines there, the older moves to 148 and the newer to 74, which leaves the lowest
    // place to the new one.
    for (const auto& earlier : lines_->Children()) MoveY(earlier, std::exchange(height, height - Step), 0.2f);
    const auto line = Build("Common/TextFly/Line", lines_);
    PartOf<Text>(*line, "TxtType")->SetTerm(std::string(text));
    After(Life, [this, line] {
      SceneObject::Destroy(line);
      // A line added in the meantime keeps the window open until its own time is up.
      if (lines_->ChildCount() == 0) CloseWindowWithinUIMgr();
    });
  }

 private:
  TransformBind<SceneObject> lines_{this, "Lines"};
};

}  // namespace

REGISTER_WINDOW(UIPublicTextFlyController, Path,
                [](UIPublicTextFlyController& hints) { hints.Popup("UI_common_life_full"); });

void Global::ShowHint(std::string_view text) {
  const auto hints = UIManager::Instance().OpenWindow<UIPublicTextFlyController>(Path, UIWindowType::SystemPopupTip);
  if (hints) hints->Popup(text);
}

}  // namespace larkmoor
