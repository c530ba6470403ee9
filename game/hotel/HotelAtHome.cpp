// What the hotel's levels, upgrades and good name leave for the home screen.
#include "engine/ui/Image.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/core/HotelConst.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUnlockModel.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/rewards/boxes/RewardBoxQueue.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr char LevelRewardWindow[] = "VexloUI/MainUI/LevelProgressMask";
constexpr int RoomOfReputation = 2;

Ref<UIWindow> Open(std::string_view path, const OpenArgs& args = {}) {
  return UIManager::Instance().OpenWindow(path, UIWindowType::Fixed, args);
}

// The saved flag falls only at the end, so a game that is quit before the claim makes up for it at its next start.
Routine LevelRewardCheck() {
  ClientMgr& hotel = ClientMgr::Instance();
  if (!hotel.ShouldShowLevelReward()) co_return;
  if (const auto hud = UIMainGroupController::Instance()) hud->SetAllUIToOut();
  co_await WorldCheckModel::Show(Open(LevelRewardWindow));
  hotel.SetShouldShowLevelReward(false);
  co_await Until{[] { return !RewardBoxQueue::Instance().IsBusy(); }};
  UIMainGroupController::TryAnimShow();
}

// The flag stays for as long as the window does, so that Play reports a retry.
Routine RetryPlayCheck() {
  bool& retry = GameStaticMemberManager::Instance().IsRetryUINow;
  if (!retry) co_return;
  const auto window = LevelObjWindow::TryOpen(UIWindowType::Fixed);
  retry = bool(window);
  co_await WorldCheckModel::Show(window);
}

Routine RetryUpgradeCheck() {
  if (std::exchange(GameStaticMemberManager::Instance().IsFailUpgrade, false))
    co_await WorldCheckModel::Show(Open(UINameConst::UpgradeUI));
}

Routine CheckUpgrade() {
  const auto upgrades = ClientMgr::Instance().UpgradeModel;
  if (!upgrades || !std::exchange(upgrades->NeedRecommend, false)) co_return;
  upgrades->CanShowArrive = true;
  co_await WorldCheckModel::Show(Open(UINameConst::UpgradeUI));
}

Routine CheckUpgradeReward() {
  const auto upgrades = ClientMgr::Instance().UpgradeModel;
  return WorldCheckModel::ShownIf(upgrades && upgrades->CheckAndOpen());
}

Routine SetCanShowArrive() {
  if (const auto upgrades = ClientMgr::Instance().UpgradeModel) upgrades->CanShowArrive = true;
  co_return;
}

Routine ReputationUnlockCheck() {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  return WorldCheckModel::ShownIf(room && room->Id() == RoomOfReputation &&
                                  HotelReputationModel::Instance().OnUnlockReputationCheck());
}

// A finished room gives one star. What it has earned beyond that, then or by restyling, follows one at each homecoming.
Routine ReputationStarCheck() {
  HotelReputationModel& reputation = HotelReputationModel::Instance();
  const Room* room = RoomManager::Instance().CurrentInRoom();
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    const bool underWay = room && room->MapId() == map.MapId && !room->IsComplete();
    if (underWay || !reputation.IsUnlockReputation() || !reputation.IsStarDue(map.MapId)) continue;
    reputation.RefreshWhenQuiet(map.MapId);
    return WorldCheckModel::ShownIf(true);
  }
  return WorldCheckModel::ShownIf(false);
}

// The very first level is played for a place in the room, which leads to it.
bool HasWonLevel() { return ClientMgr::Instance().CurLevelId > HotelConst::MinLevelId; }

// Levels of an earlier hotel don't count for an event: the list of rooms then shows the way.
void ShowWhatWaits(SceneObject& button) {
  const ClientMgr& hotel = ClientMgr::Instance();
  const SpritePtr wanted = WantedFromLevels();
  button.Need("Root/BoxMark")->SetActive(hotel.AnyUpgradeToDisplay);
  button.Need("Root/LevelRushIcon")
      ->SetActive(wanted && HotelMapModel::Instance().GetLatestLevelId() == hotel.CurLevelId);
  button.Find<Image>("Root/LevelRushIcon/Image")->sprite = wanted;
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.LevelRewardCheck", LevelRewardCheck);
REGISTER(HomeCheck, "WorldCheckModel.RetryPlayCheck", RetryPlayCheck);
REGISTER(HomeCheck, "WorldCheckModel.RetryUpgradeCheck", RetryUpgradeCheck);
REGISTER(HomeCheck, "WorldCheckModel.CheckUpgrade", CheckUpgrade);
REGISTER(HomeCheck, "WorldCheckModel.CheckUpgradeReward", CheckUpgradeReward);
REGISTER(HomeCheck, "WorldCheckModel.SetCanShowArrive", SetCanShowArrive);
REGISTER(HomeCheck, "WorldCheckModel.ReputationUnlockCheck", ReputationUnlockCheck);
REGISTER(HomeCheck, "WorldCheckModel.ReputationStarCheck", ReputationStarCheck);

REGISTER(
    HudEntry, .name = "BtnUpgrade", .side = HudSide::Bottom, .order = 10, .icon = "icons/hammer",
    .label = "UI_hud_upgrade", .homeOnly = true, .shown = HotelUnlockModel::IsUpgradeUnlock,
    .window = UINameConst::UpgradeUI, .tap = [] { Open(UINameConst::UpgradeUI); });

REGISTER(
    HudEntry, .name = "BtnGuests", .side = HudSide::Bottom, .order = 11, .icon = "icons/bell", .label = "UI_hud_guests",
    .homeOnly = true, .shown = HasWonLevel, .tap = [] { LevelObjWindow::TryOpen(); },
    .look = "VexloUI/MainUI/Hud/Guests", .refresh = ShowWhatWaits);

}  // namespace larkmoor
