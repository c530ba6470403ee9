/*
 * Fills a strip with the rooms of one map and moves or fades it on request. Opening the window
 * rebuilds the cells from the room table and slides the strip in. Sliding changes the list's
 * height and fading its CanvasGroup, so the two are independent: sliding in doesn't undo a fade.
 */
#include "game/home/decorating/RoomSelectController.h"

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/HotelEvents.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/downloads/CkRestaurantDownloadController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float SecondsToSlide = 0.5f, SecondsToFade = 0.35f;

// A locked room still gets a cell, greyed and with its button off.
void ShowRoom(SceneObject& cell, const Room& room) {
  const bool open = RoomManager::Instance().IsRoomUnlock(room.Id());
  cell.SetName(Format("Room{0}", room.Id()));
  cell.Find<Image>("Icon")->sprite = ConfigSprite(room.Config().icon);
  cell.Find<Image>("Icon")->material = open ? Material::Normal : Material::Grey;
  cell.Find<Text>("Name")->SetTerm(room.Config().Room_Name);
  cell.Find("Lock")->SetActive(!open);
  // The max avoids dividing by 0 in a room without places, which shows as empty. 3 of 12 gives
  // 0.25.
  cell.Find<Slider>("Progress")->SetValue(float(room.OwnNodeCount()) / float(std::max(room.NodeCount(), 1)));
  cell.Find<Text>("Progress/ProgressText")->SetText(Localized("UI_progress", room.OwnNodeCount(), room.NodeCount()));
  cell.Get<Button>()->SetInteractable(open);
  cell.Get<Button>()->onClick.Set([roomId = room.Id(), mapId = room.MapId()] {
    // Asked at the tap and not when the cell is built, so a download finished in between counts.
    // If something is missing, the download prompt comes instead of the event.
    if (!LevelResVisiter::IsMapResReady(mapId)) return CkRestaurantDownloadController::ShowLackRes(mapId);
    EventDispatcher::DispatchEvent(Events::StartEnterRoom, roomId, mapId);
  });
}

}  // namespace

REGISTER_WINDOW(RoomSelectController, UINameConst::UIRoomSelect, 11);

void RoomSelectController::OnOpenWindow(const OpenArgs& args) {
  list_->DestroyChildren();
  for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
    // Activity and exhibition rooms are left out even if they belong to this map.
    if (row.mapId != args.Get<int>(0) || row.IsActivityRoom || row.IsExhibitionRoom) continue;
    ShowRoom(*Build("VexloMaps/WorldCommon/RoomSelectCell", list_.Get()), *RoomManager::Instance().GetRoom(row.id));
  }
  PlayInAnima();  // the same strip may have slid out since it was opened last
}

void RoomSelectController::SlideTo(float y) {
  // Stops a slide still under way, or the two would pull the strip to different heights.
  KillTweens(list_);
  MoveY(list_, y, SecondsToSlide);
}

void RoomSelectController::FadeTo(float alpha) {
  const auto group = list_->Get<CanvasGroup>();
  // Takes effect at once, not when the fade ends, so a strip that is fading out no longer catches
  // taps.
  group->blocksTouches = alpha > 0;
  KillTweens(group);
  Fade(group, alpha, SecondsToFade);
}

}  // namespace larkmoor
