/*
 * Runs one state of a clip at a time. Enter makes a state current, binds its tracks to objects and
 * shows the first pose; Move then advances time, shows poses, sends events, calls the end callback
 * and follows rules. Join puts the animator on the current Motion's list while it has something to
 * do. Setters, events and callbacks may start another state in the middle of this, so the steps
 * compare play_ or call_ with the number they began with and stop when it has changed.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimatedValue.h"
#include "engine/animation/ClipEvent.h"
#include "engine/animation/Motion.h"
#include "engine/core/World.h"

namespace engine {

REGISTER_COMPONENT(Animator);

namespace {

// Added when times are compared, so that a key at 0.3 counts as reached although the summed frame
// times stop a hair before it.
constexpr double Tiny = 1e-6;  // seconds lost to rounding

bool Contains(const std::vector<std::string>& names, std::string_view name) {
  return std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace

void Animator::SetClip(ClipPtr wanted) {
  clip = std::move(wanted);
  // Setting the clip that is already shown doesn't restart it, which matters as OnFieldsSet comes
  // through here too.
  if (clip == shown_) return;
  shown_ = nullptr;
  state_ = nullptr;
  bindings_.clear();
  moving_ = keep_ = false;
  // Ends a Show or CallEvents that is still running for the old clip further up the call stack.
  ++play_;
  if (Active()) OnEnable();
}

void Animator::OnEnable() {
  // Play was called while this was off and has already entered its state, so that one goes on
  // instead of the first.
  if (std::exchange(keep_, false)) {
    since_ = GameClock().Frame();
    Join();
  } else if (clip && !clip->States().empty()) {
    Enter(0, 0);
  }
}

void Animator::OnDestroy() {
  if (Motion::Current()) CallEnd();
}

void Animator::Play(std::string_view name, float from, Callback<> onEnd) {
  const int state = clip ? clip->Find(name) : -1;
  from = std::clamp(from, 0.f, 1.f);
  ++call_;
  callPending_ = bool(onEnd);
  // An earlier callback that is still waiting is dropped here without being called.
  onEnd_ = std::move(onEnd);
  // A state of 2 seconds played from 0.25 leaves 1.5 seconds. Without a state it is 0, so the next
  // Move makes the call.
  untilCall_ = state < 0 ? 0 : clip->States()[size_t(state)].length * (1 - from);
  if (state < 0) {
    Log::Warning("the animator of '" + Object().Path() + "' has no state '" + std::string(name) + "'" +
                 (clip ? " in its clip " + clip->Name() : ", as it has no clip"));
    since_ = GameClock().Frame();
    Join();
  } else {
    // Set before Enter, whose setters may already switch the object on and so run OnEnable.
    keep_ = !Active();
    Enter(state, from);
  }
}

float Animator::Length(std::string_view name) const {
  const int state = clip ? clip->Find(name) : -1;
  return state < 0 ? 0 : clip->States()[size_t(state)].length;
}

const std::string& Animator::State() const {
  static const std::string none;
  return state_ ? state_->name : none;
}

void Animator::Set(std::string_view parameter, bool value) {
  if (Contains(parameters_, parameter) == value) return;
  if (value) {
    parameters_.emplace_back(parameter);
  } else {
    std::erase(parameters_, parameter);
  }
  rulesDue_ = true;
  Join();
}

void Animator::Trigger(std::string_view name) {
  if (!Contains(triggers_, name)) triggers_.emplace_back(name);
  rulesDue_ = true;
  Join();
}

void Animator::Reset() {
  parameters_.clear();
  triggers_.clear();
  keep_ = false;
  if (clip && !clip->States().empty()) Enter(0, 0);
}

void Animator::Join() {
  Motion* motion = Motion::Current();
  // listed_ keeps the animator from being entered twice.
  if (listed_ || !motion || !Busy()) return;
  listed_ = true;
  motion->animators_.push_back(this);
}

void Animator::Enter(int state, float from) {
  // Holding the clip keeps state_, the tracks and their keys alive, even if the clip field
  // changes.
  shown_ = clip;
  state_ = &clip->States()[size_t(state)];
  time_ = state_->length * from;
  since_ = GameClock().Frame();
  // A state without length still needs one step if it has events or a successor.
  moving_ = state_->length > 0 || !state_->events.empty() || state_->then >= 0;
  rulesDue_ = !state_->rules.empty() || !shown_->RulesForAll().empty();
  nextEvent_ = 0;
  // Starting midway skips the events up to that point. From 0 nothing is skipped, so an event at
  // time 0 is sent by the first Move.
  if (from > 0) {
    while (nextEvent_ < state_->events.size() && state_->events[nextEvent_].time <= time_ + Tiny) ++nextEvent_;
  }
  const unsigned play = ++play_;
  Bind();
  Show(time_, play);
  // If Show led to another state, that one's Enter has already joined.
  if (play_ == play) Join();
}

void Animator::Bind() {
  bindings_.clear();
  bindings_.reserve(state_->tracks.size());
  for (const Clip::Track& track : state_->tracks) {
    auto object = track.path.empty() ? Ref<SceneObject>(&Object()) : Find(track.path);
    auto [owner, data] = object ? track.what->find(*object) : AnimatedValue::Place{};
    // The flag sits in the shared clip, so a missing target is logged once for the clip, not once
    // for each animator.
    if (owner) {
      bindings_.push_back({&track, owner, data});
    } else if (!std::exchange(track.missed, true)) {
      Log::Warning("clip " + shown_->Name() + " finds no '" + track.path + "' with '" + std::string(track.what->name) +
                   "' below '" + Object().Path() + "'");
    }
  }
}

// Setting a value may run code that plays another state; then this one is over.
void Animator::Show(double time, unsigned play) {
  for (size_t i = 0; i < bindings_.size() && play_ == play; ++i) {
    Binding& binding = bindings_[i];
    if (binding.settled || !binding.owner) continue;
    const Clip::Track& track = *binding.track;
    // Searching on from the last key reached works because time doesn't run back within a round;
    // MoveState clears it when a loop starts over.
    const Clip::Key* key = binding.reached ? binding.reached : &track.keys.front();
    const Clip::Key* last = &track.keys.back();
    while (key < last && key[1].time <= time + Tiny) ++key;
    const bool same = std::exchange(binding.reached, key) == key;
    // The last key is still written below; from the next call on the binding is skipped, which
    // leaves the value to others.
    binding.settled = key == last;
    // Switches and pictures are written when a new key is reached, not in every frame.
    if (track.what->kind != AnimatedValue::Numbers && same) continue;
    if (track.what->kind == AnimatedValue::Picture) {
      *static_cast<SpritePtr*>(binding.data) = track.sprites[size_t(key->value[0])];
    } else if (track.what->kind == AnimatedValue::Switch || key == last || time <= key->time) {
      track.what->set(binding.data, key->value);
    } else {
      const Clip::Key& next = key[1];
      // With keys 0=0 and 0.2=1 and the default ease, time 0.05 gives a quarter of the way, eased
      // to 0.4375. The search above stops before a key later than time, so the divisor is above 0.
      const float t = Eased(next.ease, float(time - key->time) / (next.time - key->time));
      float value[4];
      for (int n = 0; n < track.what->count; ++n) value[n] = Lerp(key->value[n], next.value[n], t);
      track.what->set(binding.data, value);
    }
  }
}

bool Animator::CallEvents(double until, unsigned play) {
  while (nextEvent_ < state_->events.size() && state_->events[nextEvent_].time <= until + Tiny) {
    // The event may replace the clip; this keeps the referenced name and argument alive until the
    // call is over.
    const ClipPtr held = shown_;
    const Clip::Event& event = state_->events[nextEvent_++];
    Guarded("clip event " + event.name, [&] { ClipEvents::Send(Object(), event.name, event.argument); });
    if (play_ != play || !On()) return false;
  }
  return true;
}

void Animator::Move(double seconds) {
  const unsigned call = call_;
  // Counts down even while the animator is off, so the end is still reported.
  const bool callDue = callPending_ && (untilCall_ -= seconds) <= Tiny;
  if (moving_ && On()) MoveState(seconds);
  // If an event called Play during MoveState, the callback now stored belongs to that newer call
  // and has to wait for its own time.
  if (callDue && call_ == call) CallEnd();
  if (rulesDue_ && On()) FollowRules();
}

void Animator::MoveState(double seconds) {
  const unsigned play = play_;
  const double length = state_->length;
  time_ += seconds;
  const bool ended = time_ >= length - Tiny;
  if (ended && state_->loop) {
    // The old round's remaining events go out before time wraps: at length 2, time 2.3 sends those
    // up to 2 and goes on at 0.3. A step over several rounds sends them just once.
    if (!CallEvents(length, play)) return;
    time_ = std::max(0.0, std::fmod(time_, length));
    nextEvent_ = 0;
    for (Binding& binding : bindings_) {
      binding.reached = nullptr;
      binding.settled = false;
    }
  }
  time_ = std::min(time_, length);
  Show(time_, play);
  // The pose is shown before the events of the same moment, so their receivers find the object
  // already moved.
  if (play_ != play || !On() || !CallEvents(time_, play) || !ended || state_->loop) return;
  moving_ = false;
  if (state_->then >= 0) Enter(state_->then, 0);
}

void Animator::FollowRules() {
  rulesDue_ = false;
  if (!state_) return;
  auto follow = [&](const std::vector<Clip::Rule>& rules) {
    for (const Clip::Rule& rule : rules) {
      // A rule that leads to the present state neither restarts it nor uses up its trigger.
      if (&shown_->States()[size_t(rule.state)] == state_) continue;
      const bool triggered = Contains(triggers_, rule.parameter);
      if ((triggered || Contains(parameters_, rule.parameter)) != rule.set) continue;
      if (triggered) std::erase(triggers_, rule.parameter);
      Enter(rule.state, 0);
      return true;
    }
    return false;
  };
  // The state's own rules come before those for all states, and one change at most is made per
  // call.
  if (!follow(state_->rules)) follow(shown_->RulesForAll());
}

void Animator::CallEnd() {
  // Flag and callback are cleared before the call, so it happens once and may itself call Play
  // with a new callback.
  if (!std::exchange(callPending_, false)) return;
  const Callback<> call = std::exchange(onEnd_, {});
  Guarded("end of an animation", [&] { call(); });
}

void Animator::Advance(float seconds) { Move(std::max(0.f, seconds)); }

}  // namespace engine
