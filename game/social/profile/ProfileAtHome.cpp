// The player's profile on the home screen, in the settings and in the debug menu.
#include "game/config/RavadIvodConfigManager.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/HomeHooks.h"
#include "game/social/profile/ProfileWindows.h"
#include "game/social/profile/UserProfileModel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

UserProfileModel& Profile() { return UserProfileModel::Instance(); }

// TryUnlockPortraitModel does the unlocking as well as the test, and returns true just for the
// call that unlocks. The window therefore follows that one time.
Routine ProfileUnlockCheck() {
  if (Profile().TryUnlockPortraitModel())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(ProfileWindows::Unlock));
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.ProfileUnlockCheck", ProfileUnlockCheck);
// TryUnlockPortrait opens its reward box itself, so the check only has to pass on whether it did.
REGISTER(HomeCheck, "WorldCheckModel.PortraitUnlockCheck",
         [] { return WorldCheckModel::ShownIf(Profile().TryUnlockPortrait()); });
// Gives null until the profile is unlocked, even if the save already names a portrait.
FILL_HOOK(HomeHooks::PlayerPortrait,
          [] { return Profile().IsProfileUnlocked() ? Profile().GetCurPortraitSprite() : nullptr; });
REGISTER(LoadingStep, "the profile", [] { Profile().Init(); });

// Skips the level requirement and the analytics event, and doesn't open the unlock window.
REGISTER(DebugCfg, DebugTab::UserProfile, "解锁用户信息功能", "unlock profile", "", [](DebugCall& call) {
  Profile().DebugUnlockPortraitModel();
  call.CloseMenu();
});
REGISTER(DebugCfg, DebugTab::UserProfile, "解锁指定的头像id", "unlock portrait", "portrait", [](DebugCall& call) {
  if (!RavadIvodConfigManager::Instance().UserPortraitList.Find(call.Int(1))) call.Refuse("输入了错误的ID");
  Profile().UnlockPortrait(call.Int(1));
  call.CloseMenu();
});
// Plays the window alone; the save stays as it is.
REGISTER(DebugCfg, DebugTab::UserProfile, "显示解锁用户动画", "show profile unlock", "", [](DebugCall& call) {
  UIManager::Instance().OpenWindow(ProfileWindows::Unlock);
  call.CloseMenu();
});

}  // namespace larkmoor
