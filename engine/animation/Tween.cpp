#include "engine/animation/Tween.h"

#include "engine/animation/Motion.h"
#include "engine/animation/TweenState.h"
#include "engine/core/World.h"

namespace engine {
namespace {

// Keeps out what is not a number, or too short to be counted in rounds.
double Sane(double seconds) { return seconds > 1e-6 ? seconds : 0; }

TweenState::Hook MakeHook(Callback<> call) {
  return call ? std::make_shared<const Callback<>>(std::move(call)) : nullptr;
}

}  // namespace

TweenTarget::TweenTarget(Ref<Referable> named, int) : given(true), part(std::move(named)) {
  if (auto component = part.As<Component>()) {
    object = &component->Object();
  } else {
    object = part.As<SceneObject>();
  }
}

// --- The timeline

Tween TweenState::Start(TweenTarget target, double seconds, Begin begin) {
  Motion* motion = Motion::Current();
  if (!motion) {
    Log::Warning("a tween was started while nothing moves tweens");
    return {};
  }
  auto state = std::make_shared<TweenState>();
  state->target = std::move(target);
  state->duration = Sane(seconds);
  state->begin = std::move(begin);
  state->bornIn = GameClock().Frame();
  motion->tweens_.push_back(state);
  return Tween(std::move(state));
}

double TweenState::Length() const {
  if (loops < 0 && duration > 0) return std::numeric_limits<double>::infinity();
  return delay + duration * std::max(loops, 1);
}

void TweenState::GoTo(double time) {
  const double length = Length(), before = at;
  if (dead || (before >= length && time >= length)) return;
  if (Gone()) return Kill();
  const unsigned move = ++moves;
  at = std::min(time, length);
  const double run = at - delay;
  if (run < 0) {
    if (before >= delay) Rewind();
    at = time;
    return;
  }
  int64_t newRound = duration > 0 ? int64_t(run / duration) : 0;
  double place = run - double(newRound) * duration;
  if (at >= length) {
    newRound = std::max(loops, 1) - 1;
    place = duration;
  }
  if (loop == Loop::BackAndForth && newRound % 2) place = duration - place;
  if (parts.empty()) {
    Change(duration > 0 ? float(place / duration) : 1);
  } else {
    GoToParts(newRound, place);
  }
  if (moves == move) Call(onStep, "step");
  if (moves != move || at < length) return;
  Call(onComplete, "end");
  if (moves == move && !nested && !kept) Kill();
}

void TweenState::GoToParts(int64_t newRound, double place) {
  while (round < newRound) {
    const bool back = loop == Loop::BackAndForth && round % 2;
    if (!Sweep(back ? 0 : duration)) return;
    if (loop == Loop::Restart) RewindParts();
    ++round;
  }
  round = newRound;
  Sweep(place);
}

// False if a callback has ended the move.
bool TweenState::Sweep(double place) {
  if (place < within) return MoveParts(place);
  // From one begin or end to the next, so that the order of callbacks doesn't depend on the length of frames.
  while (within < place) {
    double next = place;
    for (const Part& part : parts) {
      for (double edge : {part.start, part.start + part.tween->Length()}) {
        if (edge > within && edge < next) next = edge;
      }
    }
    if (!MoveParts(next)) return false;
  }
  return true;
}

bool TweenState::MoveParts(double place) {
  const unsigned move = moves;
  const bool back = place < within;
  within = place;
  for (size_t i = 0, count = parts.size(); i < count; ++i) {
    const Part part = parts[back ? count - 1 - i : i];
    const double length = part.tween->Length();
    const double time = place >= part.start + length ? length : place - part.start;  // no rounding at the end
    if (!back) {
      if (time >= 0) part.tween->GoTo(time);
    } else if (place <= part.start) {
      part.tween->Rewind();
    } else if (time < part.tween->at) {
      part.tween->GoTo(time);
    }
    if (moves != move) return false;
  }
  return true;
}

void TweenState::Rewind() {
  if (dead || at < 0) return;
  ++moves;
  if (apply && !target.Gone()) Change(0);
  RewindParts();
  at = -1;
  round = 0;
}

void TweenState::RewindParts() {
  for (size_t i = parts.size(); i-- > 0;) std::shared_ptr(parts[i].tween)->Rewind();
  within = -1;
}

void TweenState::Change(float progress) {
  try {
    if (!apply && begin) apply = begin(relative);
    if (apply) apply(Eased(ease, progress, overshoot));
  } catch (...) {
    LogFault("change");
    Kill();
  }
}

void TweenState::Kill() {
  if (dead) return;
  dead = true;
  ++moves;
  if (settles && apply && !target.Gone()) Change(1);
  for (size_t i = 0; i < parts.size(); ++i) std::shared_ptr(parts[i].tween)->Kill();
  Call(onKill, "kill callback");
}

void TweenState::Release() {
  begin = nullptr;
  apply = nullptr;
  onStep = onComplete = onKill = nullptr;
  for (const Part& part : parts) part.tween->Release();
  parts.clear();
}

void TweenState::Call(const Hook& hook, const char* what) {
  const Hook running = hook;
  if (!running) return;
  try {
    (*running)();
  } catch (...) {
    LogFault(what);
  }
}

void TweenState::LogFault(const char* what) const {
  auto* object = target.object.Remains();
  LogFailure(std::string(what) + " of a tween" + (object ? " on " + object->Path() : ""));
}

// --- The handle

Tween& Tween::Delay(float seconds) {
  if (state_) state_->delay = Sane(seconds);
  return *this;
}
Tween& Tween::Ease(engine::Ease ease, float overshoot) {
  if (state_) {
    state_->ease = ease;
    state_->overshoot = overshoot;
  }
  return *this;
}
Tween& Tween::Loops(int count, Loop loop) {
  if (state_) {
    state_->loops = count;
    state_->loop = loop;
  }
  return *this;
}
Tween& Tween::Relative() {
  if (state_) state_->relative = true;
  return *this;
}
Tween& Tween::RealTime() {
  if (state_) state_->realTime = true;
  return *this;
}
Tween& Tween::Speed(float factor) {
  if (state_) state_->speed = Sane(factor);
  return *this;
}
Tween& Tween::On(const TweenTarget& host) {
  if (state_) state_->host = host;
  return *this;
}
Tween& Tween::Keep() {
  if (state_) state_->kept = true;
  return *this;
}
Tween& Tween::OnStep(Callback<> call) {
  if (state_) state_->onStep = MakeHook(std::move(call));
  return *this;
}
Tween& Tween::Then(Callback<> call) {
  if (state_) state_->onComplete = MakeHook(std::move(call));
  return *this;
}
Tween& Tween::OnKill(Callback<> call) {
  if (state_) state_->onKill = MakeHook(std::move(call));
  return *this;
}

void Tween::Pause() {
  if (state_) state_->paused = true;
}
void Tween::Play() {
  if (state_) state_->paused = false;
}
void Tween::Restart() {
  if (!state_ || state_->dead) return;
  const auto state = state_;
  state->Rewind();
  state->paused = false;
  state->bornIn = GameClock().Frame();
}
void Tween::Complete() {
  const auto state = state_;  // the callbacks may drop this handle
  if (state && std::isfinite(state->Length())) state->GoTo(state->Length());
}
void Tween::Kill() {
  if (const auto state = state_) state->Kill();
}
bool Tween::Running() const { return state_ && !state_->dead && !(state_->kept && state_->Complete()); }

// --- Sequences

TweenState* Sequence::Open() {
  if (!state_) state_ = TweenState::Of(TweenState::Start({}, 0));
  if (state_ && state_->dead) Log::Warning("a sequence that has ended takes nothing more: make a new one");
  return state_ && !state_->dead ? state_.get() : nullptr;
}

void TweenState::Add(double start, const Tween& tween) {
  auto added = tween.state_;
  if (!added || added->dead || added->nested || added.get() == this) return;
  added->nested = true;
  if (!std::isfinite(added->Length())) added->loops = 1;
  start = Sane(start);
  auto after = std::find_if(parts.begin(), parts.end(), [&](const Part& part) { return part.start > start; });
  lastStart = start;
  duration = std::max(duration, start + added->Length());
  parts.insert(after, {start, std::move(added)});
}

Sequence& Sequence::Append(const Tween& tween) {
  if (auto* state = Open()) state->Add(state->duration, tween);
  return *this;
}
Sequence& Sequence::Append(Callback<> call) { return Append(Delayed(0, std::move(call))); }
Sequence& Sequence::Join(const Tween& tween) {
  if (auto* state = Open()) state->Add(state->lastStart, tween);
  return *this;
}
Sequence& Sequence::Insert(float at, const Tween& tween) {
  if (auto* state = Open()) state->Add(at, tween);
  return *this;
}
Sequence& Sequence::Insert(float at, Callback<> call) { return Insert(at, Delayed(0, std::move(call))); }
Sequence& Sequence::Wait(float seconds) {
  if (auto* state = Open()) state->duration += Sane(seconds);
  return *this;
}

// --- Many at once

namespace {

// Those that are there now, with their parts; callbacks may start new ones meanwhile.
template <class Action>
void ForEachOn(const TweenTarget& target, Action action) {
  Motion* motion = Motion::Current();
  if (!motion || target.part == Ref<Referable>()) return;
  const bool whole = target.part == target.object;
  std::vector<std::shared_ptr<TweenState>> found;
  auto visit = [&](auto& self, const std::shared_ptr<TweenState>& tween) -> void {
    if (tween->dead) return;
    for (const TweenTarget* its : {&tween->target, &tween->host}) {
      if (its->part == target.part || (whole && its->object == target.object)) {
        found.push_back(tween);
        break;
      }
    }
    for (const auto& part : tween->parts) self(self, part.tween);
  };
  for (const auto& tween : motion->Tweens()) {
    if (!tween->nested) visit(visit, tween);
  }
  for (const auto& tween : found) action(*tween);
}

void Finish(TweenState& tween) {
  if (std::isfinite(tween.Length())) tween.GoTo(tween.Length());
}

}  // namespace

void KillTweens(const TweenTarget& target) {
  ForEachOn(target, [](TweenState& tween) { tween.Kill(); });
}
void CompleteTweens(const TweenTarget& target) { ForEachOn(target, Finish); }
void CompleteAllTweens() {
  Motion* motion = Motion::Current();
  if (!motion) return;
  const auto all = motion->Tweens();
  for (const auto& tween : all) {
    if (!tween->nested) Finish(*tween);
  }
}

}  // namespace engine
