#pragma once
#include <memory>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class Animator;
class World;
struct TweenState;

// Moves all tweens and animators of a world on, once a frame. Make one right after the world.
class Motion {
 public:
  explicit Motion(World& world);
  ~Motion();
  static Motion* Current();  // none before and after its time

  const std::vector<std::shared_ptr<TweenState>>& Tweens() const { return tweens_; }
  size_t AnimatorCount() const { return animators_.size(); }  // only those that have something to do

 private:
  friend class Animator;
  friend struct TweenState;
  void Run();
  void RunTweens();
  void RunAnimators();

  World& world_;
  std::vector<std::shared_ptr<TweenState>> tweens_;
  std::vector<Ref<Animator>> animators_;
};

}  // namespace engine
