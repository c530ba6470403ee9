#include "game/social/profile/UserProfileModel.h"

#include "engine/ui/InputField.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/AdEvents.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/social/profile/ProfileWindows.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;
using enum UserProfileModel::NameFault;

namespace {

struct Somebody : Program {
  UserProfileModel& profile = UserProfileModel::Instance();
  Somebody() {
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
    profile.Init();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Somebody, "a profile opens once, with the free portraits, and play earns others") {
  constexpr int Videos = 14, Needed = 15;
  const int gate = HotelConfigManager::Instance().Global().PortraitUnlockLevel;
  HomeSave().unlockNodeCount = gate - 1;
  CHECK_FALSE(profile.TryUnlockPortraitModel());
  HomeSave().unlockNodeCount = gate;
  CHECK(profile.TryUnlockPortraitModel());
  CHECK_FALSE(profile.TryUnlockPortraitModel());
  CHECK(profile.GetCurPortraitId() == 1);
  CHECK(HotelSave().gameProfileData.unlockIconMap.Count() == 4);

  for (int i = 0; i < Needed; ++i) {
    profile.TryUnlockPortrait();
    CHECK_FALSE(profile.IsPortraitUnlocked(Videos));
    EventDispatcher::DispatchEvent(Events::WatchRewardVideo);
    Run(0.05f);
  }
  CHECK(profile.TryUnlockPortrait());
  CHECK(profile.IsPortraitUnlocked(Videos));
  CHECK_FALSE(profile.TryUnlockPortrait());
}

TEST_CASE_FIXTURE(Somebody, "one name stands everywhere, and it has to fit there") {
  const auto renaming = [] {
    const auto field =
        UIManager::Instance().OpenWindow(ProfileWindows::ChangeName)->Find<InputField>("Root/InputField");
    const std::string text = field->GetText();
    UIManager::Instance().CloseWindow(ProfileWindows::ChangeName);
    return text;
  };
  CHECK_FALSE(UserProfileModel::GetNickName().empty());
  CHECK(renaming().empty());
  CommonSave().facebookName = "Tilda in the Club";
  CHECK(renaming().empty());
  CommonSave().facebookName = "Tilda";
  CHECK(UserProfileModel::GetNickName() == "Tilda");
  CHECK(renaming() == "Tilda");
  HotelSave().rankListShareData.name = "Ann";
  CHECK(UserProfileModel::GetNickName() == "Ann");
  profile.SetNickName("Bea");
  CHECK(UserProfileModel::GetNickName() == "Bea");
  const std::pair<const char*, UserProfileModel::NameFault> cases[] = {
      {"", Length}, {"twelve chars", None}, {"thirteen char", Length}, {"云雀云雀云", None}, {"云雀云雀云雀", Length}};
  for (const auto& [name, fault] : cases) CHECK_MESSAGE(UserProfileModel::FaultOf(name) == fault, name);

  const auto window = UIManager::Instance().OpenWindow(ProfileWindows::ChangeName);
  const auto field = window->Find<InputField>("Root/InputField");
  field->SetText("\u202e\u200bLéa 雀\ufeff");
  CHECK(field->GetText() == "Léa 雀");
}
