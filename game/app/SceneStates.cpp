#include "game/app/SceneStates.h"

#include "game/app/LoadingController.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/UIEvents.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/HomeHooks.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/JumpToRoomId.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/StateInHome.h"
#include "game/hotel/PlayerSave.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/bar/UICurrencyGroupController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char HomeMusic[] = "bgm_home";
constexpr char WorldLoading[] = "VexloMaps/WorldCommon/Plane_Loading";

Routine HideLoading() {
  co_await RealSeconds{0.2};  // the next scene shows itself first
  UIManager::Instance().HideLoading();
}

bool Show(std::string_view window, const OpenArgs& args = {}) {
  return bool(UIManager::Instance().OpenWindow(window, UIWindowType::Fixed, args));
}

// It keeps out of the way while the reward of a level waits to be shown.
void ShowHud() {
  if (!SceneFsm::IsInHome()) return;  // the room has arrived behind another scene
  const auto hud = UIMainGroupController::Show();
  if (hud && !ClientMgr::Instance().ShouldShowLevelReward())
    hud->PlayMainUIAnimation(UIMainGroupController::AnimateType::show);
}

void BackHome() { SceneFsm::Instance().GoOnTo(SceneType::Home, {true}); }

}  // namespace

void SceneFsmLogin::Enter(const OpenArgs&) {
  // Another save may come: what still waits to be shown belongs to the one before.
  EventDispatcher::Instance().DispatchEventImmediately(Events::OnResetUI);
  ClientMgr::Instance().DisposeModel();
  UIManager::Instance().OpenWindow("RovudED/Login", UIWindowType::Fixed);
}

void SceneFsmLogin::Exit() { UIManager::Instance().ClearAllWindows(); }

void SceneFsmLoading::Enter(const OpenArgs&) {
  hiding_.Stop();
  WorldCheckModel::Instance().StopCheck();  // a check would take the end of its window for the player's answer
  UIManager::Instance().ShowLoading();
  AudioManager::Instance().PlayBGM(HomeMusic, true);
  // One that is still at work would go where it was sent.
  if (const auto earlier = World::Current().FindAny<LoadingController>()) earlier->Object().Destroy();
  World::Current().scenes.Load("LoadingScene");
}

void SceneFsmLoading::Exit() { hiding_ = World::Current().Start(HideLoading()); }

void SceneFsmHome::Enter(const OpenArgs& args) {
  ClientMgr& hotel = ClientMgr::Instance();
  HotelMapModel& maps = HotelMapModel::Instance();
  hotel.IsStartPlay = false;
  if (args.IsTrue(1) && HomeHooks::EnterRoomOfMap(maps.GetActivityMapType(hotel.CurMapId()))) return;

  RoomManager& rooms = RoomManager::Instance();
  const Room* room = rooms.GetRoom(JumpToRoomId());
  if (!room) return;
  PlayerSave::TryFixErrorMaxLevel();
  const int latest = maps.GetLatestLevelId();
  const int levelId = maps.IsUnlock(room->MapId()) ? maps.GetLatestLevelByMap(room->MapId()) : latest;
  if (const int mapId = CommonUtils::GetMapIdByLevelId(levelId); mapId != hotel.CurMapId()) hotel.EnterMap(mapId);
  hotel.CurLevelId = levelId;
  hotel.PrepareMap();  // the home shows the upgrades of its hotel, too
  if (room != rooms.CurrentInRoom()) return rooms.EnterRoom(room->Id(), [] { ShowHud(); });
  rooms.Park(false);
  rooms.PlayRoomMusic();
  ShowHud();
}

// The player's own room waits out of sight; any other is left.
void SceneFsmHome::Exit() {
  UIMainGroupController::PutAway();
  RoomManager& rooms = RoomManager::Instance();
  if (rooms.CurrentInRoom() != rooms.CurrentStorageRoom()) StateInHome::Instance().Exit();
  rooms.Park(true);
}

void SceneFsmChapter::Enter(const OpenArgs& args) {
  const ClientMgr& hotel = ClientMgr::Instance();
  const int worldId = args.Get<int>(0, hotel.CurWorldId()), mapId = args.Get<int>(1, hotel.CurMapId());
  const Callback<bool> onFinish = [](bool there) {
    if (!there) BackHome();
  };
  const auto needed = LevelResVisiter::GetWorldNeedDownloadRes(worldId);
  if (!needed || needed->empty()) return onFinish(OpenWorldMap(worldId, mapId, false));
  UIManager::Instance().OpenWindow(WorldLoading, UIWindowType::Normal, {worldId, mapId, onFinish, false});
}

void SceneFsmChapter::Exit() {
  UIMainGroupController::PutAway();
  UIManager::Instance().CloseWindow(WorldLoading);
  UIManager::Instance().CloseWindow(UINameConst::WorldMap);
  if (const auto bar = CurrencyUtils::InsUi()) bar->ChangeWorldCoin(0);
}

bool SceneFsmChapter::OpenWorldMap(int worldId, int chooseMapId, bool showArrive) {
  if (!HotelConfigManager::Instance().HotelWorldConfigs.Find(worldId)) {
    Log::Warning(Format("there is no world {0}", worldId));
    return false;
  }
  if (!Show(UINameConst::WorldMap, {worldId, chooseMapId, showArrive})) return false;
  CurrencyUtils::Close();  // opened anew, it lies in front of the map
  CurrencyUtils::OpenAndStaticUpdate();
  CurrencyUtils::InsUi()->ChangeWorldCoin(worldId);
  UIMainGroupController::Show();
  if (!HotelMapModel::Instance().MarkShowMapUnlock) UIMainGroupController::TryAnimShow();
  return true;
}

void SceneFsmMergeGame::Enter(const OpenArgs&) {
  if (!Show(UINameConst::MergeMain)) BackHome();
}

// The board waits as it is for the next time. Everywhere else the orders are those of the main one.
void SceneFsmMergeGame::Exit() {
  UIManager::Instance().CloseWindow(UINameConst::MergeMain, false);
  MergeManager::Instance().RefreshBoard(BoardType::defaultBoard);
}

REGISTER(SceneState, SceneType::Login, MakeState<SceneFsmLogin>);
REGISTER(SceneState, SceneType::Loading, MakeState<SceneFsmLoading>);
REGISTER(SceneState, SceneType::Home, MakeState<SceneFsmHome>);
REGISTER(SceneState, SceneType::Chapter, MakeState<SceneFsmChapter>);
REGISTER(SceneState, SceneType::Merge, MakeState<SceneFsmMergeGame>);

}  // namespace larkmoor
