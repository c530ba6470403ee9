#include "engine/assets/Template.h"
#include "engine/ui/Text.h"
#include "game/home/settings/LanguageModel.h"
#include "game/home/settings/SettingsWindows.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A tap marks a language; only OK changes to it.
class ChooseLanguageController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &ChooseLanguageController::Cancel}, {}, false);
    BindClick("Root/OKtButton", {this, &ChooseLanguageController::OnClickOk});
    for (const Language& language : LanguageModel::GetCfg()) {
      if (!language.IsEnabled) continue;
      const auto cell = Build("VexloUI/Setting/Language", cells_.Get());
      cell->SetName(std::string(language.LKey));
      PartOf<Text>(*cell, "Text")->SetText(std::string(language.DisStr));
      BindClick(cell, [this, locale = language.LKey] { Mark(locale); });
    }
  }
  void OnOpenWindow(const OpenArgs&) override { Mark(LanguageModel::GetLocale()); }
  void OnAndroidBackDown() override { Cancel(); }

  void Mark(std::string_view locale) {
    marked_ = locale;
    for (const auto& cell : cells_->Children()) cell->Need("Image")->SetActive(cell->Name() == locale);
  }

  void OnClickOk() {
    Leave();
    LanguageModel::ChangeTo(std::string(marked_));  // a copy: this window goes with all the others
  }

  void Cancel() {
    AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
    Leave();
  }

  TransformBind<SceneObject> cells_{this, "Root/Content"};
  std::string marked_;
};
REGISTER_WINDOW(ChooseLanguageController, SettingsWindows::ChooseLanguage);

}  // namespace larkmoor
