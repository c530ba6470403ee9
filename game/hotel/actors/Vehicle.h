#pragma once
#include <optional>

#include "engine/animation/Ease.h"
#include "game/core/Manager.h"
#include "game/hotel/level/ScenePoints.h"

namespace larkmoor {

class Guest;
class SkeletonController;

// What carries guests by itself. Its tour is a routine of drives and waits, which stand still while it is paused:
//
//   co_await Drive(eScenePointType::CableStop, 5, Ease::OutCubic);
//   co_await Wait(3);
//
// The tour begins anew whenever the vehicle is shown.
class Vehicle : public Component {
 public:
  void SetPause(bool paused);
  bool IsPause() const { return paused_; }

  void OnEnable() override { Start(Tour()); }

 protected:
  virtual Routine Tour() = 0;
  Routine Drive(eScenePointType to, float seconds, Ease ease = Ease::Linear);
  Routine Wait(float seconds);
  float Elapsed() const { return paused_ ? 0 : GameClock().Delta(); }  // in this frame
  void PlaceAt(eScenePointType point);  // just behind the people there, unless it has an order of its own
  void Play(std::string_view animation, bool loop = false);     // if it has that
  void TakeAboard(Guest& guest, const Ref<SceneObject>& seat);  // where the guest stands now

 private:
  const Ref<SkeletonController>& Parts();

  std::optional<Ref<SkeletonController>> parts_;
  bool paused_ = false;
};

}  // namespace larkmoor
