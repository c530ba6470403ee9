#pragma once
#include <map>
#include <vector>

#include "engine/animation/Tween.h"
#include "game/hotel/actors/PointNodeParent.h"
#include "game/hotel/level/ScenePoints.h"
#include "game/hotel/scene/FacilityTaps.h"
#include "game/hotel/scene/HotelNews.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class FountainComponent;
class Guest;
class HotelBaseComponent;
class HotelGuestComponent;
class HotelLevelCollection;
class LoverComponent;
class MusicianComponent;
class RoomComponent;
class StageComponent;
struct HotelTimelineConfig;
struct HotelWorldMapConfig;
struct SpecialTimelineConfig;

// The hotel in which levels are played, with all that stands and walks in it. It is built once for a map, and waits
// hidden between levels. How its template is laid out: docs/levels.md.
class HotelMapBaseController : public UIWindow {
 public:
  // Builds it, with the map's running level and models, and hands those, the staff and the vehicles to ClientMgr.
  void Init(const HotelWorldMapConfig& mapConfig, bool cache);
  void ConstructCache();  // loads what guests and effects are made of, so that no level stalls

  Ref<HotelLevelCollection> LevelCollection;
  Ref<SceneObject> MapUILayer;  // for what floats over it; hidden outside of a level
  float RoleScale = 1;

  // --- Ways
  PointNodeParent PointPath;
  std::map<eScenePointType, int> KeyPoints;
  int GetKeyPoint(eScenePointType kind) const;  // -1 if it has none
  bool HasKeyPoint(eScenePointType kind) const { return KeyPoints.contains(kind); }
  Vec2 GetKeyPointPos(eScenePointType kind) const { return GetPointPosById(GetKeyPoint(kind)); }
  Vec2 GetPointPosById(int pointId) const { return PointPath.GetNodePosById(pointId); }
  int GetKeyLayer(eSceneLayerType kind) const;  // its order; -1 if it has none

  // --- Facilities. Those with a name of their own are none where the hotel has none.
  std::vector<Ref<HotelBaseComponent>> HotelComponents;
  Ref<HotelBaseComponent> Reception;  // one desk for coming and going
  Ref<FountainComponent> Fountain;
  Ref<HotelGuestComponent> CarStop;
  Ref<StageComponent> Stage;
  Ref<MusicianComponent> MusicianPlatform;
  Ref<LoverComponent> LoverTable;
  Ref<HotelBaseComponent> GetComponentByAreaID(int areaId) const;
  Ref<HotelBaseComponent> GetComponentByToolID(int toolId) const;
  Ref<HotelBaseComponent> GetComponentByName(std::string_view name) const;
  std::vector<Ref<RoomComponent>> GetAllRooms() const;  // that are unlocked
  void ShowRoomCanUse();
  void HideRoomCanUse();
  bool HasFreeOrDirtyRoom() const;
  void AllRoomDirty();

  // --- Guests. One that is destroyed needn't be taken out.
  std::vector<Ref<Guest>> AllGuestsInMap() const;
  Ref<Guest> SelectGuest;  // has checked in, and gets the next free room that is tapped
  Ref<Guest> CreateGuest(int id, const HotelTimelineConfig& timeline, bool isDrive);
  Ref<Guest> CreateGuest(int id, const SpecialTimelineConfig& special);
  Ref<Guest> GetGuestByID(int id) const;
  bool OneNoServiceGuestLeaveRoom();
  void TriggerGuestLeaveRoom(int guestId);
  void TriggerGuestCallService(int guestId);
  bool IsHaveNothingToDo() const;  // so that orders may come sooner, where that is switched on

  // --- Taps
  FacilityTaps Taps{*this};
  void SetAllowClickDesk(bool allowed) { Taps.allowed = allowed; }

  // --- The level's course
  void RealStart();
  void Pause() { SetPause(true); }
  void Resume() { SetPause(false); }
  bool IsPause() const { return paused_; }
  void OnLevelClean();  // no guests, and everything as before a level

  // --- Boosters
  bool HasCanFinishWork() const;
  void FinishALL();
  bool HasNeedResetPatience() const;
  void ResetPatienceAndSmile();

  // --- Seen from afar, or close by for playing
  void SetToOutView();
  void OutHotelView();
  void InHotelView(Callback<> onViewEnd = {});

  // --- What has changed since the last level. Each calls back once, unless the hotel is left meanwhile; at once if
  // there is nothing to show.
  void TryChangeBg() { news_->TryChangeBg(); }  // before it is shown
  void TryShowChangeBgAnima(Callback<> onAnimaEnd) { news_->ShowChangeBg(std::move(onAnimaEnd)); }
  void TryShowComponentUnlockAndUpgradeAnima(Callback<> onAnimaEnd) { news_->ShowUpgrades(std::move(onAnimaEnd)); }

  void PrivateAwake() override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnUpdate() override;

 private:
  friend class HotelBuilder;
  void SetPause(bool paused);
  void FreezeScenery();
  Ref<Guest> MakeGuest(int id, int groupId);

  std::map<eSceneLayerType, int> keyLayers_;
  std::vector<Ref<Guest>> guests_;
  std::vector<std::function<void()>> thaw_;  // lets the scenery move again after a pause
  Ref<HotelNews> news_;
  Tween zoom_;
  bool paused_ = false, cached_ = false;
};

}  // namespace larkmoor
