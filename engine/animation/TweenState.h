#pragma once
#include <functional>

#include "engine/animation/Tween.h"

namespace engine {

// What stands behind a Tween. A timeline that can be moved to any second; sequences move those of their parts.
struct TweenState {
  using Apply = std::function<void(float progress)>;  // 0 to 1, eased
  using Begin = std::function<Apply(bool relative)>;  // looks where things are when it first moves
  // Shared, because a callback may be replaced while it runs.
  using Hook = std::shared_ptr<const Callback<>>;
  struct Part {
    double start;
    std::shared_ptr<TweenState> tween;
  };

  static Tween Start(TweenTarget target, double seconds, Begin begin = nullptr);
  static const std::shared_ptr<TweenState>& Of(const Tween& tween) { return tween.state_; }

  double Length() const;
  bool Complete() const { return at >= Length(); }
  bool Gone() const { return target.Gone() || host.Gone(); }
  void GoTo(double time);  // seconds since the start; back, too
  void Rewind();
  void Kill();
  void Release();  // frees what its functions hold
  void Add(double start, const Tween& tween);

  TweenTarget target;  // what it changes
  TweenTarget host;    // what else it ends with
  Begin begin;
  Apply apply;
  std::vector<Part> parts;  // by start
  double delay = 0, duration = 0, speed = 1;
  int loops = 1;
  Loop loop = Loop::Restart;
  Ease ease = DefaultEase;
  float overshoot = DefaultOvershoot;
  bool relative = false, realTime = false, kept = false;
  bool settles = false;  // its end is where it began, and it goes there even when killed
  Hook onStep, onComplete, onKill;

  double at = -1;      // below 0: not begun
  double within = -1;  // a sequence's place in its present round
  int64_t round = 0, bornIn = 0;
  double lastStart = 0;
  bool paused = false, nested = false, dead = false;
  unsigned moves = 0;  // callbacks may move or kill it in the midst of a move: then that one is over

 private:
  void GoToParts(int64_t newRound, double place);
  bool Sweep(double place);
  bool MoveParts(double place);
  void RewindParts();
  void Change(float progress);
  void Call(const Hook& hook, const char* what);
  void LogFault(const char* what) const;
};

}  // namespace engine
