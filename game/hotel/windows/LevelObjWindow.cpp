/*
 * Shows the current level's goal, price and reward progress, collects the chosen boosters, and
 * starts the level. Opening stores the level's id first, because filling the window and offering
 * the guides both read it. Play either restarts the level in the scene that is already there or
 * changes to the level scene, and hands over the boosters in both cases. Closing by the button
 * instead leads back to the home HUD or tells the activity that opened the window. The retry flag
 * is shared with the rest of the game and is cleared whenever the window closes.
 */
#include "game/hotel/windows/LevelObjWindow.h"

#include "engine/ui/Text.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/LiveEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/HotelLevelObjectiveItemController.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/hotel/windows/LevelRewardProgressComponent.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/HomeHud.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

using Slot = HotelLevelObjectiveItemController;
constexpr char Goals[] = "Root/LevelGroup/ObjectivesGroup/Objectives";
constexpr double SecondsToOpen = 0.25;
constexpr float BoxTipHeight = 30;

}  // namespace

REGISTER_WINDOW(LevelObjWindow, UINameConst::LevelObjUI);

Ref<LevelObjWindow> LevelObjWindow::TryOpen(UIWindowType type) {
  return UIManager::Instance().OpenWindow<LevelObjWindow>(UINameConst::LevelObjUI, type);
}

void LevelObjWindow::PrivateAwake() {
  BindClick(play_.Get(), {this, &LevelObjWindow::OnClickPlay});
  BindClick("Root/BGGroup/CloseButton", {this, &LevelObjWindow::OnClickClose});
  BindClick("Root/LevelGroup/BoxMark", {this, [this] {
                                          TipBoxController::ShowTip("UI_level_news", GetItem("Root/LevelGroup/BoxMark"),
                                                                    0, BoxTipHeight);
                                        }});
  GetItem("EventGroup")->Add<UIScheduleGroup>()->Init(UIScheduleSource::LevelStart);
}

void LevelObjWindow::OnOpenWindow(const OpenArgs& args) {
  const int levelId = ClientMgr::Instance().CurLevelId;
  // The new id is stored and the old one compared in one go. Opening again for the same level
  // changes nothing: the arguments aren't read, and the guides aren't scheduled twice. The first
  // opening gets through because the id starts at 0.
  if (std::exchange(levelId_, levelId) == levelId) return;
  backToHome_ = args.Get<bool>(0, true);
  HomeHud::StepAside();
  Fill();
  After(SecondsToOpen, [this] { OfferGuides(); });
}

void LevelObjWindow::Fill() {
  const ClientMgr& hotel = ClientMgr::Instance();
  const HotelLevelConfig* row = HotelConfigManager::Instance().GetHotelLevelConfigById(levelId_);
  // A level without a config row counts as an ordinary one. On an activity map a hard level keeps
  // the ordinary background and only its button differs, because the map has a look of its own.
  const bool hard = row && row->LevelType, hardGround = hard && !hotel.IsInActivityMap();
  play_->Need("PlayButton")->SetActive(!hard);
  play_->Need("HardPlayButton")->SetActive(hard);
  const bool endless = HotelEnergyModel::Instance().IsEnergyUnlimited();
  // Both buttons get the price, the hidden one too, so it doesn't matter here which of them is on.
  for (const auto& button : play_->Children())
    button->Find<Text>("Price")->SetText(endless ? "<sprite=rewards/endless>" : "1");
  GetItem("Root/BGGroup/Title")->SetActive(!hardGround);
  GetItem("Root/HardBGGroup")->SetActive(hardGround);
  for (const char* title : {"Root/BGGroup/Title", "Root/HardBGGroup/Title"})
    GetItem<Text>(title)->SetText(Localized("UI_level_level", hotel.CurLevel()));
  DressForSeason(*this);

  const LevelGoals goals = LevelGoals::Of(levelId_);
  GetItem<GoalRows>(Goals)->ShowTask(goals);
  GetItem<Text>("Root/LevelGroup/ObjectivesGroup/Task")->SetText(goals.Task());
  GetItem("Root/LevelGroup/BoxMark")->SetActive(hotel.AnyUpgradeToDisplay);

  const auto progress = GetItem<LevelRewardProgressComponent>("Root/LevelProgress");
  // Activity maps have no chapter bar, so the component is hidden before anything is refreshed.
  if (hotel.IsInActivityMap()) return progress->Hide();
  progress->RefreshAll();
  progress->PlayAppearAnima();
}

void LevelObjWindow::OfferGuides() {
  using enum HotelWorldGuideStepEnum;
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  // A guide that was already under way is taken up before new ones are checked for this level.
  guides.CheckContinue();
  for (const auto step : {DropFoodCondition, MissGuestCondition, MissOrderCondition, UseBooster602, UseBooster603})
    guides.CheckGuide(step, levelId_, false);
}

// Gives an empty reference if no slot holds the item, so callers must test the result.
Ref<Slot> LevelObjWindow::Booster(int itemId) const {
  for (const auto& slot : Object().GetAll<Slot>(true)) {
    if (slot->itemId == itemId) return slot;
  }
  return {};
}

// The list follows the order of the slots in the window and is empty if none is selected, which is
// a valid way to start.
std::vector<int> LevelObjWindow::ChosenBoosters() const {
  std::vector<int> chosen;
  for (const auto& slot : Object().GetAll<Slot>(true)) {
    if (slot->IsSelect()) chosen.push_back(slot->itemId);
  }
  return chosen;
}

void LevelObjWindow::OnClickPlay() {
  // Leave below begins the closing, so a second tap during it can't enter the level twice.
  if (IsClosing()) return;
  // Without energy the refill window opens and this one stays, so the player can tap Play again
  // afterwards.
  if (HotelEnergyModel& energy = HotelEnergyModel::Instance(); energy.IsEnergyEmpty()) {
    energy.ShowRefillEnergyUI();
    return LarkmoorBiManager::SendGameEvent(GameEventLackEnergyPop, {{"type", "auto"}});
  }
  ClientMgr& hotel = ClientMgr::Instance();
  // Read into a local before Leave, since OnCloseWindow clears the flag.
  const bool retry = GameStaticMemberManager::Instance().IsRetryUINow;
  GameBIManager::Instance().EnterLevel(hotel.CurLevelId, retry);
  // A retry in the level scene needs no change of scene: the old level is cleared first, then the
  // same collection starts anew. A retry from elsewhere takes the other branch like a first try.
  if (retry && SceneFsm::Instance().GetCurrSceneType() == SceneType::RavadIvod) {
    hotel.IsInTheGame = false;
    hotel.ClearLevel();
    hotel.LevelCollection->Start(ChosenBoosters());
  } else {
    // Listeners hear of the start while the old scene is still there.
    EventDispatcher::DispatchEvent(Events::OnStartLevelBeforeTransScene);
    hotel.IsStartPlay = true;
    SceneFsm::Instance().ChangeSceneWithEffect(SceneType::RavadIvod, {}, {}, {ChosenBoosters()});
  }
  Leave();
}

void LevelObjWindow::OnClickClose() {
  CloseWindowWithinUIMgrNew(true, true, {this, [this] {
                                           // Runs as the callback of the closing. The flag comes
                                           // from the opening argument and is true if none was
                                           // given.
                                           if (backToHome_) return HomeHud::ComeBack(this);
                                           EventDispatcher::DispatchEvent(Events::OnActivityLevelObjClose);
                                         }});
}

// Cleared on each way out, so the next opening counts as a first try unless the flag is set again.
void LevelObjWindow::OnCloseWindow(bool) { GameStaticMemberManager::Instance().IsRetryUINow = false; }

}  // namespace larkmoor
