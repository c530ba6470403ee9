#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// Something that the staff switch on. It then runs for a while, for all guests who have gathered there.
class AttractionComponent : public HotelBaseComponent {
 public:
  bool IsRunning() const { return running_; }
  virtual bool TryAddGuest(Guest& guest);  // false if the guest hasn't come for this
  bool RemoveGuest(Guest& guest);
  const std::vector<Ref<Guest>>& GuestsList() const { return guests_; }

  void Reset() override;
  void Tick(float dt) override;

 protected:
  explicit AttractionComponent(GuestServiceState comingFor) : comingFor_(comingFor) {}
  virtual void GiveGuestService(Guest& guest, float dt) = 0;
  virtual void ShowRunning() = 0;  // or not, as it is now
  float RemainingPart() const { return TimeLast() > 0 ? remaining_ / TimeLast() : 0; }

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkDone() override;
  void OnInitData() override { ShowRunning(); }

  const GuestServiceState comingFor_;
  std::vector<Ref<Guest>> guests_;
  bool running_ = false;
  float remaining_ = 0;
};

}  // namespace larkmoor
