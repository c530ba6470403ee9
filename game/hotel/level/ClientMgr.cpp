/*
 * Keeps track of which level and map the player is at, builds the map's scene, and pays for levels
 * that were won. CurLevelId is what most of it turns on: OnWake takes it from the save, EnterMap
 * from the chosen map, and PassLevel moves it on after storing progress. PassLevel needs a living
 * LevelCollection and UpgradeModel, while QuitLevel clears the level before it changes the scene
 * to the home. Other modules ask for the current world and level through the hooks filled here.
 */
#include "game/hotel/level/ClientMgr.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/OpenConditions.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/HotelKeepWinModel.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/HotelMapTimeRewardModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Invite.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/store/StoreModel.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

// Whoever has invited this player is thanked after the third level; it is tried after each until the server has heard.
void ReportInviteFinished() {
  if (HotelSave().isSentBeInvited ||
      !HotelUtils::IsPassLevel(HotelConfigManager::Instance().Global().InviteRewardLevel))
    return;
  CInviteFinished request;
  request.InviteCode = CommonSave().inviteCode;
  APIManager::Instance().Send(
      request, [](const SInviteFinished&) { HotelSave().isSentBeInvited = true; },
      [](const ApiError& error) { Log::Info("the inviter couldn't be thanked: " + error.Text()); });
}

}  // namespace

void ClientMgr::OnWake() {
  // A save whose highest level lies below the first one still starts at the first.
  CurLevelId = std::max(HotelConst::MinLevelId, MaxLevel());
  EnterGameTimeStamp = CommonUtils::GetTimeStampSeconds();

  EventDispatcher& bus = EventDispatcher::Instance();
  const auto arrived = [] {
    // Both events of a scene change come here, and they may also come on the way into a level;
    // only in the home do the checks start again.
    if (SceneFsm::IsInHome()) WorldCheckModel::Instance().RestartCheck();
  };
  // What is left of the checks for another room says nothing of this one.
  bus.AddEventListener(Events::OnEnterRoom, this, [] { WorldCheckModel::Instance().StopCheck(); });
  bus.AddEventListener(Events::OnTransSceneEffectStartOpen, this, arrived);
  bus.AddEventListener(Events::OnNeedCheckTransSceneEnd, this, arrived);
  bus.AddEventListener(Events::OnHomeUIInitOver, this, [this] {
    // The exchange lets this happen once after each login; later openings of the home's UI find
    // the flag down.
    if (std::exchange(LoginIntoGame, false)) WorldCheckModel::Instance().RestartCheck();
  });
}

// Holds the home's checks from the moment a level is about to start until it has been left.
REGISTER(HomeCheckPause, [] { return ClientMgr::Instance().IsInTheGame || ClientMgr::Instance().IsStartPlay; });

void ClientMgr::OnPause(bool paused) {
  // Before the client is set up, neither advertisements nor a level are touched.
  if (!SceneFsm::Instance().ClientInited) return;
  if (!paused) {
    AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_Background);
    return;
  }
  AdLogicManager::Instance().RecordBackgroundTime();
  // Leaving the app in the middle of a level interrupts it, so that it doesn't run on unseen.
  if (IsInTheGame && RavadIvodUIController) RavadIvodUIController->Interrupt(false);
}

// --- Where the player is

const HotelWorldMapConfig& ClientMgr::CurMap() const {
  // Callers get a reference, so an unknown map needs something that outlives the call: one empty
  // config shared by all of them.
  static const HotelWorldMapConfig None;
  const auto* map = HotelConfigManager::Instance().GetMapConfig(CurMapId());
  return map ? *map : None;
}

bool ClientMgr::IsInActivityMap() const { return HotelMapModel::Instance().IsActivityMap(CurMapId()); }
ActivityMapType ClientMgr::CurActivityMapType() const {
  return HotelMapModel::Instance().GetActivityMapType(CurMapId());
}
int ClientMgr::MaxWorldID() const {
  return CommonUtils::GetWorldIdByLevelId(HotelMapModel::Instance().GetLatestLevelId());
}
int ClientMgr::MaxLevel() const { return HotelSave().maxLevel; }
int ClientMgr::LastFightLevelId() const { return HotelSave().lastLevel; }
bool ClientMgr::ShouldShowLevelReward() const { return HotelSave().shouldShowLevelReward; }
void ClientMgr::SetShouldShowLevelReward(bool show) { HotelSave().shouldShowLevelReward = show; }

// Each hook asks the instance when it is called, so the answer follows the player from map to map.
FILL_HOOK(WalletHooks::CurrentWorld, [] { return ClientMgr::Instance().CurWorldId(); });
FILL_HOOK(WalletHooks::LatestWorld, [] { return ClientMgr::Instance().MaxWorldID(); });
FILL_HOOK(OpenConditions::NextLevelId, [] { return ClientMgr::Instance().CurLevelId; });

// --- The map's scene

void ClientMgr::EnterMap(int mapId) {
  // An id without a config leads to the map of the first level.
  if (!HotelConfigManager::Instance().GetMapConfig(mapId))
    mapId = CommonUtils::GetMapIdByLevelId(HotelConst::MinLevelId);
  HotelMapModel& maps = HotelMapModel::Instance();
  maps.GetStorageByMapID(mapId);
  // Set before PrepareMap, so that the level is already the one of the map being entered.
  CurLevelId = maps.GetLatestLevelByMap(mapId);
  if (CurLevel() == 1) HotelBI::SendGameEvent(HotelEventType::GameEventGoNewchapter, {mapId});
  // The winning streak is set only when the scene stands; without it the level number has changed,
  // but nothing more is done.
  if (PrepareMap()) HotelKeepWinModel::SetKeepWin(CurLevelId);
}

bool ClientMgr::PrepareMap() {
  // A scene already built for this map is used again. DisposeModel sets builtMapId_ to 0 to force
  // a new one.
  if (MapBaseController && builtMapId_ == CurMapId()) return true;
  if (MapBaseController) MapBaseController->CloseWindowWithinUIMgr();
  // Both the map's config set and its scene must be there before a window is opened; callers learn
  // of a lack by false.
  if (!HotelConfigManager::Instance().GetMapConfigSet(CurMapId()) || !LevelResVisiter::HasMapScene(CurMapId()))
    return false;
  MapBaseController = UIManager::Instance().OpenMap<HotelMapBaseController>(CurMap().MapFilePath, UIWindowType::Fixed);
  if (!MapBaseController) return false;
  MapBaseController->Init(CurMap(), false);
  MapBaseController->CloseWindowWithinUIMgr(false);
  // Noted only after Init, so an opening that failed isn't taken for a finished scene and is tried
  // again at the next call.
  builtMapId_ = CurMapId();
  return true;
}

void ClientMgr::DisposeModel() {
  IsInTheGame = false;
  builtMapId_ = 0;
  SceneObject::Destroy(LevelCollection);
  SceneObject::Destroy(UpgradeModel);
  SceneObject::Destroy(MapTimeRewardModel);
}

// --- Levels

int ClientMgr::CalMoney() const {
  // Without a level there is nothing to pay, so this may be asked at any time.
  if (!LevelCollection || !LevelCollection->HotelLevelConfig) return 0;
  const HotelLevelCollection& level = *LevelCollection;
  const HotelWorldMapConfig& map = CurMap();
  int coins = level.Money;
  // Likes, smiles, matched rooms and VIP guests pay by the piece, and only where the level has
  // that feature switched on.
  if (level.IsEnableLike) coins += level.LikeCount * map.LikeMultiplier;
  if (level.IsEnableSmile) coins += level.SatisfactionCount * map.SmileMultiplier;
  if (level.IsEnableMatchRoom) coins += level.MathRoomCount * map.RoomMultiplier;
  if (level.IsEnableVipGuest) coins += level.VipGuestCheckCount * map.VIPMultiplier;
  // These three pay a fixed sum once for a level that has the condition, however many guests or
  // items there were.
  if (level.HasFailCondition(eFaildConditionType::MissGuest)) coins += map.GuestMultiplier;
  if (level.HasFailCondition(eFaildConditionType::Drop)) coins += map.ItemMultiplier;
  if (level.HasFailCondition(eFaildConditionType::MissOrder)) coins += map.OrderMultiplier;
  // Any LevelType but 0 doubles the whole sum, extras included: 100 coins, 5 likes at 2 and 20 for
  // the Drop condition make 130, and so 260.
  return level.HotelLevelConfig->LevelType ? coins * 2 : coins;
}

void ClientMgr::PassLevel() {
  const int played = LevelCollection->HotelLevelConfig->LevelId;
  // Guards against paying twice. After level 7 has been won and 8 stored as the latest, a second
  // call finds CurLevelId at 8, which is 7 + 1, and stops before anything is added.
  if (CurLevelId == played + 1) return Log::Error(Format("level {0} has been paid already", played));
  // Worked out before progress is stored, while CurMap() still answers for the level that was
  // played.
  const int coins = CalMoney();
  HotelMapModel::Instance().StorageLevelId(CurMapId(), played + 1);
  CurLevelId = HotelMapModel::Instance().GetLatestLevelByMap(CurMapId());
  // The index counts within the map, so this is true for the map's last level.
  if (CommonUtils::GetLevelIndex(played) == CurMap().LevelCount) HotelMapModel::Instance().MarkPassAllNomalLevel = true;
  // Activity maps keep their progress to themselves. On the others the maximum keeps the highest
  // level from falling when an earlier one is played.
  if (!IsInActivityMap()) HotelSave().maxLevel = std::max(MaxLevel(), CurLevelId);
  HotelCoinModel::Instance().AddCoin(coins, BiEventBellcrest::ItemChangeReason::PassLevel);
  HotelKeepWinModel::SetKeepWin(CurLevelId);
  UpgradeModel->CheckUpgradeRecommendUpgradeID();
  // Sent after coins and progress are in place, so listeners read the new state; the number is
  // that of the next level, not of the one just won.
  EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_PASS, CurLevelId);
  LevelCollection->SendLevelInfoBI();
  ReportInviteFinished();
}

void ClientMgr::ClearLevel() {
  // Comes before CleanLevel, because ending a lesson still resumes the level and puts its scene
  // back. With true, the lessons begun in this level will be given again.
  RavadIvodGuideManager::Instance().RollBack(true);
  if (LevelCollection) LevelCollection->CleanLevel();
}

void ClientMgr::QuitLevel() {
  // Lowered first, for HomeCheckPause reads both: left up, they would hold back the checks that
  // start on arrival in the home.
  IsInTheGame = IsStartPlay = false;
  LevelEvents::Quit();
  StoreModel::Instance().RequestActivityInfosFromServer();
  ClearLevel();
  using Cover = CutSceneCtrl::CutSceneType;
  // The cover follows the map that is being left: Sakura has its own, all others go to black.
  SceneFsm::Instance().ChangeSceneWithEffect(
      SceneType::Home, {}, {}, {SceneType::Home, true},
      CurActivityMapType() == ActivityMapType::Sakura ? Cover::Sakura : Cover::Black);
  EventDispatcher::DispatchEvent(Events::HotelLevelQuit);
  AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_ReturnChooseScene);
}

// --- The home

void ClientMgr::BeforeEnterHome() {
  // Raised before the change of scene, so that it is up when the home's UI reports that it is
  // ready.
  LoginIntoGame = true;
  SceneFsm::Instance().GoOnTo(SceneType::Loading, {SceneType::Home});
}

// The user's group decides these two flags; they are written straight into the instance whenever
// the hook is called.
FILL_HOOK(UserGroupModel::SetLevelFlags, [](bool dynamicDifficulty, bool orderAccelerate) {
  ClientMgr::Instance().IsDynamicDifficultyEnabled = dynamicDifficulty;
  ClientMgr::Instance().IsLevelOrderAccelerate = orderAccelerate;
});

}  // namespace larkmoor
