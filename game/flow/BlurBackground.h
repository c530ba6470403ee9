#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace engine {
class Image;
}  // namespace engine

namespace larkmoor {

// Takes a picture of everything behind the windows, and blurs it. It stays there, in front of the real thing, which
// can't be touched meanwhile, until it is told to become clear again.
class BlurBackground : public Manager<BlurBackground> {
 public:
  enum class Type { In, Out };
  static constexpr char OffKey[] = "BlurTransitionsEffectForceUnSupport";  // a preference for testers
  static bool IsSupport();                                                 // pictures can be taken

  // `begin` is called once the picture stands there, and `end` when it is as blurred or clear as was asked last. Both
  // are called exactly once and never inside this call.
  void Blur(Type type, Callback<> begin = {}, Callback<> end = {});
  bool IsMoving() const { return !calls_.empty() || strength_ != goal_; }

  void OnUpdate() override;

 private:
  struct Calls {
    Callback<> begin, end;
  };
  void TakePicture();
  void Show();

  std::vector<Calls> calls_;
  float strength_ = 0, goal_ = 0;    // 1: as blurred as it gets
  Ref<SceneObject> pictures_;        // on top of each other
  std::vector<Ref<Image>> blurred_;  // ever more
};

}  // namespace larkmoor
