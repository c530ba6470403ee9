#pragma once
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Tween.h"
#include "game/core/Manager.h"
#include "game/hotel/level/LevelTypes.h"
#include "game/hotel/level/ScenePoints.h"

namespace larkmoor {

class HotelBaseComponent;
class HotelCar;
class HotelLevelCollection;
class HotelMapBaseController;
class SkeletonController;

enum class SpeedType { InitialSpeed, NormalSpeed, TempSpeed };

// Anybody who walks through a hotel, guest or staff. The figure is the child "Root".
//
//   guest.MoveTo(eScenePointType::GuestExit, {&guest, &Guest::Exit});
//
// There is one walk at a time. One that is replaced or stopped never reports its arrival; every other does so once,
// never inside the call, and also if it leads to where the character already stands.
class Character : public Component {
 public:
  int ID = 0;
  std::string AvatarName;
  int CurrentPoint = 0;  // where it stands, or has last passed
  MapPointQueueType InQueueTypeNow = MapPointQueueType::None;
  Ref<HotelCar> CarDriveNow;
  Ref<SceneObject> CRoot;
  Ref<SkeletonController> skeletonController;

  static HotelMapBaseController& MapBaseController();
  static HotelLevelCollection& LevelCollection();

  virtual void Init();  // finds the figure; overrides begin with this
  virtual void ReSetGameInfo(bool resetLocalPosition);
  void SetScale(float scale) { Object().SetScale(scale); }

  // --- Place. SetPoint also takes it out of a vehicle.
  virtual void SetPoint(int point, bool resetLocalPosition = true);
  int SortingOrder() const;
  void SetSortingOrder(int order);
  void Turn(bool needTurnRight);  // with its car
  bool FacesRight() const;
  virtual void ReviseOrientation() {}

  // --- Walking. False, with an error in the log, if there is no way.
  bool MoveTo(int pointID, Callback<> arrived = {}, MapPointQueueType inQueueType = MapPointQueueType::None);
  bool MoveTo(eScenePointType keyPoint, Callback<> arrived = {}, bool ignoreQueue = false);
  bool MoveTo(HotelBaseComponent& facility, Callback<> arrived = {});
  // Straight there, as one moves up in a line. A walk that is under way ends there instead, and reports its arrival.
  void StepTo(int pointID);
  void StopWalking() { walk_.reset(); }
  bool IsMoveing() const { return walk_.has_value(); }
  bool IsOnEscalator() const { return walk_ && walk_->onEscalator; }

  // --- Speeds, in units a second
  float InitialSpeed = 0, NormalSpeed = 0, TempSpeed = 0, CurrentSpeed = 0;
  void InitSpeed(float speed) { InitialSpeed = NormalSpeed = TempSpeed = CurrentSpeed = speed; }
  void SetAndUseSpeed(SpeedType type, float speed) { CurrentSpeed = Speed(type) = speed; }
  void UseSpeed(SpeedType type, float newTempSpeed = -1);
  virtual float MoveTimeScale() const;  // at which the feet keep pace

  // --- Movements of the figure; see SkeletonController::Play. Each kind chooses its own variant of what is asked for.
  std::string CAnimationName;
  virtual void ChangeAnimation(const std::string& name, bool loop = true, Callback<> callback = {}, float duration = 0,
                               float timeScale = 1);
  bool PlayAnimation(const std::string& name, bool loop = true, Callback<> callback = {}, float duration = 0,
                     float timeScale = 1);
  virtual std::string GetRunAniName() const { return "walk"; }
  virtual std::string GetIdleAniName() const { return "idle"; }

  // --- Time. A pause holds the walk, the figure, the car and all delayed calls, also those made meanwhile.
  Tween DelayedCall(float delay, Callback<> callback);  // ends with the character
  void KillAllDelayCallTweens();
  bool IsPause() const { return paused_; }
  void SetPause(bool paused);
  void StopAllAsynAction();  // walk, delayed calls, routines and pause; it stands idle

  void OnUpdate() override;

 protected:
  struct Walk {
    std::deque<int> ahead;  // the points still to reach; never empty
    MapPointQueueType queue = MapPointQueueType::None;
    Ref<HotelBaseComponent> facility;
    Callback<> arrived;
    float reach = 0;        // it ends as soon as it is this near to its last point
    bool movingUp = false;  // within a line; nobody waits for its arrival

    // Straight to this point, and no further. OnLegBegins isn't asked again.
    void EndAt(int point) {
      ahead = {point};
      settled = true;
    }

    bool settled = false, legBegun = false, onEscalator = false;
    float hesitation = 0;
  };
  // For the kinds to steer by, a guest into a line for example. None of them may begin or stop a walk.
  virtual void OnWalkBegins(Walk&) {}
  virtual void OnLegBegins(Walk&) {}      // from CurrentPoint to the first one ahead
  virtual void OnArrived(const Walk&) {}  // it stands idle; the walk's own callback comes next
  virtual float EscalatorFactor() const { return 1.2f; }
  virtual std::string GetEscalatorAniName() const { return GetIdleAniName(); }

 private:
  bool Begin(int pointID, Walk walk);
  void BeginLeg();
  void Arrive();
  float& Speed(SpeedType type);

  std::optional<Walk> walk_;
  std::vector<Tween> delayed_;
  bool paused_ = false;
};

}  // namespace larkmoor
