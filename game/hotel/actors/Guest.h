#pragma once
#include <memory>
#include <optional>

#include "game/hotel/actors/Character.h"
#include "game/hotel/facilities/HotelComponentData.h"
#include "game/hotel/level/GuestTimeline.h"

namespace larkmoor {

class GuestOrder;
class GuestSeat;
class GuestStay;
class GuestTravel;
class GuestVisits;
class NeedsIndicator;
class RoomComponent;
class SlotComponent;

// Somebody who stays at the hotel: arrives, checks in, orders things to the room, visits facilities on the way, pays
// for each, and leaves. Special guests sit down somewhere instead, and order until the level ends.
class Guest : public Character {
 public:
  Guest();
  ~Guest() override;

  // --- The scene sets these, ID and AvatarName, calls Init, and then one of the four ways in.
  std::optional<HotelTimelineConfig> TimelineInfo;
  std::optional<SpecialTimelineConfig> SpecialTimeline;
  bool IsDriveGuest = false;
  void SetNeedsIndicator(const Ref<SceneObject>& indicator);  // of "RovudED/NeedsIndicator"; goes with the guest
  void Init() override;
  void EnterHotel();
  void EnterToRestZone();
  void EnterToLoverZone();
  void SetInRoom(const Ref<RoomComponent>& room);

  void Tick(float seconds);
  void Exit();  // gone at once, body and all

  // --- How they are
  GuestServiceState Status = GuestServiceState::None;
  const GuestGroupConfig* GroupConfig = nullptr;
  bool IsAngry = false;  // something never came
  bool IsNeedCheckIn = false, IsNeedCooling = false;
  bool IsSpecialGuest() const { return SpecialTimeline.has_value(); }
  bool IsVip() const { return TimelineInfo && TimelineInfo->IsVip; }
  bool IsExitHotelStatue() const;  // on the way out

  // --- What they want now
  HotelItemData NeedServiceItem;
  HotelServiceData NeedServiceTool;
  bool IsTimeStart() const;       // their patience is running out
  bool IsRemainServices() const;  // they will order more to their room
  Vec2 NeedsIndicatorPosition() const;
  void DoService();  // the staff has done it
  void ResetTimeAndSmile();

  // --- For their room, and for guides
  void GoToRoom(const Ref<RoomComponent>& room);
  void TriggerLeaveRoom();
  void TriggerCallService();

  // --- For the facilities that they visit
  void CallSlotService(const Ref<SlotComponent>& slot);
  void PlaySlot(float seconds);
  void CallVendingService();
  void WatchingShow();
  void HintStageRequest(SpritePtr picture);
  void Cooling(float seconds);
  void SetLoverEffect(bool shown);

  // --- Their looks
  void Show() { CRoot->SetActive(true); }
  void Hide() { CRoot->SetActive(false); }
  bool IsSeated() const;
  void Gesture(const std::string& animation);  // once, and then they stand and wait
  void Eat(SpritePtr food, Callback<> then);
  void ChangeAnimation(const std::string& name, bool loop = true, Callback<> callback = {}, float duration = 0,
                       float timeScale = 1) override;  // sits down or stands up first where that is needed
  std::string GetRunAniName() const override;
  std::string GetIdleAniName() const override;
  float MoveTimeScale() const override;
  void ReviseOrientation() override;

  // --- Who does the work
  GuestOrder& Order() const;
  GuestStay& Stay() const;
  GuestSeat& Seat() const;
  GuestVisits& Visits() const;
  GuestTravel& Travel() const;
  NeedsIndicator& Indicator() const;

 private:
  bool IsBathing() const;
  void OnWalkBegins(Walk& walk) override;
  void OnLegBegins(Walk& walk) override;
  void OnArrived(const Walk& walk) override;

  struct Parts;
  const std::unique_ptr<Parts> parts_;
  Ref<NeedsIndicator> indicator_;
};

}  // namespace larkmoor
