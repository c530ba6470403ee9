/*
 * Runs one hotel from its building to the view from afar. PrivateAwake prepares the UI layer and
 * the news, which Init needs; Init then creates the level's models, shares them through ClientMgr
 * and lets HotelBuilder fill the scene. Until LevelCollection exists, opening, updating and
 * cleaning do nothing. During a level each frame passes on taps, the guide and, unless paused, the
 * level's time. The view methods move and scale the whole object, and share one tween so that only
 * the latest zoom counts.
 */
#include "game/hotel/scene/HotelMapBaseController.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/FigurePlayer.h"
#include "engine/ui/Blocker.h"
#include "engine/ui/CanvasGroup.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/HotelCableCar.h"
#include "game/hotel/actors/HotelElevator.h"
#include "game/hotel/actors/HotelTaxi.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/HotelMapTimeRewardModel.h"
#include "game/hotel/scene/HotelBuilder.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/rewards/flights/EffectManager.h"

namespace larkmoor {
namespace {

// A zoom in takes 0.2 + 1 = 1.2 seconds, as the fades run beside the movement.
constexpr float BeforeZoom = 0.2f, ZoomSeconds = 1;
constexpr float MagicSeconds = 4;

// Takes the first match in the order of building, so of two facilities with the same id the one
// listed earlier in the map's table is found.
template <class Which>
Ref<HotelBaseComponent> FirstOf(const std::vector<Ref<HotelBaseComponent>>& facilities, Which which) {
  const auto found = std::find_if(facilities.begin(), facilities.end(), [&](auto& one) { return which(*one); });
  return found == facilities.end() ? nullptr : *found;
}

// Either may be missing, for instance when the body could not be built. Dropping the empty ones
// here spares the callers a check.
std::vector<Ref<Employee>> Staff() {
  std::vector<Ref<Employee>> staff{ClientMgr::Instance().Waiter, ClientMgr::Instance().Receptionist};
  std::erase(staff, nullptr);
  return staff;
}

}  // namespace

void HotelMapBaseController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  // FacilityTaps needs the hotel itself to be hit: where nothing is hit at all, it takes the point
  // as covered.
  Object().GetOrAdd<Blocker>();
  MapUILayer = GetItem("Hotel/UILayer");
  MapUILayer->SetActive(false);
  // Only the shape of these rectangles is used, by FacilityTaps, so they needn't be active.
  if (const auto areas = GetItem("ResponseArea")) areas->SetActive(false);
  news_ = Object().Add<HotelNews>();
}

void HotelMapBaseController::AddEventListener() {
  EventDispatcher::Instance().AddEventListener(Events::GAME_END, this, &HotelMapBaseController::OnLevelClean);
}

void HotelMapBaseController::Init(const HotelWorldMapConfig& mapConfig, bool cache) {
  ClientMgr& hotel = ClientMgr::Instance();
  // The models of the hotel before must go first; afterwards this would hit the new ones.
  hotel.DisposeModel();
  hotel.MapBaseController = this;
  hotel.LevelCollection = LevelCollection = Object().Add<HotelLevelCollection>();
  LevelCollection->SceneCtr = this;
  // Must be ready before the builder runs, which leaves out any facility that has no upgrade row
  // in this model.
  hotel.UpgradeModel = Object().Add<HotelUpgradeModel>();
  hotel.UpgradeModel->Init(mapConfig.MapId);
  hotel.MapTimeRewardModel = Object().Add<HotelMapTimeRewardModel>();
  hotel.MapTimeRewardModel->Init();
  // Also due before the builder, which scales the staff and the musician by it.
  RoleScale = mapConfig.RoleScale;
  news_->Init(mapConfig);

  HotelBuilder builder(*this);
  builder.InitPath();
  builder.ReSetEmployees();
  builder.InitHotelComponents();
  builder.InitVehicle();
  if (cache) ConstructCache();
}

void HotelMapBaseController::OnOpenWindow(const OpenArgs&) {
  if (!LevelCollection) return;  // it is only just being built
  // The outfits may have changed while the hotel was closed. For unchanged ones this returns
  // early.
  HotelBuilder(*this).ReSetEmployees();
  RavadIvodGuideManager::Instance().InitGameGuideManager(LevelCollection);
}

void HotelMapBaseController::OnUpdate() {
  if (!LevelCollection) return;
  // Taps and the guide go on during a pause; only the level's own time stands still. A tap is
  // handled before the tick, so the tick already sees its effect.
  Taps.CheckClickEvent();
  RavadIvodGuideManager::Instance().Tick();
  if (!paused_) LevelCollection->Tick(GameClock().Delta());
}

// --- Ways

int HotelMapBaseController::GetKeyPoint(eScenePointType kind) const {
  const auto found = KeyPoints.find(kind);
  return found == KeyPoints.end() ? -1 : found->second;
}

int HotelMapBaseController::GetKeyLayer(eSceneLayerType kind) const {
  const auto found = keyLayers_.find(kind);
  // The number from the template is a layer's name, not its order; the path translates it.
  return found == keyLayers_.end() ? -1 : PointPath.GetLayerByName(found->second);
}

// --- Facilities

Ref<HotelBaseComponent> HotelMapBaseController::GetComponentByAreaID(int areaId) const {
  return FirstOf(HotelComponents, [&](auto& facility) { return facility.AreaId() == areaId; });
}

Ref<HotelBaseComponent> HotelMapBaseController::GetComponentByToolID(int toolId) const {
  return FirstOf(HotelComponents, [&](auto& facility) { return facility.ID() == toolId; });
}

Ref<HotelBaseComponent> HotelMapBaseController::GetComponentByName(std::string_view name) const {
  return FirstOf(HotelComponents, [&](auto& facility) { return facility.Object().Name() == name; });
}

std::vector<Ref<RoomComponent>> HotelMapBaseController::GetAllRooms() const {
  std::vector<Ref<RoomComponent>> rooms;
  for (const auto& facility : HotelComponents) {
    // The kind is tested before the cast, which has no check of its own. Locked rooms drop out
    // here, so whatever goes through this list, such as AllRoomDirty, leaves them untouched.
    if (facility->CType() == eHotelComponentType::Room && facility->IsUnlock())
      rooms.push_back(static_cast<RoomComponent*>(facility.Get()));
  }
  return rooms;
}

void HotelMapBaseController::ShowRoomCanUse() {
  for (const auto& room : GetAllRooms()) room->ShowCanUse();
}

void HotelMapBaseController::HideRoomCanUse() {
  for (const auto& room : GetAllRooms()) room->HideCanUse();
}

bool HotelMapBaseController::HasFreeOrDirtyRoom() const {
  const auto rooms = GetAllRooms();
  return std::any_of(rooms.begin(), rooms.end(),
                     [](auto& room) { return room->IsFree() || room->Status() == eRoomStatus::Dirty; });
}

void HotelMapBaseController::AllRoomDirty() {
  for (const auto& room : GetAllRooms()) room->SetStatus(eRoomStatus::Dirty);
}

bool HotelMapBaseController::HasCanFinishWork() const {
  return bool(FirstOf(HotelComponents, [](auto& facility) { return facility.CanFinishNow(); }));
}

void HotelMapBaseController::FinishALL() {
  for (const auto& facility : HotelComponents) {
    if (!facility->CanFinishNow()) continue;
    // The effect appears on the facility's UI layer, or on the facility itself if it has none.
    EffectManager::Instance().PlayEffect("vfx_clean", facility->UILayer ? facility->UILayer : &facility->Object(),
                                         MagicSeconds);
    facility->FinishNow();
  }
}

// --- The level's course

void HotelMapBaseController::RealStart() {
  for (const auto& facility : HotelComponents) {
    if (facility->IsAutoWork()) facility->DoWork(nullptr);
  }
  MapUILayer->SetActive(true);
}

void HotelMapBaseController::SetPause(bool paused) {
  // A repeated call must stop here. A second pause would note every speed again, now as 0; on
  // resuming, a part would first get its 1 back and then that 0, and stay frozen.
  if (std::exchange(paused_, paused) == paused) return;
  for (const auto& facility : HotelComponents) paused ? facility->Pause() : facility->Resume();
  const ClientMgr& hotel = ClientMgr::Instance();
  if (hotel.hotelTaxi) hotel.hotelTaxi->SetPause(paused);
  if (hotel.hotelCableCar) hotel.hotelCableCar->SetPause(paused);
  if (hotel.hotelElevator) hotel.hotelElevator->SetPause(paused);
  if (paused) return FreezeScenery();
  // The list is emptied as it is taken, so the next pause starts a new one.
  for (const auto& thaw : std::exchange(thaw_, {})) thaw();
}

// Not the markers, nor the facilities' own bounce: a guide lets the player tap while all else stands still.
void HotelMapBaseController::FreezeScenery() {
  // Notes the speed and sets it to 0, so a part that ran at 1.5 gets 1.5 back. It is tested again
  // when thawing, since it may have been destroyed during the pause.
  const auto freeze = [&](auto part) {
    if (!part) return;
    thaw_.push_back([part, speed = std::exchange(part->speed, 0.f)] {
      if (part) part->speed = speed;
    });
  };
  for (const auto& scenery : {Find("Hotel"), Find("Decoration")}) {
    if (!scenery) continue;
    // False keeps the walk out of the UI layer with its markers. A facility's own Animator is
    // spared, but a FigurePlayer on the same object is frozen.
    scenery->Visit([&](const SceneObject& object) {
      if (MapUILayer == &object) return false;
      if (!object.Get<HotelBaseComponent>()) freeze(object.Get<Animator>());
      freeze(object.Get<FigurePlayer>());
      return true;
    });
  }
}

void HotelMapBaseController::OnLevelClean() {
  if (!LevelCollection) return;
  SelectGuest = nullptr;
  // The list is emptied before the first guest goes, so anything that Exit sets off finds no
  // guests here. Destroyed ones are still in it and are skipped.
  for (const auto& guest : std::exchange(guests_, {})) {
    if (guest) guest->Exit();
  }
  HotelTaxi::ClearWaitTaxiGuestList();
  for (const auto& employee : Staff()) employee->WorkContainer.Reset();
  for (const auto& facility : HotelComponents) facility->Reset();
  MapUILayer->SetActive(false);
}

// --- Views

void HotelMapBaseController::SetToOutView() {
  // A zoom still running would go on pulling the hotel towards the near view.
  zoom_.Kill();
  const int mapId = ClientMgr::Instance().CurMapId();
  Object().SetLocalPosition(HotelMapModel::Instance().GetMapOutViewOffset(mapId));
  Object().SetScale(HotelMapModel::Instance().GetMapOutViewScale(mapId));
  // From afar VisibilityControl is opaque and MaskControl invisible; InHotelView fades both the
  // other way. A layer that the template lacks is left out.
  for (const auto& [name, alpha] : {std::pair{"VisibilityControl", 1.f}, {"MaskControl", 0.f}}) {
    if (const auto layer = Find(name)) layer->GetOrAdd<CanvasGroup>()->alpha = alpha;
  }
}

void HotelMapBaseController::OutHotelView() {
  for (const auto& employee : Staff()) {
    // The staff are hidden and multitouch is off until InHotelView turns both back on.
    employee->ReSetGameInfo(true);
    employee->Object().SetActive(false);
  }
  GameInput().SetMultiTouch(false);
  SetToOutView();
}

void HotelMapBaseController::InHotelView(Callback<> onViewEnd) {
  const ClientMgr& hotel = ClientMgr::Instance();
  const std::vector<int>& fromTheStart = HotelConfigManager::Instance().Global().ResetWaiterLevel;
  // In the listed levels the waiter begins at his spawn point, but only while the level hasn't
  // started, so coming back in the middle of one doesn't move him.
  if (hotel.Waiter && !LevelCollection->IsStart &&
      std::count(fromTheStart.begin(), fromTheStart.end(), hotel.CurLevelId))
    hotel.Waiter->SetPoint(GetKeyPoint(eScenePointType::SpawnWaiter));
  for (const auto& employee : Staff()) employee->Object().SetActive(true);
  GameInput().SetMultiTouch(true);
  // A zoom under way may finish if nobody waits for it. With a callback a new one is made, for the
  // callback to hang on.
  if (zoom_.Running() && !onViewEnd) return;

  const HotelMapModel& maps = HotelMapModel::Instance();
  Sequence zoom;
  zoom.Wait(BeforeZoom)
      .Append(Move(this, maps.GetMapInViewOffset(hotel.CurMapId()), ZoomSeconds, Space::Local).Ease(Ease::InOutCubic))
      .Join(Scale(this, maps.GetMapInViewScale(hotel.CurMapId()), ZoomSeconds).Ease(Ease::InOutCubic));
  for (const auto& [name, alpha] : {std::pair{"VisibilityControl", 0.f}, {"MaskControl", 1.f}}) {
    if (const auto layer = Find(name)) zoom.Join(Fade(layer->GetOrAdd<CanvasGroup>(), alpha, ZoomSeconds));
  }
  // Two zooms at once would pull at the same position and scale.
  zoom_.Kill();
  zoom_ = zoom.Then(std::move(onViewEnd));
}

}  // namespace larkmoor
