#pragma once
#include "engine/animation/Tween.h"
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// A table for two. The waiter brings what they order, the receptionist takes their photograph, and for music somebody
// has to ask the musician.
class LoverComponent : public HotelBaseComponent {
 public:
  // What the couple tell it
  void SetGuest(Guest& guest);  // who takes a seat
  void OnGuestCallService();
  void SetItemOnTable(SpritePtr sprite);
  void OnDoneService(Guest& guest);

  bool IsNeedMusicianNow() const { return Wanted() == SpecialServiceType::MusicalShow; }
  void OnCalledMusician();

  void Reset() override;
  EmployeeType WorkerType() const override;

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  float TimeCost() const override;
  void WorkStart(Employee* worker) override;
  void PlayEmployeeWork(Employee& worker) override;
  void WorkDone() override;
  Ref<Guest> CurServiceGuest() const;
  SpecialServiceType Wanted() const;
  bool IsNeedPhotographNow() const { return Wanted() == SpecialServiceType::Photograph; }
  void ShowHearts(bool shown);

  std::vector<Ref<Guest>> lovers_;  // by seat
  Ref<Guest> beingServed_;
  Tween hearts_;
};

}  // namespace larkmoor
