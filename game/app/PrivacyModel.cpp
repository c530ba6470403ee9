#include "game/app/PrivacyModel.h"

#include "engine/app/App.h"
#include "engine/platform/Preferences.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Window[] = "PrivacyPolicy/PrivacyPolicy";

StorageHotel& Hotel() { return StorageManager::Instance().GetStorage<StorageHotel>(); }

}  // namespace

// The device remembers it as well as the save: either may be replaced.
bool PrivacyModel::ShouldShowPrivacy() {
  const Options& options = App::Current().options;
  const bool nobodyThere = options.headless && !options.askConsent;
  return !nobodyThere && !Hotel().privacy_agreed && !Preferences::Shared().Has("GDPR");
}

void PrivacyModel::TryToShowPrivacy() {
  if (!ShouldShowPrivacy() || UIManager::Instance().IsWindowOpen(Window)) return;
  UIManager::Instance().OpenWindow(Window, UIWindowType::PopupTip, {}, UIWindowLayer::Dialog);
}

void PrivacyModel::SetPrivacyAgreed() {
  Preferences::Shared().SetInt("GDPR", 1);
  Hotel().privacy_agreed = true;
}

}  // namespace larkmoor
