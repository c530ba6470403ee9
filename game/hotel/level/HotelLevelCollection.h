#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/core/Manager.h"
#include "game/hotel/level/LevelState.h"

namespace larkmoor {

class FacilityLines;
class GuestSpawner;
class HotelCar;
class HotelMapBaseController;
class ReceptionDesk;
class RoomServiceGenerator;

// The running level: its goal, its clock, its guests, and the way from its start to its end. One serves all levels that
// are played in a hotel; the scene makes it and lets it tick. What it counts is LevelState; the work is shared out
// among members that last for one run each, so that whatever they were still waiting for ends with them.
class HotelLevelCollection : public Component, public LevelState {
 public:
  HotelLevelCollection();
  ~HotelLevelCollection() override;

  Ref<HotelMapBaseController> SceneCtr;

  // Begins ClientMgr::CurLevelId, for an energy and one of each booster: dialogue, news of the hotel, the goal, and
  // then the clock. False, with nothing spent, if there is no such level or one is being played.
  bool Start(const std::vector<int>& boosters = {});
  void Tick(float seconds);
  void Pause();  // these don't count: one Resume undoes any number
  void Resume();
  void PauseTime() { IsPauseTime = true; }
  void ResumeTime() { IsPauseTime = false; }
  void CleanLevel();  // as if none had been played

  // --- The end. A level that isn't won is paused for the offer of a second chance, which ends with one of the two
  // below, or with GiveUpChance, Resume and End.
  void End();
  int ChancePrice() const;                      // in diamonds
  bool ChanceBringsShoes() const;               // as a gift
  bool TakeChance(LevelChanceType kind);        // pays for it; false, and nothing happens, if that can't be
  void TakeWeakenChance(LevelChanceType kind);  // an advert has been watched
  void SendLevelInfoBI();
  void DebugComplete();

  // --- The goal
  int GetCurrent(eConditionType kind = eConditionType::None) const;
  bool IsComplete() const { return GetCurrent() >= CompleteTarget; }
  bool IsSuccess() const { return HotelLevelConfig && FaildReason.empty() && IsComplete(); }
  bool HasFailCondition(eFaildConditionType condition) const;
  SpritePtr GetMainObjectiveSprite() const;
  void AddCurrentMainObject(int count);  // tells nobody
  static eConditionType ConvertToCondition(int objectiveType);
  static eFaildConditionType ConvertToFaildCondition(int failType);

  void AddMoney(int coins);
  void AddLike(const Ref<Guest>& guest);
  void AddSmile(const Ref<Guest>& guest);
  void AddMathRoom();
  void AddFinishWorkCnt(const std::string& kind, int count = 1) { FinishedWork[kind] += count; }
  void ChangeRemainGuestCount(int change);

  // --- For the front desk's staff: whether there is somebody to serve, and serving them
  eCanWorkReason CanCheckIn() const;
  eCanWorkReason CanCheckOut() const;
  eCanWorkReason CanCheckInOrOut() const;
  void CheckIn();
  void CheckOut();
  void CheckInOrOut();
  int CheckInQueueCount() const;

  // --- For the scene and its facilities
  int UseNewGuestId() { return nextGuestId_++; }
  Ref<Guest> GetSlotGuest();  // takes the first one out of the line; none if nobody waits

  // --- For guests
  ReceptionDesk& Desk() const;
  FacilityLines& Lines() const;
  GuestSpawner& Spawner() const;
  RoomServiceGenerator& RoomService() const;
  int AllowCallServiceCountNow() const;  // how many more may call from their rooms
  bool IsCallingServicesReachCeiling() const { return RoomServiceCeilingCount > 0 && AllowCallServiceCountNow() == 0; }
  void GuestHandoverCar(Ref<HotelCar> car);  // the waiter parks it

  // --- For guides: who has such an order now, if anybody
  Ref<Guest> GetGoldOrderGuest() const;
  Ref<Guest> GetLevelRushOrderGuest() const;
  Ref<Guest> GetCallSlotGuest() const;
  Ref<Guest> GetCurVipGuest() const { return CurCallVipGuest; }
  void ShowRepeatLike() { NeedShowRepeatLike = true; }
  void HideRepeatLike() { NeedShowRepeatLike = false; }

 private:
  struct Run;
  void Load(const larkmoor::HotelLevelConfig& row);
  void SetPaused(bool paused);

  std::unique_ptr<Run> run_;
  int nextGuestId_ = 100000;  // those of the guides' own guests lie below
};

}  // namespace larkmoor
