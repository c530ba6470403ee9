#pragma once
#include <vector>

#include "game/core/Manager.h"
#include "game/hotel/actors/StaffTypes.h"

namespace larkmoor {

class Employee;
class HotelBaseComponent;
class Waiter;
enum class eCanWorkReason;

// The player's taps that one of the staff has yet to carry out, in their order. Facilities show their numbers.
class WorkContainer {
 public:
  static constexpr size_t MAX_WORK_COUNT = 9;  // with the one that is being walked to

  explicit WorkContainer(Employee& employee) : employee_(employee) {}

  bool EnqueueCheck(HotelBaseComponent& facility) const;  // whether there is anything for this employee to do
  bool WorkEnqueue(HotelBaseComponent& facility);         // false if there isn't, or too many wait
  void CleanWork();                                       // drops all but the one that is under way
  void Reset();                                           // that one, too
  void Execution();                                       // every frame

  bool IsIdle() const { return list_.empty() && !current_; }

  void OnWorkDone(HotelBaseComponent& facility);  // facilities tell, whoever has worked there

 private:
  void WhenOnWorkPoint();
  void Fetch(Waiter& waiter);
  void Work(eCanWorkReason reason);
  void GiveUp(ThinkType why);
  void Release() { current_ = nullptr; }
  void ReSetWorkStep(const HotelBaseComponent* added = nullptr);

  Employee& employee_;
  std::vector<Ref<HotelBaseComponent>> list_;
  Ref<HotelBaseComponent> current_;  // the first of the list on the way there, then no longer in it
  enum class Stage { OnTheWay, Working, Thinking } stage_ = Stage::OnTheWay;  // of that one
  std::vector<Ref<HotelBaseComponent>> numbered_;
};

}  // namespace larkmoor
