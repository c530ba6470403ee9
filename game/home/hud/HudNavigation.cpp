// Where the HUD's own buttons lead.
#include "engine/app/App.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/core/events/HotelEvents.h"
#include "game/core/events/LevelEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/guides/GuideHooks.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameBIManager.h"
#include "game/hotel/map/WorldJourney.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

using Hud = UIMainGroupController;

void OpenRoomList() {
  if (!GuideHooks::OfferFirstPlace()) UIManager::Instance().OpenWindow("Merge/MergeChapter");
}

void CloseMap() {
  RoomManager& rooms = RoomManager::Instance();
  if (rooms.LastEnterRoomId != 0) rooms.SetEnterRoomId(rooms.LastEnterRoomId);
  SceneFsm::Instance().ChangeSceneWithEffect(SceneType::Home);
}

}  // namespace

void Hud::BindNavigation() {
  BindClick(
      play_.Get(), [] { ClickOnGotoGame(); }, false);
  BindClick("Root/Bottom/BtnRoomReturn", [] { CloseMap(); });
  BindClick("Root/Bottom/MsgUI/BtnRoomList", [] { OpenRoomList(); });
  BindClick("Root/Bottom/MsgUI/BtnDisplayAll", {this, &Hud::OnClickDisplayAll});
  BindClick("Root/BtnDisplayReturn/Button", {this, &Hud::OnDisplayReturn}, {}, false);
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::OnUnlockMap, this, [](int mapId) { WorldJourney::OnMapOpened(mapId); });
  events.AddEventListener(Events::OnDebugUnlockMap, this, [](int mapId) { WorldJourney::ShowUnlockedMap(mapId); });
}

void Hud::ClickOnGotoGame() {
  if (GuideHooks::OfferFirstPlace() || ClientMgr::Instance().IsStartPlay) return;
  MergeManager::Instance().RefreshBoard(BoardType::defaultBoard);
  OnClickPlay();
}

void Hud::OnClickPlay() {
  ClientMgr& hotel = ClientMgr::Instance();
  if (std::exchange(hotel.IsStartPlay, true)) return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_ClickButton");
  GameBIManager::Instance().EnterLevel(hotel.CurLevelId, GameStaticMemberManager::Instance().IsRetryUINow);
  EventDispatcher::DispatchEvent(Events::OnStartLevelBeforeTransScene);
  SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Merge, [] {
    HideOtherUIForPopPanel(true);
    AdLogicManager::Instance().TryShowInterstitial(eAdInterstitial::E_ChangeScene);
  });
}

void Hud::OnClickDisplayAll() {
  const auto room = UIDecorationMainController::I();
  if (!room) return;
  room->EnterPreviewMode();
  if (room->Status() == DecoStatus::Preview) PlayMainUIAnimation(AnimateType::previewRoom);
}

void Hud::OnDisplayReturn() {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  if (const auto room = UIDecorationMainController::I()) room->ExitPreviewMode();
  TryAnimShow(this);
}

// One step back; only from the home itself is that out of the game.
void Hud::OnAndroidBackDown() {
  if (previewing_) return OnDisplayReturn();
  if (UIDecorationMainController::CurrentStatus() == DecoStatus::Decorating)
    return UIDecorationMainController::I()->CancelSelection();
  if (out_) return;
  if (menuOut_) return IntegrationShow(false);
  if (SceneFsm::IsInMap()) return CloseMap();
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_quit_game_tips_text",
                                        .OKButtonText = "UI_button_stay",
                                        .HasCancelButton = true,
                                        .CancelCallback = [] { App::Current().Quit(); },
                                        .CancelButtonText = "UI_level_quit"});
}

}  // namespace larkmoor
