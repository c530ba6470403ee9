/*
 * Runs the map of one world: it lays out the pages, keeps the selected hotel in step with the
 * scroll, and plays the shows of arriving, unlocking, leaving and entering a room. OnOpenWindow
 * builds everything before it listens for events. An unlock waits for OnSceneShown, unless the
 * player arrives by plane, when Arrive plays it after the landing. The shows started here share
 * `show_`, and while one runs, scene and room events are ignored.
 */
#include "game/hotel/map/WorldMapChapter.h"

#include "engine/ui/InputBlock.h"
#include "game/config/WorldTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/HotelEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/RoomSelectController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/RestaurantCellController.h"
#include "game/hotel/map/WorldJourney.h"
#include "game/hotel/map/WorldPlane.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float SecondsToAdmire = 2, SecondsToZoom = 1, Zoom = 1.6f;

// Looked up at each call, since the window may not be open; callers have to test the result.
Ref<RoomSelectController> RoomSelect() {
  return UIManager::Instance().GetOpenedWindowByPath<RoomSelectController>(UINameConst::UIRoomSelect);
}

void ClearTheView() {
  if (const auto rooms = RoomSelect()) rooms->PlayOutAnima();
  UIMainGroupController::HideOtherUIForPopPanel(false);
}

}  // namespace

void WorldMapChapter::OnOpenWindow(const HotelWorldConfig& world, int chooseMapId, bool showArrive,
                                   Callback<int, int> travel) {
  travel_ = std::move(travel);
  Build(world, chooseMapId);
  AudioManager::Instance().PlayMusic(world.worldBGM, true);

  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::OnTransSceneEffectEnd, this, &WorldMapChapter::OnSceneShown);
  events.AddEventListener(Events::StartEnterRoom, this, &WorldMapChapter::OnEnterRoom);
  events.AddEventListener(Events::StartDragWorldBg, this, [] {
    if (const auto rooms = RoomSelect()) rooms->PlayFadeOut();
  });

  if (showArrive) {
    show_ = Start(Arrive());
  } else if (HotelMapModel::Instance().MarkShowWorldUnlock) {
    scroll_->JumpToPage(scroll_->LastPage());
  } else if (first_) {
    scroll_->JumpToPage(first_->page);
    Select(first_);
  }
}

void WorldMapChapter::Build(const HotelWorldConfig& world, int chooseMapId) {
  std::vector<float> pages;
  // The order of pushing gives the page numbers: the plane back if there is one, the hotels, the
  // plane onward. The first hotel is thus page 1 with a plane before it and page 0 without.
  if (content_->Find("PreWorldPos")) {
    preWorld_ = AddPlane("PreWorldPos", world.Pre_Id, true, world.LockTip);
    pages.push_back(world.PrePagePos);
  }
  const auto maps = WorldJourney::MapsOf(world.WorldId);
  // A map without a scroll position gets no cell, and the first missing place ends the row.
  for (size_t i = 0; i < std::min(maps.size(), world.ScrollPagePos.size()); ++i) {
    const auto place = content_->Need(Format("RestaurantPos{0}", i + 1));
    if (!place) break;
    const auto cell = place->Add<RestaurantCellController>();
    cell->SetData(*maps[i], maps[i]->MapId == chooseMapId && HotelMapModel::Instance().MarkShowMapUnlock);
    // Takes the index and not a pointer, because `hotels_` may still move its elements as it
    // grows. Each pass adds one hotel or ends the loop, so `i` matches.
    cell->ClickedAction = {this, [this, i] { TurnTo(hotels_[i]); }};
    cell->onDownloadEnd = {this, &WorldMapChapter::RefreshRoomSelect};
    hotels_.push_back({cell, int(pages.size())});
    pages.push_back(world.ScrollPagePos[i]);
  }
  NextWorldController = AddPlane("NextWorldPos", world.Post_Id, false, world.LockTip);
  pages.push_back(world.PostPagePos);

  scroll_->Init(std::move(pages));
  scroll_->onPageChanged.Set(this, &WorldMapChapter::OnPageChanged);
  // Pointers into `hotels_` are taken only now that it is full. The first hotel is the fallback:
  // with maps 4, 5 and 6 and 5 chosen, `first_` goes from 4 to 5 and stays; with an unknown id it
  // stays at 4.
  for (const Hotel& hotel : hotels_) {
    if (!first_ || hotel.cell->MapId() == chooseMapId) first_ = &hotel;
  }
}

Ref<WorldPlane> WorldMapChapter::AddPlane(const char* place, int toWorld, bool toItsLastMap,
                                          const std::string& lockTip) {
  const auto plane = content_->Need(place)->Add<WorldPlane>();
  const auto board = [=, this] {
    const auto maps = WorldJourney::MapsOf(toWorld);
    show_.Stop();
    // Flying back leads to the last map of the world before, flying on to the first map of the
    // next.
    show_ = Start(Depart(plane, toWorld, (toItsLastMap ? maps.back() : maps.front())->MapId));
  };
  plane->SetData(toWorld, lockTip, {this, board});
  return plane;
}

// --- The selected hotel

void WorldMapChapter::Select(const Hotel* hotel) {
  // Selecting the same hotel again doesn't switch its name off first, which would start a needless
  // fade.
  if (selected_ && selected_ != hotel) selected_->cell->SetSelected(false);
  selected_ = hotel;
  if (hotel) hotel->cell->SetSelected(true);
  RefreshRoomSelect();
}

void WorldMapChapter::TurnTo(const Hotel& hotel) {
  scroll_->GotoPage(hotel.page);
  Select(&hotel);
}

void WorldMapChapter::OnPageChanged(int page) {
  const auto found = std::find_if(hotels_.begin(), hotels_.end(), [&](const Hotel& at) { return at.page == page; });
  // The pages of the planes match no hotel, so they clear the selection and with it the room list.
  Select(found == hotels_.end() ? nullptr : &*found);
}

void WorldMapChapter::RefreshRoomSelect() {
  // Also runs when a download ends, perhaps that of another hotel, so it judges only by the
  // selected one.
  if (!selected_ || !selected_->cell->CanEnter()) {
    if (const auto rooms = RoomSelect()) rooms->PlayFadeOut();
    return;
  }
  UIManager::Instance().OpenWindow(UINameConst::UIRoomSelect, UIWindowType::Fixed, {selected_->cell->MapId()});
  if (const auto rooms = RoomSelect()) rooms->PlayFadeIn();
}

// --- Shows

// A hotel of the next world keeps its mark until the player has flown there.
void WorldMapChapter::OnSceneShown(SceneType scene) {
  // During Arrive a show is already running, and that one sees to the veil itself.
  if (scene != SceneType::Chapter || show_.Running()) return;
  if (std::exchange(HotelMapModel::Instance().MarkShowWorldUnlock, false)) {
    NextWorldController->Beckon();
    HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::WorldUnlockGuide, 0, false);
  } else if (first_ && first_->cell->IsVeiled()) {
    show_ = Start(ShowMapUnlock());
  }
}

Routine WorldMapChapter::Arrive() {
  const InputBlock block;
  // A world with a plane back is always entered at that end, otherwise at the plane onward.
  scroll_->JumpToPage(preWorld_ ? 0 : scroll_->LastPage());
  // Started apart and awaited below, so that the HUD can be hidden one frame later while the plane
  // is still landing.
  const RoutineHandle landing = Start((preWorld_ ? preWorld_ : NextWorldController)->Arrive());
  co_await NextFrame{};  // the scene has brought in the HUD meanwhile
  UIMainGroupController::HideOtherUIForPopPanel(false);
  co_await landing;
  if (first_) TurnTo(*first_);
  // The HUD comes back on either path: ShowMapUnlock does it at its end.
  if (first_ && first_->cell->IsVeiled()) {
    co_await ShowMapUnlock();
  } else {
    UIMainGroupController::TryAnimShow();
  }
}

Routine WorldMapChapter::ShowMapUnlock() {
  const InputBlock block;
  // Callers make sure that `first_` is set. The cell is still veiled, so this keeps the room list
  // away until the last line calls for it again.
  TurnTo(*first_);
  co_await first_->cell->PlayUnlockAnima();
  co_await Seconds{SecondsToAdmire};
  // Cleared only after the show, so one that is cut short leaves the mark set.
  HotelMapModel::Instance().MarkShowMapUnlock = false;
  UIMainGroupController::TryAnimShow();
  RefreshRoomSelect();
}

Routine WorldMapChapter::Depart(Ref<WorldPlane> plane, int worldId, int mapId) {
  const InputBlock block;
  Select(nullptr);
  ClearTheView();
  // Brings the departing plane into view: the one back is on page 0, the one onward on the last.
  scroll_->GotoPage(plane == preWorld_ ? 0 : scroll_->LastPage());
  co_await plane->Depart();
  AudioManager::Instance().PlaySound("sfx_newmap_unlock");
  // Comes last, so the owner hears of the journey only when the plane has gone.
  travel_(worldId, mapId);
}

void WorldMapChapter::OnEnterRoom(int roomId, int mapId) {
  // With a hotel selected, a room of another map is ignored; with none selected, any room is
  // accepted.
  if (!show_.Running() && (!selected_ || selected_->cell->MapId() == mapId)) show_ = Start(EnterRoom(roomId));
}

Routine WorldMapChapter::EnterRoom(int roomId) {
  const InputBlock block;
  if (selected_) selected_->cell->SetSelected(false);
  ClearTheView();
  const Tween zoom = Scale(Find("Root"), Zoom, SecondsToZoom).Ease(Ease::InQuad);
  // The room is called for half a second into the one-second zoom. Waiting for the zoom afterwards
  // keeps input blocked to its end.
  co_await Seconds{SecondsToZoom / 2};
  RoomManager::Instance().EnterNormalRoomFromHomeState(roomId);
  co_await zoom;
}

}  // namespace larkmoor
