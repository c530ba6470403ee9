#pragma once
#include "engine/animation/Tween.h"
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

class HotSpringComponent;

enum class eRoomStatus {
  None,  // its guest has just been served
  Free,
  Used,
  Help,  // its guest has ordered
  Dirty
};

// A tap books it for the guest who has checked in, brings what that guest orders, and cleans it afterwards.
class RoomComponent : public HotelBaseComponent {
 public:
  Ref<Guest> SomeOne;
  Ref<HotSpringComponent> TheHotSpring;

  eRoomStatus Status() const { return status_; }
  void SetStatus(eRoomStatus status);
  bool IsFree() const { return status_ == eRoomStatus::Free && IsUnlock(); }
  void GuestIn(Guest& guest, bool isSetIn);  // at once, or on foot
  void LeaveRoom();

  // Says whether it is free, while the player chooses a room.
  void ShowCanUse();
  void HideCanUse();

  void Reset() override;
  bool OnBtnClick() override;
  bool IsServedFromAfar() const override { return status_ == eRoomStatus::Help; }
  bool CanFinishNow() const override { return status_ == eRoomStatus::Dirty; }
  void FinishNow() override;

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  float TimeCost() const override;
  float TimeAdjust(const DynamicDifficultyConfig& easing) const override { return easing.TimeCleanAdjust; }
  void WorkStart(Employee* worker) override;
  void ShowWorking(bool working) override;
  void WorkDone() override;
  void OnInitData() override { SetStatus(status_); }
  void CleanOver(float sparkleDelay);
  bool IsWished() const;

  eRoomStatus status_ = eRoomStatus::Free;
  bool cleaning_ = false;
  Tween sparkle_;
};

}  // namespace larkmoor
