#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/core/Component.h"
#include "engine/types/Record.h"

namespace engine {

// Plays the states of a clip on its object and what is below it. It begins with the clip's first state whenever it is
// shown or switched on, unless another one was asked for while it was off. Switched off, it leaves everything as it is,
// to tweens and to others.
class Animator : public Component {
 public:
  RECORD(Animator)

  FIELD(clip, ClipPtr);
  FIELD(speed, float) = 1;  // 0: paused

  void SetClip(ClipPtr clip);

  // Shows the state as it is at this part of its length, at once; it goes on in the next frame. From 1 it just takes up
  // its last pose.
  //
  // `onEnd` is called exactly once, when the state's length is over (a loop's first round), also if the animator is
  // switched off or destroyed by then, and in the next frame if there is no such state. Only another Play prevents it.
  // Give it an owner if it shall go with that one.
  void Play(std::string_view state, float from, Callback<> onEnd = {});
  void Play(std::string_view state, Callback<> onEnd = {}) { Play(state, 0, std::move(onEnd)); }

  bool Has(std::string_view state) const { return clip && clip->Find(state) >= 0; }
  float Length(std::string_view state) const;  // in seconds, at speed 1
  const std::string& State() const;            // the present one's name; empty if there is none
  bool Playing() const { return moving_; }     // not yet at its end

  // Choose states by the clip's rules, from the next frame on. A trigger is gone once a rule has followed it.
  void Set(std::string_view parameter, bool value);
  void Trigger(std::string_view name);

  void Advance(float seconds);  // now, and at any speed
  void Reset();                 // parameters off, back to the first state

  void OnEnable() override;
  void OnDestroy() override;
  void OnFieldsSet() override { SetClip(clip); }

 private:
  friend class Motion;
  struct Binding {
    const Clip::Track* track;
    Ref<Referable> owner;
    void* data;
    const Clip::Key* reached = nullptr;
    bool settled = false;  // nothing more to come
  };
  bool On() const { return Active() && Alive(); }
  bool Busy() const { return callPending_ || (On() && (moving_ || rulesDue_)); }
  void Join();
  void Enter(int state, float from);
  void Bind();
  void Move(double seconds);
  void MoveState(double seconds);
  void Show(double time, unsigned play);
  bool CallEvents(double until, unsigned play);
  void FollowRules();
  void CallEnd();

  ClipPtr shown_;  // what the present state belongs to
  const Clip::State* state_ = nullptr;
  std::vector<Binding> bindings_;
  double time_ = 0, untilCall_ = 0;
  size_t nextEvent_ = 0;
  int64_t since_ = -1;  // the frame in which the state began
  // Callbacks may start anything: another number for each state that is entered, and for each Play.
  unsigned play_ = 0, call_ = 0;
  bool moving_ = false, listed_ = false, rulesDue_ = false, callPending_ = false, keep_ = false;
  Callback<> onEnd_;
  std::vector<std::string> parameters_, triggers_;
};

}  // namespace engine
