/*
 * Two maps by key share the work: bursts_ holds actions until OnUpdate finds them due,
 * closedUntil_ is checked on the spot. Calls from other threads post themselves to the main one,
 * so the maps need no lock.
 */
#include "game/core/DelayAction.h"

#include "engine/core/MainThread.h"

namespace larkmoor {

void DelayAction::Debounce(const std::string& key, int milliseconds, std::function<void()> action) {
  if (!OnMainThread()) return PostToMain([=] { Debounce(key, milliseconds, action); });
  // An existing entry keeps its first action and pause; a later call only moves the end. Asked for
  // 500 ms at 0 s and again at 0.3 s, it runs at about 0.8 s.
  Burst& burst = Instance().bursts_.try_emplace(key, Burst{milliseconds / 1000.0, 0, std::move(action)}).first->second;
  burst.end = GameClock().RealTime() + burst.quiet;
}

void DelayAction::Throttle(const std::string& key, int milliseconds, std::function<void()> action) {
  if (!OnMainThread()) return PostToMain([=] { Throttle(key, milliseconds, action); });
  const double now = GameClock().RealTime();
  double& closedUntil = Instance().closedUntil_[key];
  if (now < closedUntil) return;
  // Set before the action runs, so that an action that throttles its own key is dropped.
  closedUntil = now + milliseconds / 1000.0;
  action();
}

void DelayAction::OnUpdate() {
  const double now = GameClock().RealTime();
  // Taken out of the map first, since an action may call Debounce and change it.
  std::vector<Burst> due;
  std::erase_if(bursts_, [&](auto& entry) {
    if (now < entry.second.end) return false;
    due.push_back(std::move(entry.second));
    return true;
  });
  for (Burst& burst : due) Guarded("delayed action", burst.action);
}

}  // namespace larkmoor
